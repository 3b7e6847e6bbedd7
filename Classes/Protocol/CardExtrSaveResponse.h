#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the training was settled.
struct CardExtrSaveResponse : Registered<CardExtrSaveResponse, ResultResponse> {
    std::string extraText;  // unused

    void successFields(FieldReader& in) override { in(extraText); }
};

}  // namespace RZ
