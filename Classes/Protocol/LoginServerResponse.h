#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The result of the login. The server also sends it later, with result 3, when somebody logs in to the same account
/// elsewhere.
struct LoginServerResponse : Registered<LoginServerResponse, RZServerResponse> {
    // 0: refused, 1: logged in, 2: logged in, but the account has no role yet, 3: the account was used elsewhere
    std::uint8_t loginResult = 0;
    ErrorOperationUnit errorUnit;  // only when refused

    void fields(FieldReader& in) override {
        in(loginResult);
        if (loginResult == 0) in(errorUnit);
    }
};

}  // namespace RZ
