#pragma once

#include "Protocol/keyCodeUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player's invitation code and the rewards for inviting players.
struct SetUpViewResponse : Registered<SetUpViewResponse, RZServerResponse> {
    std::string keyCode;              // the code that the player gives to friends
    bool isShowKeyCode = false;       // whether he can still enter the code of a friend
    std::int32_t times = 0;           // how many players he has invited
    List8<keyCodeUnit> keyCodeUtils;  // the rewards, in the same sequence as the rows of their table

    void fields(FieldReader& in) override { in(keyCode, isShowKeyCode, times, keyCodeUtils); }
};

}  // namespace RZ
