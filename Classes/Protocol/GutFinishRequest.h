#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Tells the server that a story has been played to its end.
struct GutFinishRequest {
    static constexpr std::int32_t code = 11103;
    std::int32_t gutId = 0;

    void fields(FieldWriter& out) const { out(gutId); }
};

}  // namespace RZ
