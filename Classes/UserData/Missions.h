#pragma once

#include "UserData/RZMissionUserData.h"

#include <string_view>

namespace RZ {

/// The player's missions. The hub owns it.
class Missions {
public:
    Records<RZMissionUserData> missionDatas;     // from the oldest to the newest
    engine::Ref<RZMissionUserData> mainMission;  // of the main line

    // Look-ups give null for none.
    RZMissionUserData* getMissionByGuid(std::string_view guid) const { return findByGUID(missionDatas, guid); }
    RZMissionUserData* getMissionById(int id) const { return findByIDC(missionDatas, id); }
    /// The one that points to buttons now.
    RZMissionUserData* getCtrlMission() const;
    /// This one, when it does.
    RZMissionUserData* getCtrlMissionContainOfID(int id) const;
    /// One leads the player to this function's button.
    bool getIsFunctionPointedTo(int functionId) const;
    /// The main mission does.
    bool getMainMissionContainOfFuncID(int functionId) const;

    /// How many are new that the player hasn't looked at yet.
    int getNewMissionCount() const;
    /// He has looked at them all. Those that are new stay marked as such.
    void readMissions();
    /// Takes out what has ended. The adventure map shows that for as long as the player is on it.
    void clearFinishedMissions();
};

Missions& missions();

}  // namespace RZ
