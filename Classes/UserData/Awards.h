#pragma once

#include "UserData/RZInviteAwardUserData.h"
#include "UserData/RZLevelAwardsUserData.h"
#include "UserData/RZLoginAwardUserData.h"
#include "UserData/RZWareUserData.h"
#include "Utils/SecondsLeft.h"

#include <string>

namespace RZ {

/// The awards for logging in, staying online, levels and invitations. Owned by RZUserData.
struct Awards {
    Records<RZLoginAwardUserData> loginAwardDatas;
    bool isLoginAwardReady() const;

    Records<RZLevelAwardsUserData> levelAwardDatas;
    bool isLevelAwardReady() const;

    int onlineAwardType = -1;  // id of the table row with the next award for staying online; -1: not known yet
    SecondsLeft onlineAwaredCountDownTime;
    /// Whether there is another award for staying online. After the last one, the server sends an id that the table
    /// doesn't contain.
    bool isOnlineAwardLeft() const;

    // The award for logging in on consecutive days: face-down cards that the player can turn over.
    bool isShowContinueLoginAward = false;
    int continueLoginAwardDay = 0;
    int canTurnCardNumber = 0;
    Records<RZWareUserData> continueLoginAwardItems;

    Records<RZInviteAwardUserData> inviteAwardDatas;
    std::string inviteNumber;  // the code that the player gives to friends
    int inviteTimes = 0;
    bool isShowInviteBox = false;  // the player can still enter a friend's code
};

Awards& awards();

}  // namespace RZ
