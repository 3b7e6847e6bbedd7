#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A value of the role or of a card, with its name: "level", "hp" and so on.
struct PropertyUnit : RZUnitResponse {
    std::string name;
    std::int32_t value = 0;

    void fields(FieldReader& in) { in(name, value); }
};

}  // namespace RZ
