#pragma once

#include "Protocol/ExCardTermData.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// On which conditions cards are exchanged.
struct LoadExCardTermsResponse : Registered<LoadExCardTermsResponse, RZServerResponse> {
    List8<ExCardTermData> terms;

    void fields(FieldReader& in) override { in(terms); }
};

}  // namespace RZ
