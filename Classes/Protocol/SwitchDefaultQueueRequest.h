#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Makes a team the default one.
struct SwitchDefaultQueueRequest {
    static constexpr std::int32_t code = 11203;
    std::string queueUID;

    void fields(FieldWriter& out) const { out(queueUID); }
};

}  // namespace RZ
