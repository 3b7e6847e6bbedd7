#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Gives a mission up.
struct GiveUpMissionRequest {
    static constexpr std::int32_t code = 11505;
    std::string text;

    void fields(FieldWriter& out) const { out(text); }
};

}  // namespace RZ
