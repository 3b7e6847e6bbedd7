#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// A row of a ranking that no screen shows.
struct PVPRankingListElement {
    std::int32_t firstValue = 0;
    std::int32_t secondValue = 0;
    std::int32_t thirdValue = 0;
    std::string firstText;
    std::int32_t fourthValue = 0;

    void fields(FieldReader& in) { in(firstValue, secondValue, thirdValue, firstText, fourthValue); }
};

}  // namespace RZ
