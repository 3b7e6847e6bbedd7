#pragma once

#include "Protocol/PVPRankingListElement.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A ranking that no screen shows.
struct LoadPVPRankingListResponse : Registered<LoadPVPRankingListResponse, RZServerResponse> {
    std::uint8_t firstValue = 0;
    bool firstFlag = false;
    List8<PVPRankingListElement> elements;

    void fields(FieldReader& in) override { in(firstValue, firstFlag, elements); }
};

}  // namespace RZ
