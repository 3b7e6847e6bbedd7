/*
 * Reads the same type of card list as LoadGameRoleDataResponse, but without the role's data around
 * it.
 */
#pragma once

#include "Protocol/CardUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player's cards.
struct LoadGameCardDataResponse : Registered<LoadGameCardDataResponse, RZServerResponse> {
    List16<CardUnit> cardUnits;

    void fields(FieldReader& in) override { in(cardUnits); }
};

}  // namespace RZ
