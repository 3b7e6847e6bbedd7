#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// A short text for all players, which scrolls across the main hub and the adventure map.
struct BulletinResponse : Registered<BulletinResponse, RZServerResponse> {
    std::int16_t color = 0;            // urgency, which also sets the text's colour; 2: shown at once, over any screen
    bool isTip = false;                // the text comes from the tip table
    std::int32_t tipID = 0;            // only for a tip: row of the tip table
    std::string content;               // only when it isn't a tip: the text
    List16<std::string> replaceChars;  // texts for the placeholders

    void fields(FieldReader& in) override {
        in(color, isTip);
        if (isTip) {
            in(tipID);
        } else {
            in(content);
        }
        in(replaceChars);
    }
};

}  // namespace RZ
