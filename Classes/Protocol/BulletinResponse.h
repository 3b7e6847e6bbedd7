#pragma once

#include "Socket/RZServerResponse.h"

namespace RZ {

/// News for every player, which scroll over the main hub.
struct BulletinResponse : Registered<BulletinResponse, RZServerResponse> {
    std::int16_t color = 0;            // urgency; 2 is shown at once, over any screen
    bool isTip = false;                // the text comes from the tip table
    std::int32_t tipID = 0;            // only for a tip: row of the tip table
    std::string content;               // only when it isn't a tip: the text
    List16<std::string> replaceChars;  // fill the text's placeholders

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
