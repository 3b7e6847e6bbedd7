#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the thing was taken out.
struct TakeOutWarhouseResultResponse : Registered<TakeOutWarhouseResultResponse, ResultResponse> {
    std::string guid;

    void successFields(FieldReader& in) override { in(guid); }
};

}  // namespace RZ
