#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Follows the FightScriptResponse of a won battle. The player can capture the enemies in `cardUIDs`. Those in
/// `dropCardUIDs` can't be captured; a popup shows how they leave.
struct CapturableCardsResponse : Registered<CapturableCardsResponse, RZServerResponse> {
    List8<std::string> cardUIDs;
    List8<std::string> dropCardUIDs;

    void fields(FieldReader& in) override { in(cardUIDs, dropCardUIDs); }
};

}  // namespace RZ
