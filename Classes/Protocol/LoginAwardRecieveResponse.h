#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the daily login reward was given.
struct LoginAwardRecieveResponse : Registered<LoginAwardRecieveResponse, ResultResponse> {
    std::int32_t recieveDays = 0;  // the login day that the reward is for

    void fields(FieldReader& in) override {
        in(recieveDays);
        ResultResponse::fields(in);
    }
};

}  // namespace RZ
