#pragma once

#include "UserData/Missions.h"
#include "UserData/Recruiting.h"

#include <algorithm>

/// Id of the pool that the lesson uses.
constexpr int kLessonPool = 1;

/// Whether the main mission asks the player to draw his first card. False if he can't pay for that: otherwise he would
/// be stuck on the page.
inline bool isRecruitLesson() {
    constexpr int kDrawCard = 42;
    const auto& mission = RZ::missions().mainMission;
    return mission && !mission->hasEnded() && mission->getFinishCondType() == kDrawCard &&
           std::ranges::any_of(RZ::recruiting().drawoffDatas, [](const auto& pool) {
               return pool->getResIDC() == kLessonPool && pool->getItemCount() > 0;
           });
}
