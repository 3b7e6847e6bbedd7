#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for a list of friends. No screen sends this request.
struct LoadFriendListRequest {
    static constexpr std::int32_t code = 11471;
    std::uint8_t kind = 0;  // the kind of filter
    std::string text;       // only with kind 4

    void fields(FieldWriter& out) const {
        out(kind);
        if (kind == 4) out(text);
    }
};

}  // namespace RZ
