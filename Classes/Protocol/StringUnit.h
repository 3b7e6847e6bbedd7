#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Two texts. No message contains this record yet.
struct StringUnit : RZUnitResponse {
    std::string first;
    std::string second;

    void fields(FieldReader& in) { in(first, second); }
};

}  // namespace RZ
