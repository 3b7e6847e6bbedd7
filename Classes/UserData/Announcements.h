#pragma once

#include "UserData/RZBulletinUserData.h"

#include <string>

namespace RZ {

/// News for all players. Owned by RZUserData.
struct Announcements {
    Announcements();

    Records<RZBulletinUserData> bulletins;  // texts that scroll across the screen, the newest first
    /// Removes bulletins that have been shown and whose time is over. True if there were any.
    bool dropOldBulletins();

    std::string announceTitle;
    std::string announceContext;
    bool isReadAnnounce = true;
    // the player's data are being loaded again, and the server will repeat the announcement with them
    bool isComingAgain = false;
};

Announcements& announcements();

}  // namespace RZ
