#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Enters the invitation code that the player has got from a friend.
struct KeyCodeRequest {
    static constexpr std::int32_t code = 11901;
    std::string keyCode;

    void fields(FieldWriter& out) const { out(keyCode); }
};

}  // namespace RZ
