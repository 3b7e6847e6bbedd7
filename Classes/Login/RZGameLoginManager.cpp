/*
 * Posts requests to the account service and turns its answers into records for the callers'
 * callbacks. Most requests take one path: a method builds a JSON body, `post` wraps the callbacks,
 * `send` hands the request to the HTTP client, and a reader fills a record from the answer.
 * `login` and `getBuyItemCall` go straight to `send`, because they judge the answer by rules of
 * their own. Requests share one counter, by which an outdated answer is recognized. `login` must
 * have been answered before `postLoginedServer`, which sends the `uid` from that answer.
 */
#include "Login/RZGameLoginManager.h"

#include "Socket/SocketConfig.h"
#include "Utils/Json.h"
#include "Utils/Text.h"
#include "Utils/WebAddress.h"
#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"

#include <algorithm>
#include <cctype>
#include <initializer_list>
#include <utility>

namespace RZ {

namespace {

// Numbers stay numbers in the text, since each member is converted to a `Json::Value` first. The
// list must not be empty: a `Json::Value` without members is null and would be written as `null`,
// not as `{}`.
std::string jsonObject(std::initializer_list<std::pair<const char*, Json::Value>> members) {
    Json::Value object;
    for (const auto& [key, value] : members) object[key] = value;
    return writeJson(object);
}

/// Returns the number as a port, or 0 if it isn't a valid port.
int portOf(std::int64_t number) {
    constexpr std::int64_t kLargest = 65535;
    // The range is checked before the number is narrowed to int. Otherwise 4294967376 (2^32 + 80)
    // would pass as port 80; here it gives 0, as 65536 and -1 do.
    return number > 0 && number <= kLargest ? static_cast<int>(number) : 0;
}

// Serves both "login.do" and "updatepassport.do". An invalid port doesn't make the request fail:
// the callback gets a record whose `serverPort` is 0.
RZGameLoginData readLoginData(const Json::Value& answer) {
    return {.serverIP = jsonText(answer, "serverIP"),
            .serverPort = portOf(jsonNumber(answer, "serverPort")),
            .time = jsonNumber(answer, "time"),
            .fId = jsonText(answer, "uid"),
            .serverSid = jsonText(answer, "sid")};
}

// The result isn't judged here. Any JSON object in a successful response counts as completed, so
// the callback must look at `result` itself, and likewise at `code` after a registration.
RZUserLoginData readUserLoginData(const Json::Value& answer) {
    return {.result = jsonInt(answer, "result"),
            .nickName = jsonText(answer, "nickName"),
            .userId = jsonText(answer, "userId"),
            .sessionId = jsonText(answer, "sessionId")};
}

RZRegisterData readRegisterData(const Json::Value& answer) {
    return {.code = jsonInt(answer, "code"), .desc = jsonText(answer, "desc")};
}

RZGetGameSocialLoginTypeResponse readSocialLoginType(const Json::Value& answer) {
    return {.type = jsonInt(answer, "type"),
            .nickName = jsonText(answer, "nickName"),
            .dataVersion = jsonText(answer, "dataVersion")};
}

/// Whether the body is a web page. A public Wi-Fi may send its login page in place of the service's answer.
bool isWebPage(const std::string& body) {
    // Only this many bytes are copied and searched, so a long answer costs little.
    constexpr std::size_t kOpening = 1000;
    // Skips white space and the bytes of a UTF-8 byte order mark, which may precede the first tag.
    const std::size_t begin = body.find_first_not_of("\xEF\xBB\xBF \t\r\n");
    // An empty or blank body isn't a web page; the check for `npos` must come first, as it is no
    // valid index.
    if (begin == body.npos || body[begin] != '<') return false;
    std::string opening = body.substr(begin, kOpening);
    // The parameter is an unsigned char because `std::tolower` is undefined for negative values,
    // which bytes above 127 could otherwise have.
    std::ranges::transform(opening, opening.begin(), [](unsigned char each) { return std::tolower(each); });
    constexpr const char* kTags[] = {"<!doctype html", "<html", "<head", "<meta", "<title", "<script", "<body"};
    // The tag may stand anywhere in the opening, since an XML declaration or a comment can come
    // first: "<?xml version="1.0"?><HTML>" is a web page, "<result>1</result>" isn't.
    return std::ranges::any_of(kTags, [&](const char* tag) { return opening.find(tag) != opening.npos; });
}

// `nonsense` says what was wrong with an answer that did arrive; if the request itself failed, the
// response's own error is logged instead.
void logFailure(const std::string& name, const engine::HttpResponse& response, const char* nonsense) {
    engine::log("%s failed: %s", name.c_str(), response.succeeded() ? nonsense : response.error.c_str());
}

// Joins a reader and a callback into one function that `post` accepts. The record exists only
// during the call, so the callback must copy what it wants to keep.
template <class Answer>
auto readWith(Answer (*read)(const Json::Value&), std::function<void(const Answer&)> onCompleted) {
    return [read, onCompleted = std::move(onCompleted)](const Json::Value& answer) { onCompleted(read(answer)); };
}

}  // namespace

std::string RZGameLoginRequest::jsonString() const {
    // `userType` is packed together with `type`: type 2 and user type 5 give 205. Without a user
    // type 0 is sent, not 200.
    return jsonObject({{"type", type},
                       {"fid", fid},
                       {"nickName", nickName},
                       {"psw", psw},
                       {"openUUID", openUUID},
                       {"userId", userId},
                       {"userName", userName},
                       {"gameId", gameId},
                       {"pushToken", pushToken},
                       {"userType", userType > 0 ? type * 100 + userType : 0},
                       {"version", version}});
}

std::string RZGetGameSocialLoginTypeRequest::jsonString() const {
    return jsonObject({{"openUUID", openUUID}});
}

RZGameLoginManager& RZGameLoginManager::getInstance() {
    // The settings are read at the first call, so they must be available by then; later changes
    // need `configure`.
    static RZGameLoginManager manager(readSocketConfig());
    return manager;
}

// Only the settings change: the login's data stay, and a request already sent still goes to the
// old address. Page names are appended as they are, so a slash between address and page must be
// part of the setting.
void RZGameLoginManager::configure(const engine::Value& config) {
    appId = config["appId"].asInt();
    channel = config["channel"].asText();
    webServerURL_ = config["webServer"].asText();
}

/// Posts a request to a page of the account service. The request's body and the answer aren't logged, since they
/// contain the account's credentials. If a newer request is sent before the answer comes, only a receipt's is used.
void RZGameLoginManager::send(const std::string& page, const std::string& body,
                              std::function<void(const engine::HttpResponse&)> onAnswer, bool isReceipt) {
    // The page of a receipt has the order id and the receipt in its address, so the log gets only
    // what `addressForLog` returns.
    const std::string name = addressForLog(page);
    engine::log("RZGameLoginManager  %s", addressForLog(webServerURL_ + page).c_str());
    engine::HttpRequest request;
    request.method = engine::HttpRequest::Method::Post;
    request.url = webServerURL_ + page;
    request.headers = {"Content-Type: application/json; charset=utf-8"};
    request.body = body;
    // If a login gets number 4 and a server list then gets 5, the login's answer finds 5 in
    // `requestCount_` and is dropped. Receipts don't raise the count, so a payment sent in the
    // background never cancels a login.
    const int count = isReceipt ? 0 : ++requestCount_;
    // The callback outlives this call, so it holds copies; only the manager is held by pointer and
    // must still exist when the answer comes, as the one from `getInstance` does.
    request.onResponse = [=, this, onAnswer = std::move(onAnswer)](const engine::HttpResponse& response) {
        engine::log("%s completed, response code: %d, %zu bytes", name.c_str(), response.status, response.body.size());
        if (isReceipt || count == requestCount_) onAnswer(response);
    };
    engine::HttpClient::shared().send(std::move(request));
}

void RZGameLoginManager::post(const std::string& page, const std::string& body, Answered onCompleted, Failed onFailed) {
    send(page, body,
         [name = addressForLog(page), onCompleted = std::move(onCompleted),
          onFailed = std::move(onFailed)](const engine::HttpResponse& response) {
             // An error response counts as failed even if its body is JSON. `onFailed` may be
             // empty, `onCompleted` may not.
             const auto answer = response.succeeded() ? parseJsonObject(response.body) : std::nullopt;
             if (answer) return onCompleted(*answer);
             logFailure(name, response, "no JSON object");
             if (onFailed) onFailed();
         });
}

void RZGameLoginManager::login(const RZGameLoginRequest& request, OnCompleted<RZGameLoginData> onCompleted,
                               Failed onFailed) {
    const auto onAnswer = [this, onCompleted = std::move(onCompleted),
                           onFailed = std::move(onFailed)](const engine::HttpResponse& response) {
        // The body is read whatever the status is. If it isn't a JSON object, the fields keep
        // their earlier values.
        const auto answer = parseJsonObject(response.body);
        // An error answer may contain the account's data, too, so they are read before the result is checked.
        if (answer) {
            loginedServer.serviceName = jsonText(*answer, "nickName");
            loginedServer.sid = jsonText(*answer, "sid");
            uid = jsonText(*answer, "uid");
        }
        // The fields are filled by now, so the callback can use them. After an error answer with
        // JSON they are filled, too, though `onFailed` runs.
        if (answer && response.succeeded()) return onCompleted(readLoginData(*answer));
        logFailure("login.do", response, "no JSON object");
        if (onFailed) onFailed();
    };
    send("login.do", request.jsonString(), onAnswer);
}

void RZGameLoginManager::getServiceList(const RZGameLoginRequest& request, std::function<void()> onCompleted,
                                        Failed onFailed) {
    post(
        "serverlist.do",
        jsonObject({{"openUUID", request.openUUID},
                    {"platform", request.type},
                    {"gameId", request.gameId},
                    {"version", request.version}}),
        [this, onCompleted = std::move(onCompleted)](const Json::Value& answer) {
            // A value missing from the answer leaves the earlier one in place, here and for
            // `qqNumber`.
            if (!answer["dataVersion"].isNull()) version = jsonText(answer, "dataVersion");
            if (!answer["contect"].isNull()) qqNumber = jsonText(answer["contect"], "1");
            // Cleared only once an answer is there, so a failed request keeps the last list. An
            // answer without a server array completes with an empty list.
            serviceLists.clear();
            const Json::Value& servers = answer["gameServerDatas"];
            if (servers.isArray()) {
                for (const Json::Value& server : servers) {
                    serviceLists.push_back({.serviceName = jsonText(server, "serverName"),
                                            .sid = jsonText(server, "sid"),
                                            .isEnable = jsonInt(server, "isEnabled")});
                }
            }
            // A stable sort keeps the service's order among servers that `sortEnable` ranks equal.
            // It must come before the callback, since `ServerChoice::hearList` expects open
            // servers first.
            std::stable_sort(serviceLists.begin(), serviceLists.end(), &RZServiceListData::sortEnable);
            onCompleted();
        },
        std::move(onFailed));
}

void RZGameLoginManager::postLoginedServer(const std::string& sid, OnCompleted<RZGameLoginData> onCompleted,
                                           Failed onFailed) {
    post("updatepassport.do", jsonObject({{"uid", uid}, {"sid", sid}}),
         readWith(&readLoginData, std::move(onCompleted)), std::move(onFailed));
}

void RZGameLoginManager::userlogin(const std::string& userId, const std::string& password,
                                   OnCompleted<RZUserLoginData> onCompleted, Failed onFailed) {
    // This login doesn't touch `uid` or `loginedServer`; its data reach only the callback.
    post("userlogin.do", jsonObject({{"userId", userId}, {"password", password}}),
         readWith(&readUserLoginData, std::move(onCompleted)), std::move(onFailed));
}

void RZGameLoginManager::registerAccountNumber(const std::string& userId, const std::string& password,
                                               OnCompleted<RZRegisterData> onCompleted, Failed onFailed) {
    // The password's key is "authorization" here but "password" in `userlogin`.
    post("register.do", jsonObject({{"userId", userId}, {"authorization", password}}),
         readWith(&readRegisterData, std::move(onCompleted)), std::move(onFailed));
}

void RZGameLoginManager::getSocialLoginType(OnCompleted<RZGetGameSocialLoginTypeResponse> onCompleted,
                                            Failed onFailed) {
    post("socialtype.do", RZGetGameSocialLoginTypeRequest().jsonString(),
         readWith(&readSocialLoginType, std::move(onCompleted)), std::move(onFailed));
}

std::string RZGameLoginManager::getUserTypeStr(int number) const {
    return userType > 0 ? formatString(" (%d.%d)", number, userType) : "";
}

void RZGameLoginManager::getBuyItemCall(const std::string& orderID, const std::string& receipt,
                                        std::function<void()> onCompleted, Failed onFailed) {
    const auto onAnswer = [onCompleted = std::move(onCompleted),
                           onFailed = std::move(onFailed)](const engine::HttpResponse& response) {
        // The body needn't be JSON, and even an empty one completes the payment. A web page must
        // not, since the payment would then count as taken though the service never saw it.
        if (response.succeeded() && !isWebPage(response.body)) return onCompleted();
        logFailure("appstore.do", response, "a web page in its place");
        onFailed();
    };
    // Everything travels in the address, and the body is empty. Without the encoding, a "&" or "+"
    // in a receipt would change how the query is read.
    send("appstore.do?orderID=" + percentEncoded(orderID) + "&receipt=" + percentEncoded(receipt), "", onAnswer, true);
}

}  // namespace RZ
