#pragma once

#include "Data/WorldTables.h"
#include "Protocol/MissionTermUnit.h"
#include "UserData/RZBaseUserData.h"

#include <vector>

namespace RZ {
struct MissionUnit;
}

/// A task of the player's, from the main line down to the lessons that teach him the game.
class RZMissionUserData : public RowUserData<RZMissionUserData, RZMissionInfoData> {
public:
    int status = 0;  // 1 accepted, 2 finished, 3 failed
    std::vector<RZ::MissionTermUnit> missionTerms;

    // Stories that are still to be told when it is accepted, finished or failed; 0 for none.
    int acceptScript = 0;
    int awardScript = 0;
    int failScrpit = 0;
    int toldStatus = 0;  // the last one whose story has been told since the login

    int awardExp = 0;
    int awardCoin = 0;

    bool isRead = false;
    bool isNew = false;
    bool isHaveNew = false;  // of the main mission: some mission is new

    void putData() override;
    void putDataWithUnit(const RZ::MissionUnit& unit);
    /// Daily missions give more to a higher player.
    void calcMissionAward(int level);

    bool hasEnded() const { return status > 1; }
    /// The functions to whose buttons it points.
    const std::vector<int>& getUIArrowFuncIDs() const { return arrows_; }
    /// It points to this function's button now.
    bool checkUIArrow(int functionId) const;

    /// What has to happen, and the parameters of that, from 1; -1 for one that there isn't.
    int getFinishCondType() const { return getFinishCondParam(0); }
    int getFinishCondParam(int index) const;

private:
    // Screens ask for them in each frame.
    std::vector<int> arrows_, finishConditions_;
};
