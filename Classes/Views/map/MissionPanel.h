#pragma once

#include "UserData/RZMissionUserData.h"
#include "engine/drawing/NineSliceSprite.h"

/// The main mission, beside the adventure map. It shows what it was told to until it is told anew: a mission that has
/// ended stays in view until the player has arrived somewhere.
class MissionPanel : public engine::NineSliceSprite {
public:
    /// Null for a player without a main mission.
    static MissionPanel* create();

    void refreshMissionPanel();
    /// Not after the last mission of the main line.
    bool hasMission() const { return getChildrenCount() > 0; }

private:
    void addTexts(const RZMissionInfoData& mission);
    void addReward(const RZMissionUserData& mission);
    void addLight();
};
