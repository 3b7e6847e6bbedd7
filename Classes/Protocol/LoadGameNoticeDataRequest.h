#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the player's mail.
struct LoadGameNoticeDataRequest {
    static constexpr std::int32_t code = 11601;
    std::uint8_t noticetype = 255;  // 255: all mail

    void fields(FieldWriter& out) const { out(noticetype); }
};

}  // namespace RZ
