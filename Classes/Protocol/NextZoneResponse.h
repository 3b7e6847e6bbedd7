#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// Where the player goes when the adventure map ends.
struct NextZoneResponse : Registered<NextZoneResponse, RZServerResponse> {
    std::uint8_t type = 0;       // 1 the preparation of another map, 2 the area screen, else the main hub if it is open
    std::int32_t zoneMapId = 0;  // only type 1: the map to prepare
    std::uint8_t trailingByte = 0;  // only type 1, unused
    std::string firstText;          // only type 2, unused
    std::string secondText;         // only type 2, unused

    void fields(FieldReader& in) override {
        in(type);
        if (type == 1) in(zoneMapId, trailingByte);
        if (type == 2) in(firstText, secondText);
    }
};

}  // namespace RZ
