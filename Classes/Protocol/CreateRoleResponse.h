#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether the role was created.
struct CreateRoleResponse : Registered<CreateRoleResponse, RZServerResponse> {
    std::uint8_t loginResult = 0;     // 0: refused, 1: created
    ErrorOperationUnit failedReason;  // only when refused

    void fields(FieldReader& in) override {
        in(loginResult);
        if (loginResult == 0) in(failedReason);
    }
};

}  // namespace RZ
