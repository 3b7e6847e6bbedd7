#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the player has got a card or item from the warehouse or from a letter.
struct TakeOutWarhouseResultResponse : Registered<TakeOutWarhouseResultResponse, ResultResponse> {
    std::string guid;

    void successFields(FieldReader& in) override { in(guid); }
};

}  // namespace RZ
