#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for a friend's cards. No screen sends this.
struct GetFriendDetailsRequest {
    static constexpr std::int32_t code = 11473;
    std::string text;

    void fields(FieldWriter& out) const { out(text); }
};

}  // namespace RZ
