#pragma once

#include "UserData/RZBulletinUserData.h"

#include <string>

namespace RZ {

/// The server's messages to all players: the bulletins and the current announcement. Owned by RZUserData.
struct Announcements {
    Announcements();

    Records<RZBulletinUserData> bulletins;  // texts that scroll across the screen, the newest first
    /// Removes bulletins that have been shown and whose time is over. True if there were any.
    bool dropOldBulletins();

    std::string announceTitle;
    std::string announceContext;
    bool isReadAnnounce = true;
    // How many of the game's requests for the player's data count as answered with an announcement.
    int answeredLoads = 0;
};

Announcements& announcements();

}  // namespace RZ
