#pragma once

#include "Utils/UIDevice.h"

#include <cstdint>
#include <string>

namespace RZ {

/// The phone's id, made from the MAC address of the first network interface that is connected. Empty without a network.
inline std::string deviceIdentifier() {
    std::string identifier;
    UIDevice::uniqueGlobalDeviceIdentifier(identifier);
    return identifier;
}

/// The data that the game sends to the account service when a player logs in. `fid` and `psw` are credentials.
struct RZGameLoginRequest {
    int type = 0;
    std::string fid;
    std::string nickName;
    std::string psw;
    std::string openUUID = deviceIdentifier();
    std::string userId;
    std::string userName;
    std::string gameId;
    std::string pushToken;
    int userType = 0;
    std::string version;

    /// The JSON to post. A `userType` above 0 is sent as `type * 100 + userType`.
    std::string jsonString() const;
};

/// The account service's answer: the game server's address, and `fId`, the credential to log in there.
struct RZGameLoginData {
    std::string serverIP;
    int serverPort = 0;
    std::int64_t time = 0;
    std::string fId;
    std::string serverSid;
};

/// A game server of the server list. `RZGameLoginManager::loginedServer` uses this struct for the account instead:
/// there, `serviceName` is the account's nickname, and `sid` the ids of the servers that it has played on, joined by
/// "_".
struct RZServiceListData {
    std::string serviceName;
    std::string sid;
    int isEnable = 0;  ///< 0: closed; otherwise open, with the status picture serverstatus_N.png, where N is this value

    /// Open servers first.
    static bool sortEnable(const RZServiceListData& a, const RZServiceListData& b) { return a.isEnable > b.isEnable; }
};

/// The answer of the game's own account login.
struct RZUserLoginData {
    int result = 0;  ///< 1: logged in
    std::string nickName;
    std::string userId;
    std::string sessionId;  ///< a credential
};

/// The answer to the registration of an account.
struct RZRegisterData {
    int code = 0;      ///< 1: registered
    std::string desc;  ///< the id of the tip text that says why the registration was refused
};

/// Asks the account service how the player of a phone has logged in.
struct RZGetGameSocialLoginTypeRequest {
    std::string openUUID = deviceIdentifier();

    std::string jsonString() const;
};

/// How the player of a phone has logged in.
struct RZGetGameSocialLoginTypeResponse {
    int type = 0;
    std::string nickName;
    std::string dataVersion;  ///< the game's version that the servers need
};

}  // namespace RZ
