#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Whether sharing the game earned a reward.
struct WeixinAwardResponse : Registered<WeixinAwardResponse, RZServerResponse> {
    bool isHaveAward = false;

    void fields(FieldReader& in) override { in(isHaveAward); }
};

}  // namespace RZ
