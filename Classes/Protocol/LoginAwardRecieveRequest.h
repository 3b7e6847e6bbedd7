#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Receives a daily login reward.
struct LoginAwardRecieveRequest {
    static constexpr std::int32_t code = 11943;
    std::int32_t loginDays = 0;  // the reward's

    void fields(FieldWriter& out) const { out(loginDays); }
};

}  // namespace RZ
