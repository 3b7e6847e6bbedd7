/*
 * Builds a whole fight from the server's script: first the result and the fighters, then the lists
 * of records that point to them.
 */
#include "Fight/script/RZFightUserData.h"

engine::Ref<RZFightUserData> RZFightUserData::create() {
    auto fight = engine::Ref<RZFightUserData>::adopt(new RZFightUserData);
    fight->init();
    return fight;
}

void RZFightUserData::putDataWithMessage(const RZ::FightScriptResponse& response) {
    fightType = response.fightType;
    awardEXP = response.pvpAwardData.exp;
    awardMoney = response.pvpAwardData.cash;
    victoryTeam = response.victoryTeam;
    // Has to precede the records, whose constructors get this fight to look up fighters by id. It
    // leaves `enemyName` and both fight powers at their defaults.
    putBattle(response);
    addingDataUnits = makeFightRecords<RZFightAddingData>(response.addingDatas, *this);
    cardUnitBuffs = makeFightRecords<RZCardUnitBuffData>(response.buffs, *this);
    passiveSkillDataUnits = makeFightRecords<RZFightPassiveSkillData>(response.passiveSkillDatas, *this);
    fightRoundDataUnits = makeFightRecords<RZFightRoundData>(response.roundDatas, *this);
    fightExpAddDatas = makeFightRecords<RZFightExpAddData>(response.expDatas, *this);
}

void RZFightUserData::putDataWithReplayMessage(const RZ::FightScriptResponse& response) {
    putDataWithMessage(response);
    // Only works after the call above, which fills this list.
    cardUnitBuffs.clear();
}
