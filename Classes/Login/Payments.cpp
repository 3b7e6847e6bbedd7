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
    receipts[order] = receipt;
    keepSecret(kUndelivered, writeJson(receipts));
}

void forgetDelivered(const std::string& order) {
    Json::Value receipts = readUndelivered();
    receipts.removeMember(order);
    keepSecret(kUndelivered, receipts.empty() ? "" : writeJson(receipts));
}

/// A receipt on its way to the account service. It stands in no log.
class Delivery : public engine::Object {
public:
    Delivery(std::string order, std::string receipt) : order_(std::move(order)), receipt_(std::move(receipt)) {}

    void start() {
        RZGameLoginManager::getInstance().getBuyItemCall(order_, receipt_,
                                                         [keeper = engine::Ref<Delivery>(this)](bool isDelivered) {
                                                             if (!isDelivered) return keeper->tryAgain();
                                                             forgetDelivered(keeper->order_);
                                                         });
    }

private:
    /// Waits twice as long each time: a second at first, and over an hour in all. Then the next start tries again.
    void tryAgain() {
        constexpr int kMostTries = 12;
        if (tries_ == kMostTries) return engine::log("A payment could not be handed over.");
        const auto seconds = static_cast<float>(1 << tries_++);
        engine::Director::shared().scheduler().schedule(
            this, "again", [keeper = engine::Ref<Delivery>(this)](float) { keeper->start(); }, seconds, 0, 0, false);
    }

    std::string order_, receipt_;
    int tries_ = 0;
};

void deliver(const std::string& order, const std::string& receipt) {
    engine::Ref<Delivery>::adopt(new Delivery(order, receipt))->start();
}

}  // namespace

void buyOffer(const RZPayInfoData& offer, const std::string& player) {
    acceptPayments();
    const RZGamePassportInfo* passport = getGamePassportInfo();
    engine::HostBridge::shared().send(
        "buyItem",
        engine::Dictionary{{"productid", std::to_string(offer.getFID())},
                           {"productname", getLanguageText(Tip::UnionDollers) + std::to_string(offer.getPoint())},
                           {"cost", std::to_string(offer.getMoney())},
                           {"serverSid", passport ? passport->serverSid : ""},
                           {"gid", player}});
}

void acceptPayments() {
    engine::HostBridge::shared().registerReply(kReplies, "buyItemCall", nullptr, [](const engine::Value& paid) {
        const std::string order = paid["orderID"].asText(), receipt = paid["buyidentifier"].asText();
        keepUndelivered(order, receipt);
        deliver(order, receipt);
    });
}

void resumePayments() {
    const Json::Value receipts = readUndelivered();
    for (const std::string& order : receipts.getMemberNames()) deliver(order, jsonText(receipts, order.c_str()));
}

}  // namespace RZ
