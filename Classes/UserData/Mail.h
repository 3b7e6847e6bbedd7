#pragma once

#include "UserData/RZNoticeUserData.h"

namespace RZ {

/// The player's letters. Empty until he first opens them, which loads them whole; from then on the server's news keep
/// them current. Before, only the number of unread ones follows them. The hub owns it.
class Mail {
public:
    Records<RZNoticeUserData> noticeItems;
    bool isLoaded = false;
    int unreadBeforeLoading = 0;

    /// How many the player hasn't read yet.
    int getNewNoticeCount() const;
};

Mail& mail();

}  // namespace RZ
