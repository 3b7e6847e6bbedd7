#pragma once

#include "Protocol/keyCodeUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player's invitations.
struct SetUpViewResponse : Registered<SetUpViewResponse, RZServerResponse> {
    std::string keyCode;              // the code to invite others with
    bool isShowKeyCode = false;       // a friend's code can still be entered
    std::int32_t times = 0;           // players invited
    List8<keyCodeUnit> keyCodeUtils;  // in the order of the invitation rewards' table

    void fields(FieldReader& in) override { in(keyCode, isShowKeyCode, times, keyCodeUtils); }
};

}  // namespace RZ
