#pragma once

#include "Login/LoginRecords.h"
#include "Login/ServerChoice.h"
#include "engine/files/Value.h"

#include <json/value.h>

#include <functional>
#include <string>
#include <vector>

namespace engine {
struct HttpResponse;
}

namespace RZ {

/// The client of the account service, which is reached over HTTP. Each function posts one request and later runs one of
/// its callbacks on the main thread. A screen must wrap its callbacks in `whileAlive`, since it may have closed by
/// then. A new request replaces an unanswered one, whose callbacks never run; only receipts are always answered. The
/// fields store what the answers say about the account and the servers. Main thread only.
class RZGameLoginManager {
public:
    using Failed = std::function<void()>;
    template <class Answer>
    using OnCompleted = std::function<void(const Answer&)>;

    static RZGameLoginManager& getInstance();

    /// Reads the settings "appId", "channel" and "webServer", the base address of the service's pages.
    explicit RZGameLoginManager(const engine::Value& config) { configure(config); }
    /// Reads the settings again after an update, which may have changed the service's address.
    void configure(const engine::Value& config);

    /// Logs in with the platform's account.
    void login(const RZGameLoginRequest& request, OnCompleted<RZGameLoginData> onCompleted, Failed onFailed);
    /// Asks for the server list. The answer replaces `serviceLists` (open servers first), `version` and `qqNumber`.
    void getServiceList(const RZGameLoginRequest& request, std::function<void()> onCompleted, Failed onFailed);
    /// Tells the service which server the player has chosen. The answer contains that server's address and the
    /// credential for it.
    void postLoginedServer(const std::string& sid, OnCompleted<RZGameLoginData> onCompleted, Failed onFailed);
    /// Logs in with an account that the player has registered in the game, not with the platform's account.
    void userlogin(const std::string& userId, const std::string& password, OnCompleted<RZUserLoginData> onCompleted,
                   Failed onFailed);
    void registerAccountNumber(const std::string& userId, const std::string& password,
                               OnCompleted<RZRegisterData> onCompleted, Failed onFailed);
    /// Asks how the player of this phone has logged in. No screen uses it yet: the platform logs him in.
    void getSocialLoginType(OnCompleted<RZGetGameSocialLoginTypeResponse> onCompleted, Failed onFailed);
    /// The number and the user type, such as " (25.3)"; empty without a user type. No screen uses it yet.
    std::string getUserTypeStr(int number) const;
    /// Sends a payment to the service. Every answer completes it except errors and web pages: a web page comes from a
    /// public Wi-Fi that wants a login.
    void getBuyItemCall(const std::string& orderID, const std::string& receipt, std::function<void()> onCompleted,
                        Failed onFailed);

    std::vector<RZServiceListData> serviceLists;
    /// The account's data from the login answer. Here `serviceName` is its nickname, and `sid` the ids of all servers
    /// that it has played on, joined by "_".
    RZServiceListData loginedServer;
    ServerChoice serverChoice;
    std::string uid;  ///< proves to the service that the player is logged in, so it must stay secret
    std::string qqNumber;
    std::string version;  ///< the game's version that the servers need; empty if the service hasn't told it yet
    int appId = 0;
    /// The id of the publisher's own app store. If the player has the game from there, the start screen hides the
    /// support contact, since the store helps its customers.
    std::string channel;
    int userType = 0;

private:
    using Answered = std::function<void(const Json::Value& answer)>;
    void send(const std::string& page, const std::string& body,
              std::function<void(const engine::HttpResponse&)> onAnswer, bool isReceipt = false);
    void post(const std::string& page, const std::string& body, Answered onCompleted, Failed onFailed);

    std::string webServerURL_;
    int requestCount_ = 0;  ///< how many requests were sent, without the receipts
};

}  // namespace RZ
