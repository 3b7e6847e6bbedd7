#pragma once

#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/SwitchGameZoneDataRequest.h"
#include "Socket/SentRequests.h"
#include "UserData/RZActivityUserData.h"

namespace RZ {

/// The timed events. Owned by RZUserData.
struct Activities {
    Records<RZActivityUserData> activityDatas;
    bool isActivityMap = false;  // the loaded zones are those of an event
    // The server has sent zones without a request. This means that the player has to go to the page with the areas.
    bool isCalledToPlaces = false;
    SentRequests placeRequests{{LoadGameZoneDataRequest::code, SwitchGameZoneDataRequest::code}};

    // How often the player can still strike the gollum: for free, for gold, and for the paid currency.
    int gollumFreeTimes = 0;
    int gollumGoldTimes = 0;
    int gollumUnionTimes = 0;

    int eatChickenViewStatus = 0;  // 1: the meal can be eaten; 2: it was eaten
};

Activities& activities();

}  // namespace RZ
