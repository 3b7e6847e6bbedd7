#pragma once

#include "UserData/Missions.h"

/// The main mission sends the player to draw his first card.
inline bool isRecruitLesson() {
    constexpr int kDrawCard = 42;
    const auto& mission = RZ::missions().mainMission;
    return mission && mission->getFinishCondType() == kDrawCard;
}
