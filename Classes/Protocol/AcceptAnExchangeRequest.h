#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Accepts an exchange that another player offers. No screen sends this.
struct AcceptAnExchangeRequest {
    static constexpr std::int32_t code = 11459;
    std::string text;

    void fields(FieldWriter& out) const { out(text); }
};

}  // namespace RZ
