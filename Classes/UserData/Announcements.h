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
    // True while the player's data are loaded again. The server then repeats its announcement, which must not count as
    // new.
    bool isComingAgain = false;
};

Announcements& announcements();

}  // namespace RZ
