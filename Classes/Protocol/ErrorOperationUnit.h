#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Why something was refused: a tip text and what fills its placeholders.
struct ErrorOperationUnit : RZUnitResponse {
    std::int32_t errorID = 0;
    List16<std::string> replaceChars;

    void fields(FieldReader& in) { in(errorID, replaceChars); }
};

}  // namespace RZ
