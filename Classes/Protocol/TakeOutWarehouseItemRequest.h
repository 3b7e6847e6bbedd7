#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Takes a thing out of the warehouse into the bag.
struct TakeOutWarehouseItemRequest {
    static constexpr std::int32_t code = 11255;
    std::string guid;  // empty for all of them

    void fields(FieldWriter& out) const { out(guid); }
};

}  // namespace RZ
