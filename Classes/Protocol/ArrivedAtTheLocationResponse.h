#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The server's answer to the end of a walk on the adventure map.
struct ArrivedAtTheLocationResponse : Registered<ArrivedAtTheLocationResponse, RZServerResponse> {
    bool isAutoGoForward = false;  // true: the game starts the next walk at once, without a tap

    void fields(FieldReader& in) override { in(isAutoGoForward); }
};

}  // namespace RZ
