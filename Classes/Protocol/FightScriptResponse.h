#pragma once

#include "Protocol/CardUnitBuffData.h"
#include "Protocol/FightAddingData.h"
#include "Protocol/FightExpAddData.h"
#include "Protocol/FightPVPData.h"
#include "Protocol/FightPassiveSkillData.h"
#include "Protocol/FightRoundData.h"
#include "Protocol/FightUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A complete battle. The server has already calculated it, and the game only shows it. A fighter's id in this message
/// is always the `fid` of his FightUnit.
struct FightScriptResponse : Registered<FightScriptResponse, RZServerResponse> {
    std::int32_t fightMapId = 0;
    std::int32_t enemyFormationID = 0;  // 0 for none
    std::int32_t myFormationID = 0;     // 0 for none
    std::uint8_t fightType = 0;
    std::uint8_t victoryTeam = 0;  // 1: the player's side, 2: the enemy's
    FightPVPData pvpAwardData;
    List8<FightUnit> unitDatas;  // the fighters and reserves of both sides
    List8<FightAddingData> addingDatas;
    List8<FightPassiveSkillData> passiveSkillDatas;
    List16<FightRoundData> roundDatas;
    List8<FightExpAddData> expDatas;
    List8<CardUnitBuffData> buffs;

    void fields(FieldReader& in) override {
        in(fightMapId, enemyFormationID, myFormationID, fightType, victoryTeam, pvpAwardData, unitDatas, addingDatas,
           passiveSkillDatas, roundDatas, expDatas, buffs);
    }
};

}  // namespace RZ
