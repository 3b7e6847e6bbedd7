#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the reward for reaching a level was given.
struct LevelAwardRecieveResponse : Registered<LevelAwardRecieveResponse, ResultResponse> {
    std::int32_t type = 0;  // row of the table of level rewards

    void fields(FieldReader& in) override {
        in(type);
        ResultResponse::fields(in);
    }
};

}  // namespace RZ
