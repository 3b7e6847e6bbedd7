#pragma once

#include "UserData/RZUserData.h"

/// Hands a message to the player's state, as if the server had sent it.
template <class Response>
void hear(Response response) {
    RZ::RZUserData::sharedInstance()->process(&response);
}
