#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// How the login ended. Also comes later, with result 3, when the account logs in elsewhere.
struct LoginServerResponse : Registered<LoginServerResponse, RZServerResponse> {
    std::uint8_t loginResult = 0;  // 0 refused, 1 logged in, 2 no role yet, 3 logged in elsewhere
    ErrorOperationUnit errorUnit;  // only when refused

    void fields(FieldReader& in) override {
        in(loginResult);
        if (loginResult == 0) in(errorUnit);
    }
};

}  // namespace RZ
