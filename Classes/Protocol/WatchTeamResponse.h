#pragma once

#include "Protocol/CardData.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// Another player's team.
struct WatchTeamResponse : Registered<WatchTeamResponse, RZServerResponse> {
    List8<CardData> cardDatass;

    void fields(FieldReader& in) override { in(cardDatass); }
};

}  // namespace RZ
