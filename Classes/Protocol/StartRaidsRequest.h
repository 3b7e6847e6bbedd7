#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Sweeps a map that the player has cleared before: he gets its rewards without playing it.
struct StartRaidsRequest {
    static constexpr std::int32_t code = 12023;
    std::int32_t mapId = 0;
    bool isAutoCapture = false;

    void fields(FieldWriter& out) const { out(mapId, isAutoCapture); }
};

}  // namespace RZ
