#pragma once

#include "Protocol/FightUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The new values of a card on the adventure map.
struct UpdateFightUnitPropsResponse : Registered<UpdateFightUnitPropsResponse, RZServerResponse> {
    FightUnit fightUnit;

    void fields(FieldReader& in) override { in(fightUnit); }
};

}  // namespace RZ
