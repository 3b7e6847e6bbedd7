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

/// The client of the account service on the web. Each operation posts one request and later runs one of its
/// two call-backs on the main thread; a call-back that works on a screen holds a reference to it. What the
/// answers say about the account and the servers stays here for the screens to come. Main thread only.
class RZGameLoginManager {
public:
    using Failed = std::function<void()>;
    template <class Answer>
    using Completed = std::function<void(const Answer&)>;

    static RZGameLoginManager& getInstance();

    /// Reads "webServer", the address to which the pages' names are appended, "appId" and "channel".
    explicit RZGameLoginManager(const engine::Value& config) { configure(config); }
    /// An update may have moved the service.
    void configure(const engine::Value& config);

    /// Logs the platform's account in. Only the newest login counts: nobody hears of the others, whose player has gone.
    void login(const RZGameLoginRequest& request, Completed<RZGameLoginData> completed, Failed failed);
    /// Replaces `serviceLists`, the best servers first, `version` and `qqNumber`.
    void getServiceList(const RZGameLoginRequest& request, std::function<void()> completed, Failed failed);
    /// Tells the service which server the player chose, for the pass to it. `refused` runs when the service answers
    /// anything else: it may not know the login any more.
    void postLoginedServer(const std::string& sid, Completed<RZGameLoginData> completed, Failed failed,
                           Failed refused = {});
    /// Logs in with an account of the game's own.
    void userlogin(const std::string& userId, const std::string& password, Completed<RZUserLoginData> completed,
                   Failed failed);
    void registerAccountNumber(const std::string& userId, const std::string& password,
                               Completed<RZRegisterData> completed, Failed failed);
    /// Hands over the receipt of a purchase. It is delivered with any answer but an error, whatever that says, unless
    /// a web page has come in the service's place.
    void getBuyItemCall(const std::string& orderID, const std::string& receipt,
                        std::function<void(bool isDelivered)> completed);

    std::vector<RZServiceListData> serviceLists;
    /// The account's entry: its nickname, and the servers it has played on, joined by "_".
    RZServiceListData loginedServer;
    std::string uid;  ///< a credential
    std::string qqNumber;
    std::string version;  ///< empty until the service has told one
    int appId = 0;
    /// The store whose players aren't told whom else to ask for help.
    std::string channel;
    int userType = 0;

private:
    using Answered = std::function<void(const Json::Value& answer)>;
    void send(const std::string& page, const std::string& body,
              std::function<void(const engine::HttpResponse&)> answered);
    void post(const std::string& page, const std::string& body, Answered completed, Failed failed, Failed refused = {});

    std::string webServerURL_;
    int logins_ = 0;  ///< so far
};

}  // namespace RZ
