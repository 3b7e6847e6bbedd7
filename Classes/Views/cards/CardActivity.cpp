#include "Views/cards/CardActivity.h"

#include "Data/Tips.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"

std::string getCardActivity(const RZCardUserData* card, int ownTeam) {
    constexpr int kAdventuring = 502013;
    const RZRoleUserData& role = RZ::player();
    const bool isAway[] = {role.getIsAtWar(), role.PVPLootingTime > 0, role.PVPPatrolingTime > 0};
    for (int number = 1; number <= 3; ++number) {
        const RZQueueUserData* team = RZ::teams().getQueue(number);
        if (number == ownTeam || !team || !team->containOf(card)) continue;
        return isAway[number - 1] ? getLanguageText(kAdventuring + number - 1) : "";
    }
    return "";
}
