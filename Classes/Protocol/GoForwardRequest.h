#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Walks along the roads of the adventure map.
struct GoForwardRequest {
    static constexpr std::int32_t code = 11307;
    List8<std::int32_t> steps;  // the points reached, packed tiles; the walk stops on the last
    std::int32_t eventId = 0;   // the event at that point; 0 for none

    void fields(FieldWriter& out) const {
        out(steps, eventId != 0);
        if (eventId != 0) out(eventId);
    }
};

}  // namespace RZ
