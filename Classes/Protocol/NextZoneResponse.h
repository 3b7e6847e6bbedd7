#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// The screen that opens when the adventure map ends.
struct NextZoneResponse : Registered<NextZoneResponse, RZServerResponse> {
    // 1: the preparation of another map; 2: the area screen; otherwise the main hub, or the area screen while the
    // player hasn't unlocked the hub
    std::uint8_t type = 0;
    std::int32_t zoneMapId = 0;     // only with type 1: the map to prepare
    std::uint8_t trailingByte = 0;  // only with type 1; unused
    std::string firstText;          // only with type 2; unused
    std::string secondText;         // only with type 2; unused

    void fields(FieldReader& in) override {
        in(type);
        if (type == 1) in(zoneMapId, trailingByte);
        if (type == 2) in(firstText, secondText);
    }
};

}  // namespace RZ
