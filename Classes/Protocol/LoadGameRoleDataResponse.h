#pragma once

#include "Protocol/CardUnit.h"
#include "Protocol/PropertyUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The role, its cards, and the screen where it goes on. The game asks for it after the login, and whenever an answer
/// may have been lost.
struct LoadGameRoleDataResponse : Registered<LoadGameRoleDataResponse, RZServerResponse> {
    std::string guid;
    std::string name;
    List16<PropertyUnit> propUnits;
    List16<CardUnit> cardUnits;      // every card the player owns
    std::uint8_t mainSceneType = 0;  // what opens first: 1 the adventure map, 2 the area screen, else the main hub
    bool isAtWar = false;            // inside an adventure map
    std::int32_t mapInfoID = 0;      // only with isAtWar: that map
    std::int32_t lootingTime = 0;    // seconds left
    std::int32_t patrolingTime = 0;  // seconds left

    void fields(FieldReader& in) override {
        in(guid, name, propUnits, cardUnits, mainSceneType, isAtWar);
        if (isAtWar) in(mapInfoID);
        in(lootingTime, patrolingTime);
    }
};

}  // namespace RZ
