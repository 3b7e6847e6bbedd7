#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the friendship was started or ended.
struct ProcessFriendRelationResponse : Registered<ProcessFriendRelationResponse, ResultResponse> {
    std::uint8_t kind = 0;
    std::string text;

    void fields(FieldReader& in) override {
        in(kind, text);
        ResultResponse::fields(in);
    }
};

}  // namespace RZ
