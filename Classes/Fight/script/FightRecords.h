#pragma once

#include "Fight/script/RZFightUnitData.h"
#include "Protocol/FightScriptResponse.h"

#include <optional>
#include <vector>

class RZFightReadyUserData;

// The records of a fight script, with pointers to fighters and table rows instead of their ids. An unknown id gives
// null. The records live as long as the fight that made them, as do its fighters.

/// A buff that a fighter gains or loses.
struct RZFightUnderBuffAttackData {
    RZFightUnderBuffAttackData(const RZ::FightUnderBuffAttackData& record, const RZFightReadyUserData& fight);

    const RZBuffInfoData* buff;
    bool isAdded;
};

// --- Before the first round.

/// A buff that a card has from the start.
struct RZCardUnitBuffData {
    RZCardUnitBuffData(const RZ::CardUnitBuffData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* receiver;
    const RZBuffInfoData* buff;
};

/// A bonus for a whole team, or for one fighter.
struct RZFightAddingData {
    RZFightAddingData(const RZ::FightAddingData& record, const RZFightReadyUserData& fight);

    int teamNumber;
    bool isForTeam;
    int addSource;
    RZFightUnitData* fightUnit;
    float value;  // the factor by which the fighters get stronger
};

struct RZFightPassiveSkillReceiverData {
    RZFightPassiveSkillReceiverData(const RZ::FightPassiveSkillReceiverData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* receiver;
    std::vector<RZFightUnderBuffAttackData> buffDatas;
};

/// A skill that works without an attack.
struct RZFightPassiveSkillData {
    RZFightPassiveSkillData(const RZ::FightPassiveSkillData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* owner;
    const RZSkillInfoData* skill;
    std::vector<RZFightPassiveSkillReceiverData> receiverDatas;
};

// --- A round.

/// A reserve replaces a fighter.
struct RZFightReplaceData {
    RZFightReplaceData(const RZ::FightReplaceData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* newUnit;
    RZFightUnitData* oldUnit;
};

/// The fighter who takes the hit for the target, and his skill for that.
struct RZFightBeforeUnderAttackData {
    RZFightBeforeUnderAttackData(const RZ::FightBeforeUnderAttackData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* skillOwner;
    const RZSkillInfoData* skill;
};

/// The effects of a hit on its target.
struct RZFightUnderAttackingData {
    RZFightUnderAttackingData(const RZ::FightUnderAttackingData& record, const RZFightReadyUserData& fight);

    bool isAttackSkillEnabled;  // false: the skill had no effect
    bool isHPChange;
    int hp;  // the change of hit points; negative for damage
    bool isRestraint;
    std::vector<RZFightUnderBuffAttackData> buffDatas;
    int totalHP;  // hit points left
    bool isDead;
};

/// How the target of a hit strikes back. `hpChanges` apply to both fighters, everything else to the attacker. If the
/// mode of the attack is `Answer` or `StrikeBack`, all of it first applies to the target too, in place of the effects
/// of the hit.
struct RZFightAfterUnderAttackData {
    RZFightAfterUnderAttackData(const RZ::FightAfterUnderAttackData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* skillOwner;
    const RZSkillInfoData* skill;
    std::vector<int> hpChanges;
    std::vector<RZFightUnderBuffAttackData> buffDatas;
    bool isStrikeBack;
    int hpByStrikeBack;
    int totalHPByStrikeBack;
    bool isDeadByStrikeBack;
};

struct RZFightUnderAttackData {
    RZFightUnderAttackData(const RZ::FightUnderAttackData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* target;
    std::optional<RZFightBeforeUnderAttackData> beforeData;
    RZFightUnderAttackingData underAttackingData;
    std::optional<RZFightAfterUnderAttackData> afterData;
};

/// The kinds of attacks, with the server's numbers. Other numbers are ordinary attacks. Only a counterattack
/// (StrikeBack) continues if the fighter dies.
enum class AttackMode : std::uint8_t { Passive = 2, Answer = 3, StrikeBack = 4 };

/// One attack, on one or more targets.
struct RZFightAttackingData {
    RZFightAttackingData(const RZ::FightAttackingData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* attacker;
    AttackMode attackMode;
    const RZSkillInfoData* skill;  // null for an attack without a skill
    std::vector<RZFightUnderAttackData> targetDatas;
};

/// The turn of one fighter.
struct RZFightUnitAttackData {
    RZFightUnitAttackData(const RZ::FightUnitAttackData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* attacker;
    std::vector<RZFightAttackingData> attackDatas;
    // whether the fighter has gained or lost hit points in his own turn; displayed at the end of the round
    bool isHPChange;
    int hp;
    int totalHP;
    bool isAttackerDead;
    std::vector<const RZBuffInfoData*> delBuffs;
};

/// A buff that ends with the round.
struct RZFightRoundEndData {
    RZFightUnitData* unit;
    const RZBuffInfoData* buff;
};

struct RZFightRoundData {
    RZFightRoundData(const RZ::FightRoundData& record, const RZFightReadyUserData& fight);

    std::vector<RZFightReplaceData> replaceDatas;
    std::vector<RZFightUnitAttackData> unitAttackDatas;
    std::vector<RZFightRoundEndData> wornOffBuffs;
};

// --- After the last round.

struct RZFightExpAddData {
    RZFightExpAddData(const RZ::FightExpAddData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* card;
    int exp;
};

/// Makes the records of a list from those of the server's message.
template <class Record, class Source>
std::vector<Record> makeFightRecords(const std::vector<Source>& sources, const RZFightReadyUserData& fight) {
    std::vector<Record> records;
    records.reserve(sources.size());
    for (const Source& source : sources) records.emplace_back(source, fight);
    return records;
}
