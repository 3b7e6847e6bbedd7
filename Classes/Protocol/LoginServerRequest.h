#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Logs the player in. It is the first request on a new connection.
struct LoginServerRequest {
    static constexpr std::int32_t code = 10001;
    std::string passportID;
    std::string authorization;  // a credential: never write it to the log
    std::int64_t passTime = 0;
    std::string pushToken;

    void fields(FieldWriter& out) const { out(passportID, authorization, passTime, pushToken); }
};

}  // namespace RZ
