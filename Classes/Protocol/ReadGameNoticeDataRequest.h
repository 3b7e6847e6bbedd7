#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Tells the server that the player has seen the letters in a tab of the mail page.
struct ReadGameNoticeDataRequest {
    static constexpr std::int32_t code = 11607;
    std::uint8_t noticetype = 0;  // the tab, 1 to 3

    void fields(FieldWriter& out) const { out(noticetype); }
};

}  // namespace RZ
