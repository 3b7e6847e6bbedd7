#include "Login/Payments.h"

#include "Data/ItemTables.h"
#include "Data/Tips.h"
#include "Login/RZGameLoginManager.h"
#include "Login/RZGamePassportInfo.h"
#include "Login/Secrets.h"
#include "Utils/Backoff.h"
#include "Utils/Containers.h"
#include "Utils/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <utility>
#include <vector>

namespace RZ {

namespace {

constexpr auto kReplies = "platforminfo", kPaid = "buyItemCall";

struct Receipt {
    std::string text;
    bool isSettled = false;  ///< whether the player has been told what became of the payment
};

/// Name of the secret file that stores the receipts which the account service hasn't confirmed yet, by order id. They
/// are stored as a secret, since they are worth money.
constexpr auto kUndelivered = "payments";
/// A settled receipt is stored in an object, under this name, any other as a text.
constexpr auto kSettled = "settled";
/// Begins the ids that the game gives to payments without an order id, since some platforms send none. The account
/// service doesn't get these ids.
constexpr auto kUnnamed = "unnamed ";
/// Held while the file is changed: the platform's replies are stored on the threads that they come from.
std::mutex storage;

Json::Value readUndelivered() {
    const std::string path = secretPath(kUndelivered);
    const auto text = path.empty() ? std::nullopt : engine::Files::shared().read(path);
    return parseJsonObject(text.value_or("")).value_or(Json::objectValue);
}

Receipt readReceipt(const Json::Value& receipts, const std::string& order) {
    const Json::Value& entry = receipts[order];
    return entry.isObject() ? Receipt{jsonText(entry, kSettled), true} : Receipt{jsonText(receipts, order.c_str())};
}

void keepUndelivered(const std::string& order, const Receipt& receipt) {
    const std::lock_guard guard(storage);
    Json::Value receipts = readUndelivered();
    const Receipt kept = readReceipt(receipts, order);
    // A receipt may be empty, as is that of an unknown order.
    const bool isKept = receipts.isMember(order) && kept.text == receipt.text;
    if (isKept && (kept.isSettled || !receipt.isSettled)) return;
    Json::Value& entry = receipts[order] = Json::Value();
    (receipt.isSettled ? entry[kSettled] : entry) = receipt.text;
    storeSecret(kUndelivered, writeJson(receipts));
}

/// Doesn't touch a newer receipt that the platform has sent for the order in the meantime.
void forgetReceipt(const std::string& order, const Receipt& receipt) {
    const std::lock_guard guard(storage);
    Json::Value receipts = readUndelivered();
    if (readReceipt(receipts, order).text != receipt.text) return;
    receipts.removeMember(order);
    storeSecret(kUndelivered, receipts.empty() ? "" : writeJson(receipts));
}

// The ids of the orders that were sent in this run of the game. The game server doesn't say which one it has credited.
// The game assumes that it was the last of those that are still open.
std::vector<std::string> openOrders;  ///< in the order in which they were sent
std::set<std::string> creditedOrders;

bool wasSent(const std::string& order) {
    return creditedOrders.contains(order) || isContainsInVector(openOrders, order);
}

/// Sends one receipt to the account service, again and again until the service has confirmed it, or until both servers
/// have refused it twice. One refusal isn't enough, since the receipt is worth money: a proxy may have answered in the
/// account service's place, the game server doesn't say which payment has failed, and both may not know the order yet.
/// Receipts aren't logged.
///
/// Platforms report an order again and again until it is finished for them. One that was credited is sent all the same,
/// since the account service may have taken it too early. But the player isn't told of its refusal, and the account
/// service's ends it.
class Delivery : public engine::Object {
public:
    explicit Delivery(std::string order) : order_(std::move(order)), isRepeated_(wasSent(order_)) {}

    /// The deliveries under way, by order id.
    static auto& all() {
        static auto* deliveries = new std::map<std::string, engine::Ref<Delivery>>;
        return *deliveries;
    }
    /// Returns the delivery for the order, and creates it if there is none. From now on, the delivery sends this
    /// receipt.
    static Delivery& add(const std::string& order, const Receipt& receipt) {
        engine::Ref<Delivery>& delivery = all()[order];
        if (!delivery) delivery = engine::Ref<Delivery>::adopt(new Delivery(order));
        if (delivery->receipt_.text != receipt.text) {
            delivery->receipt_ = receipt;
            delivery->wasRefused_ = false;
        }
        delivery->receipt_.isSettled |= receipt.isSettled || delivery->isOldNews();
        return *delivery;
    }

    /// Sends the receipt now. But one that both servers have refused waits for its time, since they may not know the
    /// order yet.
    void hurry() {
        if (!wasRefused_) start();
    }

    /// The game server's result is about the receipt that was sent last. But a refusal is rather about a settled
    /// receipt that was sent again. Returns false if the receipt was settled before.
    static bool noteResult(bool isSuccess) {
        if (isSuccess && !openOrders.empty()) {
            creditedOrders.insert(openOrders.back());
            openOrders.pop_back();
        }
        if (!isSuccess && takeLateRefusal()) return false;
        engine::Ref<Delivery> delivery = lastSent().get();
        for (const auto& [order, other] : all()) {
            if (!isSuccess && other->receipt_.isSettled && !other->isRefusedByGame_) delivery = other;
        }
        if (!delivery) return true;
        const bool isNews = !std::exchange(delivery->receipt_.isSettled, true);
        keepUndelivered(delivery->order_, delivery->receipt_);
        if (!isSuccess) {
            delivery->isRefusedByGame_ = true;
            delivery->endIfRefused();
        }
        return isNews;
    }

private:
    static constexpr auto kAgain = "again";
    static constexpr float kLongestWait = 180, kWaitAfterRefusal = 60;

