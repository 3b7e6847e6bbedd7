#include "Views/shop/Outcomes.h"

#include "Component/FloatingText.h"
#include "Data/Tips.h"
#include "Login/RZGamePassportInfo.h"
#include "Protocol/LockBoxAwardRecResponse.h"
#include "Protocol/PurchaseItemResponse.h"
#include "Protocol/UseItemResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/scene/Director.h"

namespace {

void tell(const RZ::PurchaseItemResponse& purchase) {
    if (!purchase.isSuccess) offerRecharge(purchase.errorUnit);
}

void tell(const RZ::UseItemResponse& use) {
    const RZItemUserData* item = RZ::bag().getItemUserDataByGuid(use.itemID);
    engine::Node* scene = LoadingLayer::getTopScene();
    if (!use.isSuccess) return showFloatingText(RZTipHelper::getErrorMessageWithErrorUnit(use.errorUnit), scene);
    constexpr engine::Color kYellow{255, 255, 0};
    showFloatingText(item ? item->getCfgdata()->getUsedTips() : "", scene, kYellow);
}

/// The next box may be open before the banner of this one has gone.
void tell(const RZ::LockBoxAwardRecResponse& box) {
    if (!box.isSuccess) return RZTipHelper::rise(box.errorUnit, LoadingLayer::getTopScene());
    LoadingData* banner = LoadingStreamerData::create(kStreamerChest);
    banner->closeFunc = [rewards = RZ::bag().openBoxItems](int) {
        LoadingLayer::showLayer(LoadingOpenBoxData::create(rewards));
    };
    LoadingLayer::showLayer(banner);
}

/// Tells as many answers as were asked for, or that there is none.
template <class Response>
class Reporter : public engine::Object, public RZ::RZMessageDelegate {
public:
    static Reporter& shared() {
        static Reporter reporter;
        return reporter;
    }

    void expectOne() {
        constexpr float kPatience = 5;
        // What hasn't come so far won't come any more.
        if (!isExpecting()) expected_ = 0;
        ++expected_;
        // Behind the player's state, which begins anew with each login.
        RZ::unregistDelegate(this);
        RZ::registDelegate(this);
        engine::Director::shared().scheduler().schedule(
            this, kSilence, [](float) { giveUp(); }, kPatience, 0, 0, false);
    }
    /// False from when the player has been told that there is no answer. Should it come all the same, he hears it.
    bool isExpecting() const { return engine::Director::shared().scheduler().isScheduled(this, kSilence); }

private:
    static constexpr auto kSilence = "silence";

    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override {
        const auto* answer = dynamic_cast<Response*>(response);
        if (!answer || expected_ == 0) return;
        if (--expected_ == 0) engine::Director::shared().scheduler().unschedule(this, kSilence);
        tell(*answer);
    }
    static void giveUp() {
        // Somebody who has been thrown out has been told so.
        if (RZ::getGamePassportInfo()) {
            showFloatingText(getLanguageText(Tip::NoAnswer), LoadingLayer::getTopScene());
        }
    }

    int expected_ = 0;
};

}  // namespace

void offerRecharge(const RZ::ErrorOperationUnit& reason) {
    LoadingLayer::pushLayer(LoadingWaringData::create({.kind = kWarningNoUnionDoller,
                                                       .title = getLanguageText(Tip::Hint),
                                                       .message = RZTipHelper::getErrorMessageWithErrorUnit(reason),
                                                       .okButton = getLanguageText(Tip::Recharge),
                                                       .cancelButton = getLanguageText(Tip::Cancel)}),
                            true);
}

void reportPurchase() {
    Reporter<RZ::PurchaseItemResponse>::shared().expectOne();
}

void reportBox() {
    Reporter<RZ::LockBoxAwardRecResponse>::shared().expectOne();
}

void reportUse() {
    Reporter<RZ::UseItemResponse>::shared().expectOne();
}

bool isUseAwaited() {
    return Reporter<RZ::UseItemResponse>::shared().isExpecting();
}
