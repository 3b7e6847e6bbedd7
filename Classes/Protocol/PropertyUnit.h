#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A number that the server sets on the player's state by its name.
struct PropertyUnit : RZUnitResponse {
    std::string name;
    std::int32_t value = 0;

    void fields(FieldReader& in) { in(name, value); }
};

}  // namespace RZ
