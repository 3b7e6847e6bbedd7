#pragma once

#include "Protocol/CardUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A card that is offered for exchange.
struct LoadExCardDetailDataResponse : Registered<LoadExCardDetailDataResponse, RZServerResponse> {
    CardUnit cardUnit;

    void fields(FieldReader& in) override { in(cardUnit); }
};

}  // namespace RZ
