#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A button was pressed that a mission waits for.
struct ButtonPressMissionRequest {
    static constexpr std::int32_t code = 11503;
    std::int32_t functionID = 0;

    void fields(FieldWriter& out) const { out(functionID); }
};

}  // namespace RZ
