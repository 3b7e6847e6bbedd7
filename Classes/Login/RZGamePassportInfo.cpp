#include "Login/RZGamePassportInfo.h"

#include <utility>

namespace RZ {

namespace {
std::optional<RZGamePassportInfo> current;
}

// `psw` gets the same value as `fid`: the game server takes it as the proof of the login.
RZGamePassportInfo::RZGamePassportInfo(const RZGameLoginData& data, const RZGameLoginRequest& request,
                                       std::string server)
    : serverIP(data.serverIP),
      serverPort(data.serverPort),
      fid(data.fId),
      serverSid(data.serverSid),
      psw(data.fId),
      time(data.time),
      nickName(request.nickName),
      serverName(std::move(server)) {}

RZGamePassportInfo* getGamePassportInfo() {
    return current ? &*current : nullptr;
}

void setGamePassportInfo(std::optional<RZGamePassportInfo> passport) {
    current = std::move(passport);
}

}  // namespace RZ
