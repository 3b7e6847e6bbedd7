#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The formations that the player owns.
struct LoadAllFormationSetResponse : Registered<LoadAllFormationSetResponse, RZServerResponse> {
    List16<std::int32_t> formationIDs;

    void fields(FieldReader& in) override { in(formationIDs); }
};

}  // namespace RZ
