#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Moves the gift of a letter into the player's bag. The server answers with a TakeOutWarhouseResultResponse.
struct TakeOutNoticeItemRequest {
    static constexpr std::int32_t code = 11605;
    std::string guid;  // id of the letter

    void fields(FieldWriter& out) const { out(guid); }
};

}  // namespace RZ
