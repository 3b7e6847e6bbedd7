/*
 * Looks for the card in teams 1 to 3; the first team besides `ownTeam` that contains it decides
 * the answer.
 */
#include "Views/cards/CardActivity.h"

#include "Data/Tips.h"
#include "UserData/Teams.h"

int getTeamAway(const RZCardUserData* card, int ownTeam) {
    for (int number = 1; number <= 3; ++number) {
        const RZQueueUserData* team = RZ::teams().getQueue(number);
        if (number == ownTeam || !team || !team->containOf(card)) continue;
        return RZ::teams().isAway(number) ? number : 0;
    }
    return 0;
}

std::string getCardActivity(const RZCardUserData* card, int ownTeam) {
    constexpr int kAdventuring = 502013;
    const int team = getTeamAway(card, ownTeam);
    // The texts follow each other by team: team 3 gives 502013 + 2 = 502015.
    return team > 0 ? getLanguageText(kAdventuring + team - 1) : "";
}
