#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the server has accepted or discarded the changes of the training, as requested.
struct CardExtrSaveResponse : Registered<CardExtrSaveResponse, ResultResponse> {
    std::string extraText;  // unused

    void successFields(FieldReader& in) override { in(extraText); }
};

}  // namespace RZ
