#pragma once

#include "Login/LoginRecords.h"

#include <cstdint>
#include <optional>
#include <string>

namespace RZ {

/// The passport: who is logged in, on which server. `fid` and `psw` are credentials: they go to the game
/// server, and `fid` to the host that it came from, but neither into the log nor into the settings.
struct RZGamePassportInfo {
    RZGamePassportInfo(const RZGameLoginData& data, const RZGameLoginRequest& request, std::string serverName);

    std::string serverIP;
    int serverPort;
    std::string fid;
    std::string serverSid;
    std::string psw;
    std::int64_t time;
    std::string nickName;
    std::string serverName;
    bool isTakenOver = false;  // the account has logged in elsewhere since
};

/// The one passport there is; null while nobody is logged in. Valid until the next `setGamePassportInfo`.
RZGamePassportInfo* getGamePassportInfo();
/// Replaces it; nothing logs the player out.
void setGamePassportInfo(std::optional<RZGamePassportInfo> passport);

}  // namespace RZ
