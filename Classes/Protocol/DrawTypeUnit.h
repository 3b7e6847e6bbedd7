#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A pool from which the player draws new cards.
struct DrawTypeUnit : RZUnitResponse {
    std::int32_t type = 0;      // row of the table of pools
    std::int32_t costItem = 0;  // the item that the player pays with: row of the item table
    std::int32_t costNum = 0;   // how many of these items one card costs
    std::string extractTitle;
    std::string extractDesc;
    std::string extractPriceText;
    bool isNoUnitPrice = false;      // whether the popup also has a button that draws several cards at once
    std::int16_t continuousNum = 0;  // how many cards such a draw gives; 0: one for each `costItem` he has, up to 10
    std::string cardShow;            // the cards that the popup shows: rows of the card table, separated by commas
    std::uint8_t freeDraw = 0;       // unused
    bool isLimit = false;
    std::int16_t limitedDraw = 0;  // only with isLimit

    void fields(FieldReader& in) {
        in(type, costItem, costNum, extractTitle, extractDesc, extractPriceText, isNoUnitPrice, continuousNum, cardShow,
           freeDraw, isLimit);
        if (isLimit) in(limitedDraw);
    }
};

}  // namespace RZ
