#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Receives a reward of the arena's season.
struct ReciveAwardRequest {
    static constexpr std::int32_t code = 11807;
    std::int32_t awardId = 0;

    void fields(FieldWriter& out) const { out(awardId); }
};

}  // namespace RZ