    /// Sends the receipt, unless an earlier attempt still waits for its answer.
    void start() {
        if (!attempt_.expired()) return;
        // Stores the receipt again, since storing may have failed earlier on a full storage.
        keepUndelivered(order_, receipt_);
        engine::Director::shared().scheduler().unschedule(this, kAgain);
        const auto attempt = std::make_shared<bool>();
        attempt_ = attempt;
        isRefusedByService_ = isRefusedByGame_ = false;
        lastSent() = this;
        std::erase(openOrders, order_);
        if (!creditedOrders.contains(order_)) openOrders.push_back(order_);
        // No other receipt is under way, so the next refusal is taken to be about this new one.
        if (all().size() == 1 && !isRepeated_) endedRepeats().clear();
        RZGameLoginManager::getInstance().getBuyItemCall(
            order_.starts_with(kUnnamed) ? "" : order_, receipt_.text,
            [keeper = engine::Ref<Delivery>(this), attempt, sent = receipt_.text](ReceiptAnswer answer) {
                const bool isRenewed = keeper->receipt_.text != sent;
                if (answer == ReceiptAnswer::Taken && !isRenewed) return keeper->end("delivered");
                keeper->tryAgain();
                keeper->isRefusedByService_ = answer == ReceiptAnswer::Refused && !isRenewed;
                keeper->endIfRefused();
            });
    }

    static engine::WeakRef<Delivery>& lastSent() {
        static engine::WeakRef<Delivery> delivery;
        return delivery;
    }

    /// The ids of repeated orders whose deliveries have ended before the game server's result. It may still refuse
    /// them.
    static std::vector<std::string>& endedRepeats() {
        static auto* orders = new std::vector<std::string>;
        return *orders;
    }

    /// Returns whether the game server's refusal may be about one of `endedRepeats` that was credited before, and
    /// removes that one.
    static bool takeLateRefusal() {
        const auto order =
            std::ranges::find_if(endedRepeats(), [](const auto& each) { return creditedOrders.contains(each); });
        if (order == endedRepeats().end()) return false;
        endedRepeats().erase(order);
        return true;
    }

    /// Whether the player was told that the order is credited, and the platform has reported it again.
    bool isOldNews() const { return isRepeated_ && creditedOrders.contains(order_); }

    void endIfRefused() {
        if (!isRefusedByService_) return;
        if (isOldNews()) return end("refused");
        if (!isRefusedByGame_) return;
        if (wasRefused_) return end("refused");
        wasRefused_ = true;
        isRefusedByService_ = false;
        waits_ = Backoff(kWaitAfterRefusal, kLongestWait);
        tryAgain();
    }

    void end(const char* outcome) {
        engine::log("orderID = %s is %s", order_.c_str(), outcome);
        engine::Director::shared().scheduler().unschedule(this, kAgain);
        forgetReceipt(order_, receipt_);
        if (isRepeated_ && !isRefusedByGame_) endedRepeats().push_back(order_);
        all().erase(order_);
    }

    void tryAgain() {
        engine::Director::shared().scheduler().schedule(
            this, kAgain, [keeper = engine::Ref<Delivery>(this)](float) { keeper->start(); }, waits_.next(), 0, 0,
            false);
    }

    const std::string order_;
    const bool isRepeated_;  ///< whether the platform has reported the order after an earlier delivery in this run
    Receipt receipt_;
    /// expires when the HTTP client deletes the request's callback, whether it was called or not
    std::weak_ptr<bool> attempt_;
    Backoff waits_{1, kLongestWait};
    // who has refused the receipt since it was last sent
    bool isRefusedByService_ = false, isRefusedByGame_ = false;
    bool wasRefused_ = false;  ///< by both, once before
};

/// True once the update at the start of the game has ended. The update may change the account service's address, so no
/// receipt is sent before.
bool isServiceFound = false;

std::string orderOf(const engine::Value& payment) {
    const std::string order = payment["orderID"].asText(), receipt = payment["buyidentifier"].asText();
    return order.empty() ? kUnnamed + std::to_string(std::hash<std::string>()(receipt)) : order;
}

Receipt receiptOf(const engine::Value& payment) {
    return {payment["buyidentifier"].asText()};
}

/// Payments are stored from the moment when the library is loaded: the platform may report one of the last run before
/// the game starts, and end the game before its first frame.
[[maybe_unused]] const bool isKeeping = [] {
    engine::HostBridge::shared().keepReplies(
        kReplies, kPaid, [](const engine::Value& payment) { keepUndelivered(orderOf(payment), receiptOf(payment)); });
    return true;
}();

void listenForPayments() {
    engine::HostBridge::shared().registerReply(kReplies, kPaid, nullptr, [](const engine::Value& payment) {
        const std::string order = orderOf(payment);
        engine::log("orderID = %s", order.c_str());
        Delivery& delivery = Delivery::add(order, receiptOf(payment));
        if (isServiceFound) delivery.hurry();
    });
}

}  // namespace

bool buyOffer(const RZPayInfoData& offer, const std::string& playerId) {
    engine::log("购买 %d", offer.getMoney());
    if (!reserveSecretSpace()) return false;
    listenForPayments();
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
    isServiceFound = false;
    reserveSecretSpace();
    listenForPayments();
}

bool notePaymentResult(bool isSuccess) {
    return Delivery::noteResult(isSuccess);
}

void resumePayments() {
    isServiceFound = true;
    const Json::Value receipts = readUndelivered();
    for (const std::string& order : receipts.getMemberNames()) Delivery::add(order, readReceipt(receipts, order));
    for (const auto& [order, delivery] : Delivery::all()) delivery->hurry();
}

}  // namespace RZ
