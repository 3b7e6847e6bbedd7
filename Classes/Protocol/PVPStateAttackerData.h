#pragma once

#include "Socket/MessageFields.h"

namespace RZ {

/// An attacker in a list that no screen shows.
struct PVPStateAttackerData {
    std::string firstText;
    std::string secondText;
    std::string thirdText;
    std::int32_t firstValue = 0;
    bool firstFlag = false;
    bool secondFlag = false;  // only when firstFlag is set
    bool thirdFlag = false;
    bool fourthFlag = false;
    List8<std::int32_t> values;

    void fields(FieldReader& in) {
        in(firstText, secondText, thirdText, firstValue, firstFlag);
        if (firstFlag) in(secondFlag);
        in(thirdFlag, fourthFlag, values);
    }
};

}  // namespace RZ
