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

/// The receipts that the account service hasn't answered yet, by their orders. They are worth money.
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
    keepSecret(kUndelivered, writeJson(receipts));
}

void forgetDelivered(const std::string& order) {
    Json::Value receipts = readUndelivered();
    receipts.removeMember(order);
    keepSecret(kUndelivered, receipts.empty() ? "" : writeJson(receipts));
}

/// A receipt on its way to the account service, until that has it. It stands in no log.
class Delivery : public engine::Object {
public:
    explicit Delivery(std::string order) : order_(std::move(order)) {}

    /// Those under way, by their orders.
    static auto& all() {
        static auto* deliveries = new std::map<std::string, engine::Ref<Delivery>>;
        return *deliveries;
    }
    /// Each order travels once, with the last receipt that the platform has given for it.
    static Delivery& add(const std::string& order, const std::string& receipt) {
        engine::Ref<Delivery>& delivery = all()[order];
        if (!delivery) delivery = engine::Ref<Delivery>::adopt(new Delivery(order));
        delivery->receipt_ = receipt;
        return *delivery;
    }

    /// Tries at once, unless an answer is still to come.
    void start() {
        if (!attempt_.expired()) return;
        // The storage may have been full so far.
        keepUndelivered(order_, receipt_);
        engine::Director::shared().scheduler().unschedule(this, kAgain);
        const auto attempt = std::make_shared<bool>();
        attempt_ = attempt;
        RZGameLoginManager::getInstance().getBuyItemCall(
            order_, receipt_, [keeper = engine::Ref<Delivery>(this), attempt, sent = receipt_](bool isDelivered) {
                const bool isRenewed = keeper->receipt_ != sent;
                if (!isDelivered || isRenewed) return keeper->tryAgain();
                engine::log("orderID = %s is delivered", keeper->order_.c_str());
                forgetDelivered(keeper->order_);
                all().erase(keeper->order_);
            });
    }

private:
    static constexpr auto kAgain = "again";

    /// Waits twice as long each time, from a second to a minute.
    void tryAgain() {
        constexpr float kLongestWait = 60;
        engine::Director::shared().scheduler().schedule(
            this, kAgain, [keeper = engine::Ref<Delivery>(this)](float) { keeper->start(); }, wait_, 0, 0, false);
        wait_ = std::min(2 * wait_, kLongestWait);
    }

    const std::string order_;
    std::string receipt_;
    std::weak_ptr<bool> attempt_;  ///< gone with its answer, or when none will come
    float wait_ = 1;
};

/// The game knows where the account service is: an update may have moved it.
bool isServiceFound = false;

void hearPayments() {
    engine::HostBridge::shared().registerReply(kReplies, "buyItemCall", nullptr, [](const engine::Value& paid) {
        const std::string order = paid["orderID"].asText(), receipt = paid["buyidentifier"].asText();
        engine::log("orderID = %s", order.c_str());
        keepUndelivered(order, receipt);
        Delivery& delivery = Delivery::add(order, receipt);
        if (isServiceFound) delivery.start();
    });
}

}  // namespace

bool buyOffer(const RZPayInfoData& offer, const std::string& player) {
    engine::log("购买 %d", offer.getMoney());
    if (!keepRoomForSecrets()) return false;
    hearPayments();
    const RZGamePassportInfo* passport = getGamePassportInfo();
    engine::HostBridge::shared().send(
        "buyItem",
        engine::Dictionary{{"productid", std::to_string(offer.getFID())},
                           {"productname", getLanguageText(Tip::UnionDollers) + std::to_string(offer.getPoint())},
                           {"cost", std::to_string(offer.getMoney())},
                           {"serverSid", passport ? passport->serverSid : ""},
                           {"gid", player}});
    return true;
}

void acceptPayments() {
    isServiceFound = false;
    keepRoomForSecrets();
    hearPayments();
}

void resumePayments() {
    isServiceFound = true;
    const Json::Value receipts = readUndelivered();
    for (const std::string& order : receipts.getMemberNames()) Delivery::add(order, jsonText(receipts, order.c_str()));
    for (const auto& [order, delivery] : Delivery::all()) delivery->start();
}

}  // namespace RZ
