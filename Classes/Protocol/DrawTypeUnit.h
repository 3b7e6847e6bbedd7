#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A pool from which new cards are drawn.
struct DrawTypeUnit : RZUnitResponse {
    std::int32_t type = 0;      // row of the pool's table
    std::int32_t costItem = 0;  // row of the item table
    std::int32_t costNum = 0;   // how many of that item a draw of one card costs
    std::string extractTitle;
    std::string extractDesc;
    std::string extractPriceText;
    bool isNoUnitPrice = false;      // several cards can be drawn at once, too
    std::int16_t continuousNum = 0;  // cards in a draw of several
    std::string cardShow;            // the cards that the popup shows: rows of the card table, separated by commas
    std::uint8_t freeDraw = 0;       // unused
    bool isLimit = false;
    std::int16_t limitedDraw = 0;  // only when limited

    void fields(FieldReader& in) {
        in(type, costItem, costNum, extractTitle, extractDesc, extractPriceText, isNoUnitPrice, continuousNum, cardShow,
           freeDraw, isLimit);
        if (isLimit) in(limitedDraw);
    }
};

}  // namespace RZ
