#pragma once

#include "UserData/RZActivityUserData.h"

namespace RZ {

/// How many requests for the adventure's zones the game has sent.
int countPlacesAsked();
/// Notes that the first `count` of these requests are settled: the answer has come, or never will.
void settlePlacesAsked(int count);

/// The timed events. Owned by RZUserData.
struct Activities {
    Records<RZActivityUserData> activityDatas;
    bool isActivityMap = false;  // the loaded zones are those of an event
    // The server has sent zones without a request. This means that the player has to go to the page with the areas.
    bool isCalledToPlaces = false;
    int placesSettled = countPlacesAsked();  // requests for zones that are answered or given up

    // How many strikes are left of each kind.
    int gollumFreeTimes = 0;
    int gollumGoldTimes = 0;
    int gollumUnionTimes = 0;

    int eatChickenViewStatus = 0;  // 1 when the meal can be eaten
};

Activities& activities();

}  // namespace RZ
