#pragma once

#include "UserData/RZMissionUserData.h"
#include "engine/drawing/NineSliceSprite.h"

/// The panel with the main mission, beside the adventure map. Changes only in `refreshMissionPanel`, so that an ended
/// mission stays visible until the player has arrived somewhere.
class MissionPanel : public engine::NineSliceSprite {
public:
    /// Null if the player has no main mission.
    static MissionPanel* create();

    void refreshMissionPanel();
    /// Whether a mission is visible; false after the last main mission.
    bool hasMission() const { return getChildrenCount() > 0; }

private:
    void addTexts(const RZMissionInfoData& mission);
    void addReward(const RZMissionUserData& mission);
    void addLight();
};
