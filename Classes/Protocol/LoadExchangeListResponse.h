#pragma once

#include "Protocol/ExchangeData.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The exchanges that players offer.
struct LoadExchangeListResponse : Registered<LoadExchangeListResponse, RZServerResponse> {
    List8<ExchangeData> exchanges;

    void fields(FieldReader& in) override { in(exchanges); }
};

}  // namespace RZ
