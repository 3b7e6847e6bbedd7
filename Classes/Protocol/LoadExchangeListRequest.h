#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Asks for the exchanges that other players offer. No screen sends this request.
struct LoadExchangeListRequest {
    static constexpr std::int32_t code = 11453;
    std::uint8_t kind = 0;        // the kind of filter; it decides which of the fields below are sent
    std::int32_t first = 0;       // only with kind 2
    std::uint8_t firstByte = 0;   // only with kind 3
    std::uint8_t secondByte = 0;  // only with kind 3
    std::string text;             // only with kind 4
    std::int32_t second = 0;      // only with kind 2

    void fields(FieldWriter& out) const {
        out(kind);
        if (kind == 2) out(first, second);
        if (kind == 3) out(firstByte, secondByte);
        if (kind == 4) out(text);
    }
};

}  // namespace RZ
