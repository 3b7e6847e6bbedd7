#pragma once

#include "Protocol/ServantUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The new state of a place for a servant.
struct ServantUpdatePositionResponse : Registered<ServantUpdatePositionResponse, RZServerResponse> {
    std::string extraText;  // unused
    ServantUnit servantUnit;

    void fields(FieldReader& in) override { in(extraText, servantUnit); }
};

}  // namespace RZ
