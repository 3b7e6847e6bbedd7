/*
 * Holds the letters and counts the new ones. Until the full list arrives, update messages only
 * raise a counter; after that, they edit the list, and the count is taken from the letters
 * themselves. `isLoaded` switches between the two ways.
 */
#include "UserData/Mail.h"

#include "Protocol/LoadGameNoticeDataResponse.h"
#include "Protocol/UpdateNoticeItemResponse.h"
#include "UserData/Filing.h"

#include <algorithm>

namespace RZ {

namespace {

/// Whether the letter is unread and visible. Letters without a tab and expired ones aren't shown.
bool isNew(const engine::Ref<RZNoticeUserData>& letter) {
    constexpr int kTabs = 3;
    const bool isShown = letter->place >= 1 && letter->place <= kTabs;
    // A lifetime of 0 means expired only if the letter has a limit at all.
    const bool hasRunOut = letter->isLifetime && letter->lifetime == 0;
    return !letter->isRead && isShown && !hasRunOut;
}

void loadMail(const LoadGameNoticeDataResponse& response) {
    mail().noticeItems = RZNoticeUserData::putDatasWithMessage(response);
    // From here on, `getNewNoticeCount` ignores unreadBeforeLoading, so those letters aren't
    // counted twice.
    mail().isLoaded = true;
}

void updateMail(const UpdateNoticeItemResponse& response) {
    const auto added = makeRecords<RZNoticeUserData>(response.addNoticeUnits);
    if (!mail().isLoaded) {
        mail().unreadBeforeLoading = boundedNumber(mail().unreadBeforeLoading + std::ranges::count_if(added, isNew));
        return;
    }
    auto& letters = mail().noticeItems;
    for (const auto& letter : added) {
        eraseInVector(letters, letter->guid);  // the list may have come with this letter already
        letters.push_back(letter);
    }
    // Runs after the additions, so a guid that is in both lists of one message ends up deleted.
    for (const std::string& guid : response.deleteNoticeUIDs) eraseInVector(letters, guid);
}

}  // namespace

int Mail::getNewNoticeCount() const {
    if (!isLoaded) return unreadBeforeLoading;
    return static_cast<int>(std::ranges::count_if(noticeItems, isNew));
}

Filing fileMail() {
    return {on(loadMail), on(updateMail)};
}

}  // namespace RZ
