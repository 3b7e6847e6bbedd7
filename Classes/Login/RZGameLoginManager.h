#pragma once

#include "Login/LoginRecords.h"
#include "engine/files/Value.h"

#include <json/value.h>

#include <functional>
#include <string>
#include <vector>

namespace engine {
struct HttpResponse;
}

namespace RZ {

/// The client of the account service, which is reached over HTTP. Each operation posts one request and later runs one
/// of its callbacks on the main thread; callbacks of a screen need `whileAlive`. The fields keep what the answers say
/// about the account and the servers. Main thread only.
class RZGameLoginManager {
public:
    using Failed = std::function<void()>;
    template <class Answer>
    using OnCompleted = std::function<void(const Answer&)>;

    static RZGameLoginManager& getInstance();

    /// Reads "appId", "channel" and "webServer", the address that the pages' names are appended to.
    explicit RZGameLoginManager(const engine::Value& config) { configure(config); }
    /// Reads the settings again after an update, which may have changed the service's address.
    void configure(const engine::Value& config);

    /// Logs in with the platform's account. If `login` is called again before the answer, the callbacks of the earlier
    /// call never run.
    void login(const RZGameLoginRequest& request, OnCompleted<RZGameLoginData> onCompleted, Failed onFailed);
    /// Asks for the server list. The answer replaces `serviceLists` (open servers first), `version` and `qqNumber`.
    void getServiceList(const RZGameLoginRequest& request, std::function<void()> onCompleted, Failed onFailed);
    /// Tells the service which server the player chose; it answers with that server's address and the credential for
    /// it. `onRefused` runs when the service answers anything else: it may have forgotten the login.
    void postLoginedServer(const std::string& sid, OnCompleted<RZGameLoginData> onCompleted, Failed onFailed,
                           Failed onRefused = {});
    /// Logs in with an account of the game's own.
    void userlogin(const std::string& userId, const std::string& password, OnCompleted<RZUserLoginData> onCompleted,
                   Failed onFailed);
    void registerAccountNumber(const std::string& userId, const std::string& password,
                               OnCompleted<RZRegisterData> onCompleted, Failed onFailed);
    /// Sends the receipt of a purchase. It counts as delivered with any answer that is neither an error nor a web page,
    /// such as a public Wi-Fi's login page.
    void getBuyItemCall(const std::string& orderID, const std::string& receipt,
                        std::function<void(bool isDelivered)> onCompleted);

    std::vector<RZServiceListData> serviceLists;
    /// The account's data from the login answer. Here `serviceName` is its nickname, and `sid` the ids of all servers
    /// that it has played on, joined by "_".
    RZServiceListData loginedServer;
    std::string uid;  ///< a credential
    std::string qqNumber;
    std::string version;  ///< the game's version that the servers need; empty until the service has named one
    int appId = 0;
    /// The id of this game's own store. Its players get help from the store, so the start screen doesn't show them the
    /// support contact.
    std::string channel;
    int userType = 0;

private:
    using Answered = std::function<void(const Json::Value& answer)>;
    void send(const std::string& page, const std::string& body,
              std::function<void(const engine::HttpResponse&)> onAnswer);
    void post(const std::string& page, const std::string& body, Answered onCompleted, Failed onFailed,
              Failed onRefused = {});

    std::string webServerURL_;
    int loginCount_ = 0;  ///< how often `login` was called; only the answer to the newest call is used
};

}  // namespace RZ
