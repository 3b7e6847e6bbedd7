#include "host/driver/HostAnswers.h"

#include "HostEntries.h"
#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"

#include <chrono>
#include <map>
#include <utility>

using engine::Dictionary;
using engine::HostBridge;

namespace host {

namespace {
const Dictionary kPlayer{
    {"channelString", "desktop"}, {"sessionid", "desktop-session"}, {"nickname", "Player"}, {"userid", "player"}};

/// The messages of the game that always get the same reply, each with the name and the data of this reply.
const std::map<std::string, std::pair<std::string, engine::Value>> kAnswers{
    {"initSdk", {"initSdkComplete", {}}},
    {"getResourceUrl", {"getResourceUrlCall", Dictionary{{"appVersion", "1.0.0"}}}},
    {"login", {"loginformCall", kPlayer}},
};

Payment payments = Payment::Paid;
bool sharingWorks = true;

/// Replies to a purchase. `orderID` names the product and the buyer; the time at its end makes it different for each
/// purchase.
void sell(const engine::Value& article) {
    if (payments == Payment::Cancelled) return;
    const auto now = std::chrono::system_clock::now().time_since_epoch().count();
    const engine::Value paid = Dictionary{
        {"orderID", article["productid"].asText() + ":" + article["gid"].asText() + ":" + std::to_string(now)},
        {"buyidentifier", payments == Payment::Refused ? "worthless" : "desktop-receipt"}};
    const auto answer = [paid](float) { HostBridge::shared().postReply("platforminfo", "buyItemCall", paid); };
    if (payments != Payment::Late) return answer(0);
    static engine::Object timerOwner;
    constexpr float kSeconds = 5;
    engine::Director::shared().scheduler().schedule(&timerOwner, paid["orderID"].asText(), answer, kSeconds, 0, 0,
                                                    false);
}
}  // namespace

void setPayments(Payment payment) {
    payments = payment;
}

void setSharing(bool works) {
    sharingWorks = works;
}

void logOut() {
    Java_com_tamberly_platform_PlatFormHelper_appRefresh(nullptr, nullptr);
}

void answerGame() {
    HostBridge::shared().setHandler([](const std::string& message, const engine::Value& parameters) {
        if (message == "relogin") {
            // On a phone, the player would now choose an account. The reply waits a second for that; then the game
            // starts from the beginning.
            engine::Director::shared().getRunningScene()->scheduleOnce(
                message, [](float) { logOut(); }, 1);
            return;
        }
        if (message == "buyItem") return sell(parameters);
        if (message == "sendWxShare") {
            const Dictionary outcome{{"Installed", sharingWorks ? "YES" : "NO"}};
            return HostBridge::shared().postReply("platforminfo", "sendWxShareBack", outcome);
        }
        const auto answer = kAnswers.find(message);
        if (answer == kAnswers.end()) {
            // Logs only the name, because the parameters may contain receipts.
            engine::log("Message to the host: %s", message.c_str());
            return;
        }
        HostBridge::shared().postReply("platforminfo", answer->second.first, answer->second.second);
    });
}

}  // namespace host
