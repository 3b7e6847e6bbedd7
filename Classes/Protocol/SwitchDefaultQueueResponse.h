#pragma once

#include "Protocol/ResultResponse.h"

namespace RZ {

/// Whether the team has become the default one.
struct SwitchDefaultQueueResponse : Registered<SwitchDefaultQueueResponse, ResultResponse> {
    std::string extraText;  // unused

    void successFields(FieldReader& in) override { in(extraText); }
};

}  // namespace RZ
