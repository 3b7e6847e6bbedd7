#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Unused: the server offers rivals by itself.
struct OpenPVPFightAganstRequest {
    static constexpr std::int32_t code = 11325;
    std::uint8_t value = 0;

    void fields(FieldWriter& out) const { out(value); }
};

}  // namespace RZ
