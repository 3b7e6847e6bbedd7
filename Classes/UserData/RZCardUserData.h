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

/// A card of the player, of a rival, of a reward or of the gallery. Only the player's own cards have `roleData`. The
/// table row contains the initial values for this kind of card; the server's messages contain the current values.
class RZCardUserData : public RowUserData<RZCardUserData, RZCardPropInfoData> {
public:
    /// The five values that training changes, in display order. TITLE: their displayed names. VALUE: the names with
    /// which `getIntValue` returns the current values. PYVALUE: the names for the changes that a training proposes.
    static constexpr std::array<const char*, 5> CARD_XKPROP_TITLE{"生命", "力量", "防御", "智力", "敏捷"};
    static constexpr std::array<const char*, 5> CARD_XKPROP_VALUE{"hp", "attack", "defense", "intelligence", "agile"};
    static constexpr std::array<const char*, 5> CARD_XKPROP_PYVALUE{"hppy", "attackpy", "defensepy", "intelligencepy",
                                                                    "agilepy"};

    std::string id;           // a name for `containOfCardId`; no screen uses it yet
    bool isMainCard = false;  // the player's own hero
    int quality = 1;          // rarity, 1 to 5
    int rank = 0;             // stars
    int rankMax = 0;
    int level = 0;
    int levelMax = 0;
    int exp = 0;  // in the current level
    int expMax = 1;
    bool isPerfect = false;
    int currentHP = 0;
    int HP = 0;  // the maximum of `currentHP`
    int attack = 0;
    int defense = 0;
    int intelligence = 0;
    int agile = 0;
    int growthType = 1;
    int cost = 0;  // 0 for the hero
    int combatPower = 0;
    int potentiality = 0;

    // The last increase of each value, shown beside it.
    int addHP = 0;
    int addAttack = 0;
    int addDefense = 0;
    int addIntelligence = 0;
    int addAgile = 0;
    int addCombatPower = 0;

    // The changes that the last training proposes. The player can accept or refuse them.
    int PYHP = 0;
    int PYAttack = 0;
    int PYDefense = 0;
    int PYIntelligence = 0;
    int PYAgile = 0;
    int PYCombatPower = 0;
    int PYPotentiality = 0;

    bool isServant = false;         // serves another card
    bool isHasServant = false;      // has servants
    int reincarnate = 0;            // sets the next two flags: above 0 the first one, above 10 both
    bool isReincarnate = false;     // takes part in the current reincarnation
    bool isReincarnateEnd = false;  // already used up by the current reincarnation

    bool isNew = false;                  // the player hasn't looked at it yet
    int positionIndex = 0;               // the card's place in the team that a screen shows
    bool positionIsReplace = false;      // the card is the reserve of that place
    int funcID = 0;                      // the forge's lessons find the hero and the knight by it; otherwise 0
    RZRoleUserData* roleData = nullptr;  // the owner; null if the card doesn't belong to the player

    engine::Ref<RZSkillUserData> skill;  // null if the card has none
    RZ::Records<RZItemUserData> gemUnits;
    RZ::Records<RZCardUnitedUserData> cardUniteds;
    RZ::Records<RZCardServantUserData> servantDatas;

    RZCardUserData();
    ~RZCardUserData() override;

    void init() override;
    void putData() override;
    void putDataWithUnit(const RZ::CardUnit& unit);
    /// Stores by how much each value has grown in the last change. Values that the server doesn't list get an increase
    /// of 0.
    void putGains(const std::vector<RZ::PropertyUnit>& gains);
    /// Replaces the skill.
    void putDataWithSkillUnit(const RZ::SkillUnit& unit);
    /// Replaces the servants.
    void putCardServantDataWithMessage(const RZ::ServantViewResponse& response);

    // --- Values of the row.
    std::string getName() const { return getCfgdata()->getName(); }
    std::string getEName() const { return getCfgdata()->getEName(); }
    int getFeed() const { return getCfgdata()->getFeed(); }
    // --- Paths of the pictures. Mind the names: `getIcoName` returns the head, and `getHeadIco` the small icon.
    std::string getResName() const;
    std::string getIcoName() const;
    std::string getHeadIco() const;

    /// Names of sprite frames: the profession's icon (may be empty), and the rarity's badge.
    std::string getSpriteFileName() const;
    std::string getCardRarityName() const;
    /// Whether the card is only material, which is used up to improve other cards.
    bool isDrillMaster() const;
    std::string getCardGrowthTypeName() const;

    /// Creates a card that doesn't belong to the player, with the values and the skill of its row.
    static engine::Ref<RZCardUserData> createFromRow(int id);
    /// The picture for an empty place.
    static std::string getBlankCardResName();
    static engine::Size getBlankCardSize();

    // --- Growth.
    int getDiffHP() const { return HP - currentHP; }
    int getExpTotal() const;
    int getNextExpMax() const;
    /// How many levels the card would gain with this much more experience.
    int getLevelWithExp(int addedExp) const;
    /// How many levels the card's skill would gain with this much more experience; 0 if the card has no skill.
    int getSkillLevelWithExp(int addedExp) const;
    int getCardEvolvePrice() const;

    /// Whether the card is out with a team. Such a card can't be sold, used up or moved to another place.
    bool getIsFighting() const;

    /// Null if the card has no such place for a servant.
    RZCardServantUserData* getCardServantDataWithPositionID(int positionID) const;

    // --- Gems. There is a slot for each colour, created when first asked for.
    RZItemUserData* getGemUnitByIndex(int gemIndex);
    RZItemUserData* getGemUnitByResIDC(int itemId);
    /// Whether all five slots are full.
    bool getIsGemUnitMax() const;

    /// Strongest first, by rarity, kind and level.
    static bool sortPowerComp(const RZCardUserData* a, const RZCardUserData* b);
    /// Most wounded first.
    static bool sortCurrentHPComp(const RZCardUserData* a, const RZCardUserData* b);
};
