#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The reason why the server has refused a request whose own answer has no field for it. The game shows the reason on
/// any screen.
struct NoticeResponse : Registered<NoticeResponse, RZServerResponse> {
    ErrorOperationUnit infoUnit;

    void fields(FieldReader& in) override { in(infoUnit); }
};

}  // namespace RZ
