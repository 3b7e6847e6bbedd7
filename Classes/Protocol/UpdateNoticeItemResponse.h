#pragma once

#include "Protocol/NoticeUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player has got new letters, or letters were deleted.
struct UpdateNoticeItemResponse : Registered<UpdateNoticeItemResponse, RZServerResponse> {
    std::uint8_t updateType = 0;  // 1: new letters, 2: deleted letters
    List16<NoticeUnit> addNoticeUnits;
    List16<std::string> deleteNoticeUIDs;

    void fields(FieldReader& in) override {
        in(updateType);
        if (updateType == 1) in(addNoticeUnits);
        if (updateType == 2) in(deleteNoticeUIDs);
    }
};

}  // namespace RZ
