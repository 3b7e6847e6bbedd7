#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether the player gets a reward for sharing the game with friends.
struct WeixinAwardResponse : Registered<WeixinAwardResponse, RZServerResponse> {
    bool isHaveAward = false;

    void fields(FieldReader& in) override { in(isHaveAward); }
};

}  // namespace RZ
