#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Enters a friend's invitation code.
struct KeyCodeRequest {
    static constexpr std::int32_t code = 11901;
    std::string keyCode;

    void fields(FieldWriter& out) const { out(keyCode); }
};

}  // namespace RZ
