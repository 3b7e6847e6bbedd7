#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Meets a player on patrol.
struct ChoosePatrolRequest {
    static constexpr std::int32_t code = 11379;
    std::string guid;  // the rival's

    void fields(FieldWriter& out) const { out(guid); }
};

}  // namespace RZ
