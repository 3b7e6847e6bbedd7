#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the item was used.
struct UseItemResponse : Registered<UseItemResponse, ResultResponse> {
    std::string itemID;  // id of the item, sent in both cases

    void fields(FieldReader& in) override {
        in(itemID);
        ResultResponse::fields(in);
    }
};

}  // namespace RZ
