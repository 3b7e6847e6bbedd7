#pragma once

#include "Protocol/ExCardTermData.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The conditions on which players exchange cards.
struct LoadExCardTermsResponse : Registered<LoadExCardTermsResponse, RZServerResponse> {
    List8<ExCardTermData> terms;

    void fields(FieldReader& in) override { in(terms); }
};

}  // namespace RZ
