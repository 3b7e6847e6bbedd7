#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether a thing could be taken out of the warehouse or of a letter.
struct TakeOutWarhouseResultResponse : Registered<TakeOutWarhouseResultResponse, ResultResponse> {
    std::string guid;

    void successFields(FieldReader& in) override { in(guid); }
};

}  // namespace RZ
