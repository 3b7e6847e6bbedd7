#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the server has done what the CardExtrSaveRequest asked for: accepted or discarded the changes of the
/// training.
struct CardExtrSaveResponse : Registered<CardExtrSaveResponse, ResultResponse> {
    std::string extraText;  // unused

    void successFields(FieldReader& in) override { in(extraText); }
};

}  // namespace RZ
