#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// How many boxes of one kind the player has collected on the adventure map.
struct UpdateClearBoxDataResponse : Registered<UpdateClearBoxDataResponse, RZServerResponse> {
    std::int32_t boxID = 0;  // row of the item table
    std::int16_t count = 0;

    void fields(FieldReader& in) override { in(boxID, count); }
};

}  // namespace RZ
