#pragma once

#include "UserData/RZBulletinUserData.h"

#include <string>

namespace RZ {

/// What the game tells all players. The hub owns it.
struct Announcements {
    Announcements();

    Records<RZBulletinUserData> bulletins;  // they scroll over the screens; the newest first
    /// Those that have been shown go when their time is over. True when some did.
    bool dropOldBulletins();

    std::string announceTitle;
    std::string announceContext;
    bool isReadAnnounce = true;
    bool isComingAgain = false;  // the game has asked for the player's data anew, and the announcement is among them
};

Announcements& announcements();

}  // namespace RZ
