#pragma once

#include "UserData/RZInviteAwardUserData.h"
#include "UserData/RZLevelAwardsUserData.h"
#include "UserData/RZLoginAwardUserData.h"
#include "UserData/RZWareUserData.h"
#include "Utils/SecondsLeft.h"

#include <string>

namespace RZ {

/// What the player gets for playing, and how near he is to it. The hub owns it.
struct Awards {
    Records<RZLoginAwardUserData> loginAwardDatas;
    int loginedDays = 0;
    bool isLoginAwardReady() const;

    Records<RZLevelAwardsUserData> levelAwardDatas;
    bool isLevelAwardReady() const;

    int onlineAwardType = 0;  // the row of the next one
    SecondsLeft onlineAwaredCountDownTime;
    bool isOnlineAwaredHaveNext = false;
    /// Whether there is one; the server names a row that doesn't exist when all have been taken.
    bool isOnlineAwardLeft() const;

    // Cards to turn, for days of logins in a row.
    bool isShowContinueLoginAward = false;
    int continueLoginAwardDay = 0;
    int canTurnCardNumber = 0;
    Records<RZWareUserData> continueLoginAwardItems;

    Records<RZInviteAwardUserData> inviteAwardDatas;
    std::string inviteNumber;  // the code with which the player invites
    int inviteTimes = 0;
    bool isShowInviteBox = false;  // a friend's code can still be entered
};

Awards& awards();

}  // namespace RZ
