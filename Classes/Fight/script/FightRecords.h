#pragma once

#include "Fight/script/RZFightUnitData.h"
#include "Protocol/FightScriptResponse.h"

#include <optional>
#include <vector>

class RZFightReadyUserData;

// What a fight script tells, with the fighters and the rows of the tables in place of their numbers. A number that
// nobody and nothing has gives null. The records live as long as the fight that made them, and so do its fighters.

/// A buff that a fighter gains or loses.
struct RZFightUnderBuffAttackData {
    RZFightUnderBuffAttackData(const RZ::FightUnderBuffAttackData& record, const RZFightReadyUserData& fight);

    const RZBuffInfoData* buff;
    bool isAdded;
};

// --- Before the first round.

/// A buff that stands on a card from the start.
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
    float value;  // the factor
};

struct RZFightPassiveSkillReceiverData {
    RZFightPassiveSkillReceiverData(const RZ::FightPassiveSkillReceiverData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* receiver;
    std::vector<RZFightUnderBuffAttackData> buffDatas;
};

/// A skill that works by itself.
struct RZFightPassiveSkillData {
    RZFightPassiveSkillData(const RZ::FightPassiveSkillData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* owner;
    const RZSkillInfoData* skill;
    std::vector<RZFightPassiveSkillReceiverData> receiverDatas;
};

// --- A round.

/// A reserve takes a fighter's place.
struct RZFightReplaceData {
    RZFightReplaceData(const RZ::FightReplaceData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* newUnit;
    RZFightUnitData* oldUnit;
};

/// Who steps in before the hit, and with which skill.
struct RZFightBeforeUnderAttackData {
    RZFightBeforeUnderAttackData(const RZ::FightBeforeUnderAttackData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* skillOwner;
    const RZSkillInfoData* skill;
};

/// The hit itself.
struct RZFightUnderAttackingData {
    RZFightUnderAttackingData(const RZ::FightUnderAttackingData& record, const RZFightReadyUserData& fight);

    bool isAttackSkillEnabled;  // false: the skill had no effect
    bool isHPChange;
    int hp;  // the change
    bool isRestraint;
    std::vector<RZFightUnderBuffAttackData> buffDatas;
    int totalHP;  // what is left
    bool isDead;
};

/// The skill with which a target answers the hit. Its changes of hit points come over both, the rest over the attacker.
/// In an attack that is itself an answer, all of it comes over the target.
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

/// What an attack is, as the server counts. One that strikes back isn't the fighter's own: his death doesn't end it.
enum class AttackMode : std::uint8_t { Passive = 2, Answer = 3, StrikeBack = 4 };

/// One attack, on one or more targets.
struct RZFightAttackingData {
    RZFightAttackingData(const RZ::FightAttackingData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* attacker;
    AttackMode attackMode;
    const RZSkillInfoData* skill;  // null for a plain blow
    std::vector<RZFightUnderAttackData> targetDatas;
};

/// A fighter's turn.
struct RZFightUnitAttackData {
    RZFightUnitAttackData(const RZ::FightUnitAttackData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* attacker;
    std::vector<RZFightAttackingData> attackDatas;
    bool isHPChange;  // the turn cost or gave the fighter hit points, which show at the end of the round
    int hp;
    int totalHP;
    bool isAttackerDead;
    std::vector<const RZBuffInfoData*> delBuffs;
};

/// A buff that wears off with the round.
struct RZFightRoundEndData {
    RZFightUnitData* unit;
    const RZBuffInfoData* buff;
};

struct RZFightRoundData {
    RZFightRoundData(const RZ::FightRoundData& record, const RZFightReadyUserData& fight);

    std::vector<RZFightReplaceData> replaceDatas;
    std::vector<RZFightUnitAttackData> unitAttackDatas;
    std::vector<RZFightRoundEndData> roundEndDatas;
};

// --- After the last one.

struct RZFightExpAddData {
    RZFightExpAddData(const RZ::FightExpAddData& record, const RZFightReadyUserData& fight);

    RZFightUnitData* card;
    int exp;
};

/// The records of a list, each made from the server's.
template <class Record, class Source>
std::vector<Record> makeFightRecords(const std::vector<Source>& sources, const RZFightReadyUserData& fight) {
    std::vector<Record> records;
    records.reserve(sources.size());
    for (const Source& source : sources) records.emplace_back(source, fight);
    return records;
}
