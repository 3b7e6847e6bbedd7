#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Logs the player in, right after the connection is up.
struct LoginServerRequest {
    static constexpr std::int32_t code = 10001;
    std::string passportID;
    std::string authorization;  // a credential: it belongs in no log
    std::int64_t passTime = 0;
    std::string pushToken;

    void fields(FieldWriter& out) const { out(passportID, authorization, passTime, pushToken); }
};

}  // namespace RZ
