#pragma once

#include "UserData/RZUserData.h"

/// The player's state hears this from the server.
template <class Response>
void hear(Response response) {
    RZ::RZUserData::sharedInstance()->process(&response);
}
