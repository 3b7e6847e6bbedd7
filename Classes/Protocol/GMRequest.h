#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A command that a game master has typed. No screen sends this request.
struct GMRequest {
    static constexpr std::int32_t code = 1001;
    std::string command;

    void fields(FieldWriter& out) const { out(command); }
};

}  // namespace RZ
