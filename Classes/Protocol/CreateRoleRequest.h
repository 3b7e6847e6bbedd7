#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// Creates the role of a new account.
struct CreateRoleRequest {
    static constexpr std::int32_t code = 10003;
    std::int32_t cardId = 0;  // the hero that the player has chosen
    std::string name;
    std::string pushToken;

    void fields(FieldWriter& out) const { out(cardId, name, pushToken); }
};

}  // namespace RZ
