/*
 * Turns the raw records of a fight into objects that point to fighters and table rows instead of
 * holding their numbers. The constructors mirror the nesting of the records: a round builds its
 * unit attacks, these build their attacks, and an attack builds its targets with what happens
 * before, during and after the hit. `fight` is handed down through all these levels, because
 * fighters are looked up in it by number. Skills and buffs come from the shared data cache through
 * `skillOf` and `buffOf`.
 */
#include "Fight/script/FightRecords.h"

#include "Fight/script/RZFightReadyUserData.h"

namespace {

// The type of the row selects the table, so the same number can stand for a buff in one call and
// for a skill in another.
template <class Row>
const Row* row(int id) {
    return RZDataCache::sharedRZDataCache()->row<Row>(id);
}

const RZBuffInfoData* buffOf(int id) {
    return row<RZBuffInfoData>(id);
}

const RZSkillInfoData* skillOf(int id) {
    return row<RZSkillInfoData>(id);
}

// The flag alone decides. If it is false, `source` isn't converted, whatever it contains, and the
// reader gets an empty optional. Otherwise the record is constructed in place.
template <class Record, class Source>
std::optional<Record> makeWhen(bool isThere, const Source& source, const RZFightReadyUserData& fight) {
    return isThere ? std::optional<Record>(std::in_place, source, fight) : std::nullopt;
}

}  // namespace

// Only the value 1 means that the buff is added; any other number counts as a removal. The fight
// isn't needed here, but the parameter gives this record the same constructor arguments as the
// others, as `makeFightRecords` builds it too.
RZFightUnderBuffAttackData::RZFightUnderBuffAttackData(const RZ::FightUnderBuffAttackData& record,
                                                       const RZFightReadyUserData&)
    : buff(buffOf(record.buffID)), isAdded(record.addRemove == 1) {}

RZCardUnitBuffData::RZCardUnitBuffData(const RZ::CardUnitBuffData& record, const RZFightReadyUserData& fight)
    : receiver(fight.getFightUnitDataByFid(record.fighterIdx)), buff(buffOf(record.buffId)) {}

// The value arrives in hundredths: 125 becomes 1.25. Dividing by 100.0 instead of 100 keeps the
// decimals even for a whole number. The addition is for the team if the type is 2, and `fightUnit`
// is looked up in either case.
RZFightAddingData::RZFightAddingData(const RZ::FightAddingData& record, const RZFightReadyUserData& fight)
    : teamNumber(record.teamNumber),
      isForTeam(record.type == 2),
      addSource(record.addSource),
      fightUnit(fight.getFightUnitDataByFid(record.unitID)),
      value(static_cast<float>(record.value / 100.0)) {}

RZFightPassiveSkillReceiverData::RZFightPassiveSkillReceiverData(const RZ::FightPassiveSkillReceiverData& record,
                                                                 const RZFightReadyUserData& fight)
    : receiver(fight.getFightUnitDataByFid(record.receiver)),
      buffDatas(makeFightRecords<RZFightUnderBuffAttackData>(record.buffDatas, fight)) {}

RZFightPassiveSkillData::RZFightPassiveSkillData(const RZ::FightPassiveSkillData& record,
                                                 const RZFightReadyUserData& fight)
    : owner(fight.getFightUnitDataByFid(record.owner)),
      skill(skillOf(record.skillID)),
      receiverDatas(makeFightRecords<RZFightPassiveSkillReceiverData>(record.receiverDatas, fight)) {}

RZFightReplaceData::RZFightReplaceData(const RZ::FightReplaceData& record, const RZFightReadyUserData& fight)
    : newUnit(fight.getFightUnitDataByFid(record.newUnit)), oldUnit(fight.getFightUnitDataByFid(record.oldUnit)) {}

RZFightBeforeUnderAttackData::RZFightBeforeUnderAttackData(const RZ::FightBeforeUnderAttackData& record,
                                                           const RZFightReadyUserData& fight)
    : skillOwner(fight.getFightUnitDataByFid(record.skillOwner)), skill(skillOf(record.skillID)) {}

// The numbers are taken over as the record gives them. Nothing is calculated here, so `hp`,
// `totalHP` and `isDead` agree only as far as the record does.
RZFightUnderAttackingData::RZFightUnderAttackingData(const RZ::FightUnderAttackingData& record,
                                                     const RZFightReadyUserData& fight)
    : isAttackSkillEnabled(record.isAttackSkillEnabled),
      isHPChange(record.isHPChange),
      hp(record.hp),
      isRestraint(record.isRestraint),
      buffDatas(makeFightRecords<RZFightUnderBuffAttackData>(record.buffDatas, fight)),
      totalHP(record.totalHP),
      isDead(record.isDead) {}

