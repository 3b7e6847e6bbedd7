#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the server has done what the ProcessFriendRelationRequest asked for: started or ended a friendship.
struct ProcessFriendRelationResponse : Registered<ProcessFriendRelationResponse, ResultResponse> {
    std::uint8_t kind = 0;
    std::string text;

    void fields(FieldReader& in) override {
        in(kind, text);
        ResultResponse::fields(in);
    }
};

}  // namespace RZ
