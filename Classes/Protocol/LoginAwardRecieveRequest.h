#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Receives a daily login reward.
struct LoginAwardRecieveRequest {
    static constexpr std::int32_t code = 11943;
    std::int32_t loginDays = 0;  // the login day that the reward is for

    void fields(FieldWriter& out) const { out(loginDays); }
};

}  // namespace RZ
