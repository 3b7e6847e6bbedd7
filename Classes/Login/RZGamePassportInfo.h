#pragma once

#include "Login/LoginRecords.h"

#include <cstdint>
#include <optional>
#include <string>

namespace RZ {

/// The passport: the logged-in account and its server. `fid` and `psw` are credentials: they are sent to the game
/// server, and `fid` to the host, but neither is written to the log or the settings.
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
    bool isTakenOver = false;  // whether somebody has logged in to the same account elsewhere
};

/// The current passport; null while nobody is logged in. Valid until the next `setGamePassportInfo`.
RZGamePassportInfo* getGamePassportInfo();
/// Replaces the passport; `std::nullopt` logs the player out.
void setGamePassportInfo(std::optional<RZGamePassportInfo> passport);

}  // namespace RZ
