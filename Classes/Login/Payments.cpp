#include "Login/Payments.h"

#include "Data/ItemTables.h"
#include "Data/Tips.h"
#include "Login/RZGameLoginManager.h"
#include "Login/RZGamePassportInfo.h"
#include "Login/Secrets.h"
#include "Utils/Backoff.h"
#include "Utils/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <map>
#include <mutex>
#include <set>
#include <utility>

namespace RZ {

namespace {

constexpr auto kReplies = "platforminfo", kPaid = "buyItemCall";

/// What the platform reports. Only both texts together tell payments apart: some platforms send no order ids, some send
/// no receipts, and some send several receipts for one order. Receipts are worth money, so they aren't logged.
struct Payment {
    std::string order, receipt;
    auto operator<=>(const Payment&) const = default;
};

Payment readPayment(const engine::Value& reply) {
    return {reply["orderID"].asText(), reply["buyidentifier"].asText()};
}

// --- The secret file with the payments that the account service hasn't taken yet.

constexpr auto kFile = "payments", kOrder = "order", kReceipt = "receipt";
/// Held while the file is changed: the platform's reports are stored on the threads that they come from.
std::mutex storage;

/// Earlier versions stored an object with one receipt for each order id. A receipt stood in an object of its own, as
/// "settled", once the player had read what became of it. Payments without an order id got one that began with
/// "unnamed ".
std::set<Payment> readOldFile(const Json::Value& receipts) {
    std::set<Payment> payments;
    for (const std::string& order : receipts.getMemberNames()) {
        const Json::Value& receipt = receipts[order];
        payments.insert({order.starts_with("unnamed ") ? "" : order,
                         receipt.isObject() ? jsonText(receipt, "settled") : jsonText(receipts, order.c_str())});
    }
    return payments;
}

std::set<Payment> readStored() {
    const std::string path = secretPath(kFile);
    const auto text = path.empty() ? std::nullopt : engine::Files::shared().read(path);
    const Json::Value stored = parseJson(text.value_or("")).value_or(Json::arrayValue);
    if (stored.isObject()) return readOldFile(stored);
    std::set<Payment> payments;
    for (const Json::Value& each : stored) payments.insert({jsonText(each, kOrder), jsonText(each, kReceipt)});
    return payments;
}

void setStored(const Payment& payment, bool isStored) {
    const std::lock_guard guard(storage);
    std::set<Payment> payments = readStored();
    const bool hasChanged = isStored ? payments.insert(payment).second : payments.erase(payment) > 0;
    if (!hasChanged) return;
    Json::Value list;
    for (const auto& [order, receipt] : payments) {
        Json::Value& entry = list.append(Json::objectValue);
        entry[kOrder] = order;
        entry[kReceipt] = receipt;
    }
    storeSecret(kFile, payments.empty() ? "" : writeJson(list));
}

/// Payments are stored from the moment when the library is loaded: the platform may report one of the last run before
/// the game starts, and end the game before its first frame.
[[maybe_unused]] const bool isKeeping = [] {
    engine::HostBridge::shared().keepReplies(kReplies, kPaid,
                                             [](const engine::Value& reply) { setStored(readPayment(reply), true); });
    return true;
}();

// --- The way to the account service.

/// When a payment is sent to the account service.
struct Delivery {
    Backoff waits{5, 600};
    float secondsLeft = 0;    ///< until the next attempt
    bool isUnderWay = false;  ///< the last attempt has no answer yet

    void hurry() {
        waits.reset();
        secondsLeft = 0;
    }
};

/// What this run of the game knows about payments.
struct Run {
    /// True once the update at the start of the game has ended. The update may change the account service's address, so
    /// no payment is sent before.
    bool isServiceFound = false;
    std::map<Payment, Delivery> deliveries;  ///< of the payments that the account service hasn't taken yet

    // The game server doesn't say which payment it refuses. It may be an old one that was sent again, while the player
    // waits for another one.
    std::set<Payment> sent;         ///< all that were sent at least once
    std::set<Payment> sentEarlier;  ///< those of them that were sent before his last purchase began
    /// He has begun a purchase since the last result, and no earlier payment was under way then or sent again since.
    bool isRefusalNews = false;
} thisRun;

void send(const Payment& payment, Delivery& delivery) {
    // Storing may have failed earlier, on a full storage.
    setStored(payment, true);
    thisRun.sent.insert(payment);
    if (thisRun.sentEarlier.contains(payment)) thisRun.isRefusalNews = false;
    delivery.isUnderWay = true;
    const auto onTaken = [payment] {
        engine::log("orderID = %s is delivered", payment.order.c_str());
        setStored(payment, false);
        thisRun.deliveries.erase(payment);
    };
    const auto onFailed = [payment] {
        engine::log("not delivered yet: %s", payment.order.c_str());
        Delivery& failed = thisRun.deliveries[payment];
        failed.isUnderWay = false;
        failed.secondsLeft = failed.waits.next();
    };
    RZGameLoginManager::getInstance().getBuyItemCall(payment.order, payment.receipt, onTaken, onFailed);
}

/// Called in each frame.
void sendDuePayments(float elapsed) {
    if (!thisRun.isServiceFound) return;
    for (auto& [payment, delivery] : thisRun.deliveries) {
        delivery.secondsLeft -= elapsed;
        if (delivery.secondsLeft <= 0 && !delivery.isUnderWay) send(payment, delivery);
    }
}

}  // namespace

bool startPayment(const RZPayInfoData& offer, const std::string& playerId) {
    engine::log("购买 %d", offer.getMoney());
    if (!reserveSecretSpace()) return false;
    thisRun.sentEarlier = thisRun.sent;
    const auto isUnderWay = [](const auto& each) { return each.second.isUnderWay; };
    thisRun.isRefusalNews = std::ranges::none_of(thisRun.deliveries, isUnderWay);
    const RZGamePassportInfo* passport = getGamePassportInfo();
    engine::HostBridge::shared().send(
        "buyItem",
        engine::Dictionary{{"productid", std::to_string(offer.getFID())},
                           {"productname", getLanguageText(Tip::UnionDollers) + std::to_string(offer.getPoint())},
                           {"cost", std::to_string(offer.getMoney())},
                           {"serverSid", passport ? passport->serverSid : ""},
                           {"gid", playerId}});
    return true;
}

void acceptPayments() {
    thisRun = {};  // tests start several games in one process
    reserveSecretSpace();
    engine::HostBridge::shared().registerReply(kReplies, kPaid, nullptr, [](const engine::Value& reply) {
        const Payment payment = readPayment(reply);
        engine::log("orderID = %s", payment.order.c_str());
        thisRun.deliveries[payment].hurry();
    });
    static engine::Object timer;
    engine::Director::shared().scheduler().scheduleUpdate(&timer, sendDuePayments, false);
}

void resumePayments() {
    thisRun.isServiceFound = true;
    for (const Payment& payment : readStored()) thisRun.deliveries.try_emplace(payment);
    for (auto& [payment, delivery] : thisRun.deliveries) delivery.hurry();
}

bool notePaymentResult() {
    return std::exchange(thisRun.isRefusalNews, false);
}

}  // namespace RZ
