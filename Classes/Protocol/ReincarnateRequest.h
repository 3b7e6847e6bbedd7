#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Does the next step of the reincarnation, or cancels it.
struct ReincarnateRequest {
    static constexpr std::int32_t code = 11173;
    std::int32_t reqTimes = 0;  // the steps so far; -100 cancels
    List8<std::string> cardGuids;

    void fields(FieldWriter& out) const { out(reqTimes, cardGuids); }
};

}  // namespace RZ
