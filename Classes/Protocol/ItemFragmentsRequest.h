#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Makes a card or an item from fragments.
struct ItemFragmentsRequest {
    static constexpr std::int32_t code = 11265;
    std::string itemGuid;

    void fields(FieldWriter& out) const { out(itemGuid); }
};

}  // namespace RZ
