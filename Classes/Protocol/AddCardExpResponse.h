#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// A card's new experience.
struct AddCardExpResponse : Registered<AddCardExpResponse, RZServerResponse> {
    std::string cardUID;
    std::int32_t exp = 0;

    void fields(FieldReader& in) override { in(cardUID, exp); }
};

}  // namespace RZ
