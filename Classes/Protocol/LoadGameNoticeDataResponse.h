/*
 * Fills `noticeUnits` from the message's only field, a list with one NoticeUnit for each mail.
 */
#pragma once

#include "Protocol/NoticeUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player's mail.
struct LoadGameNoticeDataResponse : Registered<LoadGameNoticeDataResponse, RZServerResponse> {
    List16<NoticeUnit> noticeUnits;

    void fields(FieldReader& in) override { in(noticeUnits); }
};

}  // namespace RZ
