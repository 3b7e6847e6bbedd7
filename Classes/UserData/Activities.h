#pragma once

#include "UserData/RZActivityUserData.h"

namespace RZ {

/// How often the game has asked for the places of the adventure.
int countPlacesAsked();
/// The server owes no answer to the first so many of these: it has come, or never will.
void settlePlacesAsked(int count);

/// The timed events. The hub owns it.
struct Activities {
    Records<RZActivityUserData> activityDatas;
    bool isActivityMap = false;  // the places of the adventure are those of an event
    // The server has sent them by itself: it calls the player there.
    bool isCalledToPlaces = false;
    int placesSettled = countPlacesAsked();  // how many requests for them the server owes no answer

    // How many draws are left of each kind.
    int gollumFreeTimes = 0;
    int gollumGoldTimes = 0;
    int gollumUnionTimes = 0;

    int eatChickenViewStatus = 0;  // 1 when the meal can be eaten
};

Activities& activities();

}  // namespace RZ
