#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the changes of the training could be kept or dropped.
struct CardExtrSaveResponse : Registered<CardExtrSaveResponse, ResultResponse> {
    std::string extraText;  // unused

    void successFields(FieldReader& in) override { in(extraText); }
};

}  // namespace RZ
