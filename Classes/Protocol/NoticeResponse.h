#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A text that the arena screen shows.
struct NoticeResponse : Registered<NoticeResponse, RZServerResponse> {
    ErrorOperationUnit infoUnit;

    void fields(FieldReader& in) override { in(infoUnit); }
};

}  // namespace RZ
