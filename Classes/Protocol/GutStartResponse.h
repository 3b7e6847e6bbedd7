#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Tells the game to play a story.
struct GutStartResponse : Registered<GutStartResponse, RZServerResponse> {
    std::int32_t gutId = 0;

    void fields(FieldReader& in) override { in(gutId); }
};

}  // namespace RZ
