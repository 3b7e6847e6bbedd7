#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the item was used.
struct UseItemResponse : Registered<UseItemResponse, ResultResponse> {
    std::string itemID;  // its guid, known in either case

    void fields(FieldReader& in) override {
        in(itemID);
        ResultResponse::fields(in);
    }
};

}  // namespace RZ
