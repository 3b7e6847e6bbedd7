#pragma once

#include "UserData/RZNoticeUserData.h"

namespace RZ {

/// The player's letters. Loaded when he first opens them, and then kept current by the server's messages. Before that,
/// only the count of unread letters is known. Owned by RZUserData.
class Mail {
public:
    Records<RZNoticeUserData> noticeItems;
    bool isLoaded = false;
    int unreadBeforeLoading = 0;

    /// Unread letters.
    int getNewNoticeCount() const;
};

Mail& mail();

}  // namespace RZ
