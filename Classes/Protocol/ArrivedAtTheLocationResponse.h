#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// How it goes on after a walk.
struct ArrivedAtTheLocationResponse : Registered<ArrivedAtTheLocationResponse, RZServerResponse> {
    bool isAutoGoForward = false;  // walks on at once

    void fields(FieldReader& in) override { in(isAutoGoForward); }
};

}  // namespace RZ
