#pragma once

#include "Protocol/CardData.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The cards in another player's team.
struct WatchTeamResponse : Registered<WatchTeamResponse, RZServerResponse> {
    List8<CardData> cardDatass;

    void fields(FieldReader& in) override { in(cardDatass); }
};

}  // namespace RZ
