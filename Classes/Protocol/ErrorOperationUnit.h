#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// The reason why the server has refused a request: the id of a tip text, and the texts for its placeholders.
struct ErrorOperationUnit : RZUnitResponse {
    std::int32_t errorID = 0;
    List16<std::string> replaceChars;

    void fields(FieldReader& in) { in(errorID, replaceChars); }

    bool hasText() const { return errorID > 0; }
};

}  // namespace RZ
