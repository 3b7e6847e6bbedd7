#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Unused: no screen shows the answer.
struct LoadPVPRankingListRequest {
    static constexpr std::int32_t code = 11333;
    bool flag = false;
    std::uint8_t value = 0;

    void fields(FieldWriter& out) const { out(flag, value); }
};

}  // namespace RZ
