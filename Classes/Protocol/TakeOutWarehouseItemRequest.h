#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Takes a thing out of the warehouse into the bag.
struct TakeOutWarehouseItemRequest {
    static constexpr std::int32_t code = 11255;
    std::string guid;  // the thing's id; empty to take out everything

    void fields(FieldWriter& out) const { out(guid); }
};

}  // namespace RZ
