#include "Login/Payments.h"

#include "Data/Tips.h"
#include "Login/RZGameLoginManager.h"
#include "Login/RZGamePassportInfo.h"
#include "UserData/RZPayInfoUserData.h"
#include "UserData/RZRoleUserData.h"
#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"

namespace RZ {

namespace {

constexpr auto kReplies = "platforminfo";

/// A receipt on its way to the account service. It is worth money: it stands in no log.
class Delivery : public engine::Object {
public:
    Delivery(std::string order, std::string receipt) : order_(std::move(order)), receipt_(std::move(receipt)) {}

    void start() {
        RZGameLoginManager::getInstance().getBuyItemCall(order_, receipt_,
                                                         [keeper = engine::Ref<Delivery>(this)](bool isDelivered) {
                                                             if (!isDelivered) keeper->tryAgain();
                                                         });
    }

private:
    /// Waits twice as long each time: a second at first, and over an hour in all.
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

}  // namespace

void buyOffer(const RZPayInfoUserData& offer) {
    acceptPayments();
    const RZPayInfoData& row = *offer.getCfgdata();
    const RZGamePassportInfo* passport = getGamePassportInfo();
    engine::HostBridge::shared().send("buyItem", engine::Dictionary{{"productid", std::to_string(offer.resIDC)},
                                                                    {"productname", getLanguageText(Tip::UnionDollers) +
                                                                                        std::to_string(row.getPoint())},
                                                                    {"cost", std::to_string(row.getMoney())},
                                                                    {"serverSid", passport ? passport->serverSid : ""},
                                                                    {"gid", player().guid}});
}

void acceptPayments() {
    engine::HostBridge::shared().registerReply(kReplies, "buyItemCall", nullptr, [](const engine::Value& paid) {
        engine::Ref<Delivery>::adopt(new Delivery(paid["orderID"].asText(), paid["buyidentifier"].asText()))->start();
    });
}

}  // namespace RZ
