#pragma once

#include "UserData/RZActivityUserData.h"

namespace RZ {

/// How many requests for the zones of the adventure the game has sent.
int countPlacesAsked();
/// Notes that the first `count` requests for zones are settled: the answer has come, or never will.
void settlePlacesAsked(int count);

/// The timed events. Owned by RZUserData.
struct Activities {
    Records<RZActivityUserData> activityDatas;
    bool isActivityMap = false;  // the loaded zones are those of an event
    // The server has sent zones without a request. This means that the player has to go to the page with the areas.
    bool isCalledToPlaces = false;
    int placesSettled = countPlacesAsked();  // how many requests for zones are settled (see `settlePlacesAsked`)

    // How often the player can still strike the gollum: for free, for gold, and for the paid currency.
    int gollumFreeTimes = 0;
    int gollumGoldTimes = 0;
    int gollumUnionTimes = 0;

    int eatChickenViewStatus = 0;  // 1: the meal can be eaten; 2: it was eaten
};

Activities& activities();

}  // namespace RZ
