#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Accepts or discards the changes of the last training.
struct CardExtrSaveRequest {
    static constexpr std::int32_t code = 11181;
    bool saveFlag = false;
    std::string cardGuid;

    void fields(FieldWriter& out) const { out(saveFlag, cardGuid); }
};

}  // namespace RZ
