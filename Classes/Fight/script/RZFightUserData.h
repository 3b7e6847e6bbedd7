#pragma once

#include "Fight/script/FightRecords.h"
#include "Fight/script/RZFightReadyUserData.h"

#include <vector>

/// A whole battle as the server fought it. Read once, then only played.
class RZFightUserData : public RZFightReadyUserData {
public:
    static constexpr int kStageFight = 1;  // any other type is against a player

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

    bool isLost() const { return victoryTeam == 2; }

    void putDataWithMessage(const RZ::FightScriptResponse& response);
    /// The same for a battle of the past, which shows no buffs from before the fight.
    void putDataWithReplayMessage(const RZ::FightScriptResponse& response);
};
