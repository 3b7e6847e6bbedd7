#pragma once

#include "Data/WorldTables.h"
#include "Protocol/MissionTermUnit.h"
#include "UserData/RZBaseUserData.h"

#include <vector>

namespace RZ {
struct MissionUnit;
}

/// A mission of the player: one of the main line, a side mission, a daily one, or a lesson.
class RZMissionUserData : public RowUserData<RZMissionUserData, RZMissionInfoData> {
public:
    int status = 0;  // 1: accepted, 2: finished, 3: failed
    std::vector<RZ::MissionTermUnit> missionTerms;

    // Stories that still have to be shown when the mission is accepted, finished or failed; 0 for none.
    int acceptScript = 0;
    int awardScript = 0;
    int failScrpit = 0;
    int toldStatus = 0;  // the last status whose story has been shown since the login

    int awardExp = 0;
    int awardCoin = 0;

    bool isRead = false;
    bool isNew = false;
    bool isHaveNew = false;  // only used in the main mission: whether any of the player's missions is new

    void putData() override;
    void putDataWithUnit(const RZ::MissionUnit& unit);
    /// For daily missions, the awards grow with the player's level.
    void calcMissionAward(int level);

    bool hasEnded() const { return status > 1; }
    /// The functions whose buttons get an arrow.
    const std::vector<int>& getUIArrowFuncIDs() const { return arrows_; }
    /// Whether the mission's arrow points to this function's button now.
    bool checkUIArrow(int functionId) const;

    /// The kind of the finishing condition, and its parameters, counted from 1; -1 if there is none.
    int getFinishCondType() const { return getFinishCondParam(0); }
    int getFinishCondParam(int index) const;

private:
    // Parsed once, since screens use them in each frame.
    std::vector<int> arrows_, finishConditions_;
};