RZFightAfterUnderAttackData::RZFightAfterUnderAttackData(const RZ::FightAfterUnderAttackData& record,
                                                         const RZFightReadyUserData& fight)
    : skillOwner(fight.getFightUnitDataByFid(record.skillOwner)),
      skill(skillOf(record.skillID)),
      buffDatas(makeFightRecords<RZFightUnderBuffAttackData>(record.buffDatas, fight)),
      isStrikeBack(record.isStrikeBack),
      hpByStrikeBack(record.hpByStrikeBack),
      totalHPByStrikeBack(record.totalHPByStrikeBack),
      isDeadByStrikeBack(record.isDeadByStrikeBack) {
    // Only changes of the property named "hp" are kept, in their order; the others are dropped.
    // Changes of 5, 0 and -3 hit points give three entries, since they aren't added up.
    for (const RZ::PropertyUnit& change : record.propChanges) {
        if (change.name == "hp") hpChanges.push_back(change.value);
    }
}

// The middle part is always there, while the parts before and after the hit depend on their flags.
// Code that reads them must check the optionals first.
RZFightUnderAttackData::RZFightUnderAttackData(const RZ::FightUnderAttackData& record,
                                               const RZFightReadyUserData& fight)
    : target(fight.getFightUnitDataByFid(record.targetID)),
      beforeData(makeWhen<RZFightBeforeUnderAttackData>(record.isBefore, record.beforeData, fight)),
      underAttackingData(record.underAttackingData, fight),
      afterData(makeWhen<RZFightAfterUnderAttackData>(record.isAfter, record.afterData, fight)) {}

// The mode is cast from a plain number, so the values of `AttackMode` must stay equal to the
// numbers in the records. `skill` is null for an attack without a skill, and the record's skill
// number is then not looked up.
RZFightAttackingData::RZFightAttackingData(const RZ::FightAttackingData& record, const RZFightReadyUserData& fight)
    : attacker(fight.getFightUnitDataByFid(record.attacker)),
      attackMode(static_cast<AttackMode>(record.attackMode)),
      skill(record.isSkill ? skillOf(record.skillID) : nullptr),
      targetDatas(makeFightRecords<RZFightUnderAttackData>(record.targetDatas, fight)) {}

RZFightUnitAttackData::RZFightUnitAttackData(const RZ::FightUnitAttackData& record, const RZFightReadyUserData& fight)
    : attacker(fight.getFightUnitDataByFid(record.attacker)),
      attackDatas(makeFightRecords<RZFightAttackingData>(record.attackDatas, fight)),
      isHPChange(record.isHPChange),
      hp(record.hp),
      totalHP(record.totalHP),
      isAttackerDead(record.isAttackerDead) {
    // Keeps the order of the numbers, with one entry for each, so a number that occurs twice gives
    // two entries.
    for (const int id : record.buffIDs) delBuffs.push_back(buffOf(id));
}

RZFightRoundData::RZFightRoundData(const RZ::FightRoundData& record, const RZFightReadyUserData& fight)
    : replaceDatas(makeFightRecords<RZFightReplaceData>(record.replaceDatas, fight)),
      unitAttackDatas(makeFightRecords<RZFightUnitAttackData>(record.unitAttackDatas, fight)) {
    // `std::tie` makes references, so `units` and `buffs` are the record's own lists under shorter
    // names, not copies.
    const auto& [units, buffs] = std::tie(record.roundEndData.unitIDs, record.roundEndData.buffIDs);
    for (std::size_t i = 0; i < units.size(); ++i) {
        // The two lists belong together by index: units 3 and 7 with buffs 21 and 22 mean that
        // fighter 3 loses buff 21 and fighter 7 loses buff 22. A fighter who loses two buffs is
        // listed twice.
        wornOffBuffs.push_back({fight.getFightUnitDataByFid(units[i]), buffOf(buffs[i])});
    }
}

// `cardID` is looked up like a fighter's number, so the card has to be one of this fight.
RZFightExpAddData::RZFightExpAddData(const RZ::FightExpAddData& record, const RZFightReadyUserData& fight)
    : card(fight.getFightUnitDataByFid(record.cardID)), exp(record.exp) {}
