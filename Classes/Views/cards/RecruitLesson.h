#pragma once

#include "UserData/Missions.h"
#include "UserData/Recruiting.h"

#include <algorithm>

/// The pool that the lesson is about.
constexpr int kLessonPool = 1;

/// The main mission sends the player to draw his first card. Without anything to draw with there, he may look
/// elsewhere.
inline bool isRecruitLesson() {
    constexpr int kDrawCard = 42;
    const auto& mission = RZ::missions().mainMission;
    return mission && !mission->hasEnded() && mission->getFinishCondType() == kDrawCard &&
           std::ranges::any_of(RZ::recruiting().drawoffDatas, [](const auto& pool) {
               return pool->getResIDC() == kLessonPool && pool->getItemCount() > 0;
           });
}
