#pragma once

#include "Fight/script/FightRecords.h"
#include "Fight/script/RZFightReadyUserData.h"

#include <vector>

/// A whole battle, as the server has computed it. Playing it changes only the `isIntoFormation` of its fighters.
class RZFightUserData : public RZFightReadyUserData {
public:
    static constexpr int kStageFight = 1;  // all other types are against a player

    static engine::Ref<RZFightUserData> create();

    int fightType = 0;
    int awardEXP = 0;
    int awardMoney = 0;
    int victoryTeam = 0;

    // In the order in which they are played.
    std::vector<RZFightAddingData> addingDataUnits;
    std::vector<RZCardUnitBuffData> cardUnitBuffs;
    std::vector<RZFightPassiveSkillData> passiveSkillDataUnits;
    std::vector<RZFightRoundData> fightRoundDataUnits;
    std::vector<RZFightExpAddData> fightExpAddDatas;

    /// A fight without a winner counts as lost against a player, and as won on a stage.
    bool isLost() const {
        constexpr int kOwnTeam = 1, kEnemies = 2;
        return fightType == kStageFight ? victoryTeam == kEnemies : victoryTeam != kOwnTeam;
    }

    void putDataWithMessage(const RZ::FightScriptResponse& response);
    /// Reads the script of a replay, which doesn't show the buffs from before the fight.
    void putDataWithReplayMessage(const RZ::FightScriptResponse& response);
};
