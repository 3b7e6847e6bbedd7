#pragma once

#include "Protocol/LoadGameRoleDataRequest.h"
#include "Socket/SentRequests.h"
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
    // The requests for the player's data. The server answers each with its announcement, too.
    SentRequests loads{{LoadGameRoleDataRequest::code}};
};

Announcements& announcements();

}  // namespace RZ
