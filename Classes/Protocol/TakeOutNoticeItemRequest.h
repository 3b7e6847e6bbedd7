#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Takes what is attached to a letter into the bag; a TakeOutWarhouseResultResponse tells how it went.
struct TakeOutNoticeItemRequest {
    static constexpr std::int32_t code = 11605;
    std::string guid;  // the letter's id

    void fields(FieldWriter& out) const { out(guid); }
};

}  // namespace RZ
