#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"
#include "engine/base/Geometry.h"

#include <array>
#include <string>

namespace RZ {
struct CardUnit;
struct PropertyUnit;
struct ServantViewResponse;
struct SkillUnit;
}  // namespace RZ

class RZCardServantUserData;
class RZCardUnitedUserData;
class RZItemUserData;
class RZRoleUserData;
class RZSkillUserData;

/// A card, wherever one is shown: the player's own, which belong to the role, a rival's, a reward or a page of the
/// gallery. The row gives what all cards of its kind start with; a record of the server gives the rest.
class RZCardUserData : public RowUserData<RZCardUserData, RZCardPropInfoData> {
public:
    /// The five values that training changes, in the order in which they are shown: what they are called, and the
    /// names under which `getIntValue` gives them and the change that a training proposes.
    static constexpr std::array<const char*, 5> CARD_XKPROP_TITLE{"生命", "力量", "防御", "智力", "敏捷"};
    static constexpr std::array<const char*, 5> CARD_XKPROP_VALUE{"hp", "attack", "defense", "intelligence", "agile"};
    static constexpr std::array<const char*, 5> CARD_XKPROP_PYVALUE{"hppy", "attackpy", "defensepy", "intelligencepy",
                                                                    "agilepy"};

    bool isMainCard = false;  // the player's own hero
    int quality = 1;          // rarity, 1 to 5
    int rank = 0;             // stars
    int rankMax = 0;
    int level = 0;
    int levelMax = 0;
    int exp = 0;  // gathered in this level
    int expMax = 1;
    bool isPerfect = false;
    int currentHP = 0;
    int HP = 0;  // when unhurt
    int attack = 0;
    int defense = 0;
    int intelligence = 0;
    int agile = 0;
    int growthType = 1;
    int cost = 0;  // 0 for the hero
    int combatPower = 0;
    int potentiality = 0;

    // The last change of each value, shown beside it.
    int addHP = 0;
    int addAttack = 0;
    int addDefense = 0;
    int addIntelligence = 0;
    int addAgile = 0;
    int addCombatPower = 0;

    // What a training would change, until the player has kept or dropped it.
    int PYHP = 0;
    int PYAttack = 0;
    int PYDefense = 0;
    int PYIntelligence = 0;
    int PYAgile = 0;
    int PYCombatPower = 0;
    int PYPotentiality = 0;

    bool isServant = false;         // serves another card
    bool isHasServant = false;      // is served
    int reincarnate = 0;            // how often it was born again
    bool isReincarnate = false;     // takes part in that
    bool isReincarnateEnd = false;  // can't any more

    bool isNew = false;                  // came just now, and the player hasn't looked at it yet
    int positionIndex = 0;               // the place of a team for which a screen shows it
    bool positionIsReplace = false;      // that place is a replacer's
    int funcID = 0;                      // the function that its button opens; 0 for none
    RZRoleUserData* roleData = nullptr;  // who owns it; null for a card that isn't the player's, or no longer

    engine::Ref<RZSkillUserData> skill;  // null for none
    RZ::Records<RZItemUserData> gemUnits;
    RZ::Records<RZCardUnitedUserData> cardUniteds;
    RZ::Records<RZCardServantUserData> servantDatas;

    RZCardUserData();
    ~RZCardUserData() override;

    void init() override;
    void putData() override;
    void putDataWithUnit(const RZ::CardUnit& unit);
    /// What its last change has brought, in place of what the one before had: the server may name only what grew.
    void putGains(const std::vector<RZ::PropertyUnit>& gains);
    /// Replaces the skill.
    void putDataWithSkillUnit(const RZ::SkillUnit& unit);
    /// Replaces the servants.
    void putCardServantDataWithMessage(const RZ::ServantViewResponse& response);

    // --- What the row says of it.
    std::string getName() const { return getCfgdata()->getName(); }
    std::string getEName() const { return getCfgdata()->getEName(); }
    int getFeed() const { return getCfgdata()->getFeed(); }
    /// Picture files: the whole card, its head, and its small icon.
    std::string getResName() const;
    std::string getIcoName() const;
    std::string getHeadIco() const;
    /// Frames: the icon of its profession, which may be empty, and the frame of its rarity.
    std::string getSpriteFileName() const;
    std::string getCardRarityName() const;
    /// Serves only to be fed to others.
    bool isDrillMaster() const;
    std::string getCardGrowthTypeName() const;

    /// One that isn't the player's: as the row has it, with its skill.
    static engine::Ref<RZCardUserData> createFromRow(int id);
    /// What stands where there is no card.
    static std::string getBlankCardResName();
    static engine::Size getBlankCardSize();

    // --- Growth.
    int getDiffHP() const { return HP - currentHP; }
    int getExpTotal() const;
    int getNextExpMax() const;
    /// How many levels it would rise if it gained this much experience, up to its highest.
    int getLevelWithExp(int addedExp) const;
    /// The same for its skill; 0 without one.
    int getSkillLevelWithExp(int addedExp) const;
    int getCardEvolvePrice() const;

    /// It is away with a team, and can't be sold, fed or moved.
    bool getIsFighting() const;

    /// Null for none.
    RZCardServantUserData* getCardServantDataWithPositionID(int positionID) const;

    // --- Gems. A slot holds those of one colour, and is made when it is first asked for.
    RZItemUserData* getGemUnitByIndex(int gemIndex);
    RZItemUserData* getGemUnitByResIDC(int itemId);
    /// All five slots are full.
    bool getIsGemUnitMax() const;

    /// The best first, by rarity, kind and level.
    static bool sortPowerComp(const RZCardUserData* a, const RZCardUserData* b);
    /// The most hurt first.
    static bool sortCurrentHPComp(const RZCardUserData* a, const RZCardUserData* b);
};
