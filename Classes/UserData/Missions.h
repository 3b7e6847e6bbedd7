#pragma once

#include "UserData/RZMissionUserData.h"

#include <string_view>

namespace RZ {

/// The player's missions. Owned by RZUserData.
class Missions {
public:
    Records<RZMissionUserData> missionDatas;     // the oldest first
    engine::Ref<RZMissionUserData> mainMission;  // the current main mission
    // The missions from before the last reload. If the server lists them again, they keep what only the game knows,
    // such as whether a story has been shown.
    Records<RZMissionUserData> formerMissions;
    int timesAsked = 0;  // how often the game had asked for the player's data when the last list came

    // These return null if there is no such mission.
    RZMissionUserData* getMissionByGuid(std::string_view guid) const { return findByGUID(missionDatas, guid); }
    RZMissionUserData* getMissionById(int id) const { return findByIDC(missionDatas, id); }
    /// The mission that the game currently guides the player through with arrows.
    RZMissionUserData* getCtrlMission() const;
    /// The mission with this id, if its table row names buttons for arrows.
    RZMissionUserData* getCtrlMissionContainOfID(int id) const;
    /// Whether a mission's arrow points to the button of this function.
    bool getIsFunctionPointedTo(int functionId) const;
    /// Whether the main mission's arrow points to the button of this function.
    bool getMainMissionContainOfFuncID(int functionId) const;

    /// How many missions the player hasn't read. Ended missions don't count.
    int getNewMissionCount() const;
    /// Marks all missions as read. Missions that the player has accepted recently keep their "new" sign.
    void readMissions();
    /// Removes ended missions. On the adventure map, they stay visible until the map calls this.
    void clearFinishedMissions();
};

Missions& missions();

}  // namespace RZ
