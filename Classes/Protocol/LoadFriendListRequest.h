#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for friends. No screen sends this.
struct LoadFriendListRequest {
    static constexpr std::int32_t code = 11471;
    std::uint8_t kind = 0;  // the kind of filter for the list
    std::string text;       // only kind 4

    void fields(FieldWriter& out) const {
        out(kind);
        if (kind == 4) out(text);
    }
};

}  // namespace RZ
