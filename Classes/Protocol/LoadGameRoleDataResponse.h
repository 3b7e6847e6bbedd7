#pragma once

#include "Protocol/CardUnit.h"
#include "Protocol/PropertyUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// The player's role, its cards, and the screen to open. The game asks for it after the login, and whenever it may have
/// missed an answer.
struct LoadGameRoleDataResponse : Registered<LoadGameRoleDataResponse, RZServerResponse> {
    std::string guid;
    std::string name;
    List16<PropertyUnit> propUnits;
    List16<CardUnit> cardUnits;  // every card the player owns
    // the screen to open: 1: the adventure map, 2: the area screen, otherwise the main hub
    std::uint8_t mainSceneType = 0;
    bool isAtWar = false;            // whether the role is on an adventure map
    std::int32_t mapInfoID = 0;      // only with isAtWar: row of that map
    std::int32_t lootingTime = 0;    // seconds until the looting ends
    std::int32_t patrolingTime = 0;  // seconds until the patrol ends

    void fields(FieldReader& in) override {
        in(guid, name, propUnits, cardUnits, mainSceneType, isAtWar);
        if (isAtWar) in(mapInfoID);
        in(lootingTime, patrolingTime);
    }
};

}  // namespace RZ
