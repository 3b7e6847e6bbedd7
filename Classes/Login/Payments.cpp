#include "Login/Payments.h"

#include "Data/ItemTables.h"
#include "Data/Tips.h"
#include "Login/RZGameLoginManager.h"
#include "Login/RZGamePassportInfo.h"
#include "Login/Secrets.h"
#include "Utils/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <map>
#include <memory>
#include <utility>

namespace RZ {

namespace {

constexpr auto kReplies = "platforminfo";

/// Name of the secret file that stores the receipts which the account service hasn't confirmed yet, by order id. They
/// are stored as a secret, since they are worth money.
constexpr auto kUndelivered = "payments";

Json::Value readUndelivered() {
    const std::string path = secretPath(kUndelivered);
    const auto text = path.empty() ? std::nullopt : engine::Files::shared().read(path);
    return parseJsonObject(text.value_or("")).value_or(Json::objectValue);
}

void keepUndelivered(const std::string& order, const std::string& receipt) {
    Json::Value receipts = readUndelivered();
    Json::Value& kept = receipts[order];
    if (kept == Json::Value(receipt)) return;
    kept = receipt;
    storeSecret(kUndelivered, writeJson(receipts));
}

void forgetReceipt(const std::string& order) {
    Json::Value receipts = readUndelivered();
    receipts.removeMember(order);
    storeSecret(kUndelivered, receipts.empty() ? "" : writeJson(receipts));
}

/// Sends one receipt to the account service, again and again until the service has confirmed it, or until both servers
/// have refused it twice. One refusal isn't enough, since the receipt is worth money: a proxy may have answered in the
/// account service's place, the game server doesn't say which payment has failed, and both may not know the order yet.
/// Receipts aren't logged.
class Delivery : public engine::Object {
public:
    explicit Delivery(std::string order) : order_(std::move(order)) {}

    /// The deliveries under way, by order id.
    static auto& all() {
        static auto* deliveries = new std::map<std::string, engine::Ref<Delivery>>;
        return *deliveries;
    }
    /// Returns the delivery for the order, and creates it if there is none. From now on, the delivery sends this
    /// receipt.
    static Delivery& add(const std::string& order, const std::string& receipt) {
        engine::Ref<Delivery>& delivery = all()[order];
        if (!delivery) delivery = engine::Ref<Delivery>::adopt(new Delivery(order));
        delivery->receipt_ = receipt;
        delivery->wasRefused_ = false;
        return *delivery;
    }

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
        RZGameLoginManager::getInstance().getBuyItemCall(
            order_, receipt_, [keeper = engine::Ref<Delivery>(this), attempt, sent = receipt_](ReceiptAnswer answer) {
                const bool isRenewed = keeper->receipt_ != sent;
                if (answer == ReceiptAnswer::Taken && !isRenewed) return keeper->end("delivered");
                keeper->tryAgain();
                keeper->isRefusedByService_ = answer == ReceiptAnswer::Refused && !isRenewed;
                keeper->endIfRefused();
            });
    }

    /// The game server's refusal is about the receipt that was sent last.
    static void noteRefusalByGame() {
        const engine::Ref<Delivery> delivery = lastSent().get();
        if (!delivery) return;
        delivery->isRefusedByGame_ = true;
        delivery->endIfRefused();
    }

private:
    static constexpr auto kAgain = "again";
    static constexpr float kLongestWait = 60;

    static engine::WeakRef<Delivery>& lastSent() {
        static engine::WeakRef<Delivery> delivery;
        return delivery;
    }

    void endIfRefused() {
        if (!isRefusedByService_ || !isRefusedByGame_) return;
        if (wasRefused_) return end("refused");
        wasRefused_ = true;
        isRefusedByService_ = isRefusedByGame_ = false;
        wait_ = kLongestWait;
        tryAgain();
    }

    void end(const char* outcome) {
        engine::log("orderID = %s is %s", order_.c_str(), outcome);
        engine::Director::shared().scheduler().unschedule(this, kAgain);
        forgetReceipt(order_);
        all().erase(order_);
    }

    /// Calls `start` again after a while. The wait doubles with each attempt, from one second up to one minute.
    void tryAgain() {
        engine::Director::shared().scheduler().schedule(
            this, kAgain, [keeper = engine::Ref<Delivery>(this)](float) { keeper->start(); }, wait_, 0, 0, false);
        wait_ = std::min(2 * wait_, kLongestWait);
    }

    const std::string order_;
    std::string receipt_;
    /// expires when the HTTP client deletes the request's callback, whether it was called or not
    std::weak_ptr<bool> attempt_;
    float wait_ = 1;
    // who has refused the receipt since it was last sent
    bool isRefusedByService_ = false, isRefusedByGame_ = false;
    bool wasRefused_ = false;  ///< by both, once before
};

/// True once the update at the start of the game has ended. The update may change the account service's address, so no
/// receipt is sent before.
bool isServiceFound = false;

void listenForPayments() {
    engine::HostBridge::shared().registerReply(kReplies, "buyItemCall", nullptr, [](const engine::Value& payment) {
        const std::string order = payment["orderID"].asText(), receipt = payment["buyidentifier"].asText();
        engine::log("orderID = %s", order.c_str());
        keepUndelivered(order, receipt);
        Delivery& delivery = Delivery::add(order, receipt);
        if (isServiceFound) delivery.start();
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

void noteFailedPayment() {
    Delivery::noteRefusalByGame();
}

void resumePayments() {
    isServiceFound = true;
    const Json::Value receipts = readUndelivered();
    for (const std::string& order : receipts.getMemberNames()) Delivery::add(order, jsonText(receipts, order.c_str()));
    for (const auto& [order, delivery] : Delivery::all()) delivery->start();
}

}  // namespace RZ
