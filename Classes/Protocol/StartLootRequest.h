#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Starts looting.
struct StartLootRequest {
    static constexpr std::int32_t code = 11351;
    std::int32_t timeIdx = 0;  // for how long: 1 to 3, in steps of three hours

    void fields(FieldWriter& out) const { out(timeIdx); }
};

}  // namespace RZ
