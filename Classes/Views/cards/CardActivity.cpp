#include "Views/cards/CardActivity.h"

#include "Data/Tips.h"
#include "UserData/Teams.h"

std::string getCardActivity(const RZCardUserData* card, int ownTeam) {
    constexpr int kAdventuring = 502013;
    for (int number = 1; number <= 3; ++number) {
        const RZQueueUserData* team = RZ::teams().getQueue(number);
        if (number == ownTeam || !team || !team->containOf(card)) continue;
        return RZ::teams().isAway(number) ? getLanguageText(kAdventuring + number - 1) : "";
    }
    return "";
}
