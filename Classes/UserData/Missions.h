#pragma once

#include "UserData/RZMissionUserData.h"

#include <string_view>

namespace RZ {

/// The player's missions. Owned by RZUserData.
class Missions {
public:
    Records<RZMissionUserData> missionDatas;     // the oldest first
    engine::Ref<RZMissionUserData> mainMission;  // the current main mission

    // These return null if there is no such mission.
    RZMissionUserData* getMissionByGuid(std::string_view guid) const { return findByGUID(missionDatas, guid); }
    RZMissionUserData* getMissionById(int id) const { return findByIDC(missionDatas, id); }
    /// The mission whose arrows are shown now.
    RZMissionUserData* getCtrlMission() const;
    /// The mission with this id, if it has arrows.
    RZMissionUserData* getCtrlMissionContainOfID(int id) const;
    /// Whether a mission's arrow points to the button of this function.
    bool getIsFunctionPointedTo(int functionId) const;
    /// Whether the main mission's arrow points to the button of this function.
    bool getMainMissionContainOfFuncID(int functionId) const;

    /// New missions that the player hasn't read.
    int getNewMissionCount() const;
    /// Marks all missions as read. New ones keep their "new" sign.
    void readMissions();
    /// Removes ended missions. The adventure map still shows them while the player is on it.
    void clearFinishedMissions();
};

Missions& missions();

}  // namespace RZ
