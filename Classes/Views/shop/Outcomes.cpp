#include "Views/shop/Outcomes.h"

#include "Component/FloatingText.h"
#include "Data/Tips.h"
#include "Protocol/PurchaseItemResponse.h"
#include "Protocol/UseItemResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "Utils/Time.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"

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

/// Tells as many answers as were asked for. Those that don't come in time are forgotten.
template <class Response>
class Reporter : public RZ::RZMessageDelegate {
public:
    static void expectOne() {
        static Reporter reporter;
        constexpr int kPatience = 30;
        if (getTimeMillis() > reporter.deadline_) reporter.expected_ = 0;
        ++reporter.expected_;
        reporter.deadline_ = deadlineMillis(kPatience);
        RZ::registDelegate(&reporter);
    }

private:
    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override {
        const auto* answer = dynamic_cast<Response*>(response);
        if (!answer || expected_ == 0) return;
        --expected_;
        if (getTimeMillis() <= deadline_) tell(*answer);
    }

    int expected_ = 0;
    std::int64_t deadline_ = 0;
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
    Reporter<RZ::PurchaseItemResponse>::expectOne();
}

void reportUse() {
    Reporter<RZ::UseItemResponse>::expectOne();
}
