#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A friend of the player. The game doesn't use it.
struct FriendUnit : RZUnitResponse {
    std::string firstText;
    std::string secondText;
    std::int32_t first = 0;
    std::int32_t second = 0;
    std::int32_t third = 0;

    void fields(FieldReader& in) { in(firstText, secondText, first, second, third); }
};

}  // namespace RZ
