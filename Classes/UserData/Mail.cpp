#include "UserData/Mail.h"

#include "Protocol/LoadGameNoticeDataResponse.h"
#include "Protocol/UpdateNoticeItemResponse.h"
#include "UserData/Filing.h"

#include <algorithm>

namespace RZ {

namespace {

void loadMail(const LoadGameNoticeDataResponse& response) {
    mail().noticeItems = RZNoticeUserData::putDatasWithMessage(response);
    mail().isLoaded = true;
}

void updateMail(const UpdateNoticeItemResponse& response) {
    if (!mail().isLoaded) {
        const auto unread = std::ranges::count(response.addNoticeUnits, false, &NoticeUnit::isRead);
        mail().unreadBeforeLoading = boundedNumber(mail().unreadBeforeLoading + unread);
        return;
    }
    auto& letters = mail().noticeItems;
    for (const auto& letter : makeRecords<RZNoticeUserData>(response.addNoticeUnits)) letters.push_back(letter);
    for (const std::string& guid : response.deleteNoticeUIDs) eraseInVector(letters, guid);
}

}  // namespace

int Mail::getNewNoticeCount() const {
    if (!isLoaded) return unreadBeforeLoading;
    return static_cast<int>(std::ranges::count_if(noticeItems, [](const auto& letter) { return !letter->isRead; }));
}

Filing fileMail() {
    return {on(loadMail), on(updateMail)};
}

}  // namespace RZ
