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
    explicit RZGameLoginManager(const engine::Value& config);

    /// Logs the platform's account in.
    void login(const RZGameLoginRequest& request, Completed<RZGameLoginData> completed, Failed failed);
    /// Replaces `serviceLists`, the best servers first, `version` and `qqNumber`.
    void getServiceList(const RZGameLoginRequest& request, std::function<void()> completed, Failed failed);
    /// Tells the service which server the player chose, for the pass to it. `forgotten` runs when the service refuses
    /// because it doesn't know the login any more.
    void postLoginedServer(const std::string& sid, Completed<RZGameLoginData> completed, Failed failed,
                           Failed forgotten = {});
    /// Logs in with an account of the game's own.
    void userlogin(const std::string& userId, const std::string& password, Completed<RZUserLoginData> completed,
                   Failed failed);
    void registerAccountNumber(const std::string& userId, const std::string& password,
                               Completed<RZRegisterData> completed, Failed failed);
    /// Hands over the receipt of a purchase. It is delivered once the service itself has answered, whatever it says;
    /// an error or the page of somebody in between is no answer.
    void getBuyItemCall(const std::string& orderID, const std::string& receipt,
                        std::function<void(bool isDelivered)> completed);

    /// The service's version without its last number, as "v1.2"; empty when it has only one.
    std::string getShortVersion() const;

    std::vector<RZServiceListData> serviceLists;
    /// The account's entry: its nickname, and the servers it has played on, joined by "_".
    RZServiceListData loginedServer;
    std::string uid;  ///< a credential
    std::string qqNumber;
    std::string version = "0.0.0";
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
};

}  // namespace RZ
