/*
 * Builds the activity's picture path and clock texts from its table row.
 */
#include "UserData/RZActivityUserData.h"

#include "Utils/Resources.h"
#include "Utils/Text.h"

namespace {

std::string clockText(int time) {
    // The hundreds are hours, the rest minutes: 930 splits into 9 and 30, giving "09:30".
    return formatString("%02d:%02d", time / 100, time % 100);
}

}  // namespace

std::string RZActivityUserData::getIconName() const {
    return getResourcePath("promotion/" + getCfgdata()->getIconName());
}

std::string RZActivityUserData::getBeginTime() const {
    return clockText(getCfgdata()->getStarTime());
}

std::string RZActivityUserData::getEndTime() const {
    return clockText(getCfgdata()->getEndTime());
}
