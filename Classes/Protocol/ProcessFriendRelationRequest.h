#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Starts or ends a friendship. No screen sends this request.
struct ProcessFriendRelationRequest {
    static constexpr std::int32_t code = 11475;
    std::uint8_t kind = 0;
    std::string text;

    void fields(FieldWriter& out) const { out(kind, text); }
};

}  // namespace RZ
