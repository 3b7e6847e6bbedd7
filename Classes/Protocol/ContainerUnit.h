#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// An item in the bag.
struct ContainerUnit : RZUnitResponse {
    std::string guid;
    std::int32_t cfgID = 0;  // row of the item table
    std::int32_t count = 0;

    void fields(FieldReader& in) { in(guid, cfgID, count); }
};

}  // namespace RZ
