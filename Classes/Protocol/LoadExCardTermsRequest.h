#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the conditions on which players exchange cards.
struct LoadExCardTermsRequest {
    static constexpr std::int32_t code = 11457;
    std::int32_t value = 0;

    void fields(FieldWriter& out) const { out(value); }
};

}  // namespace RZ
