#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Tells the server that the player has pressed a button, because a mission asks for that.
struct ButtonPressMissionRequest {
    static constexpr std::int32_t code = 11503;
    std::int32_t functionID = 0;

    void fields(FieldWriter& out) const { out(functionID); }
};

}  // namespace RZ
