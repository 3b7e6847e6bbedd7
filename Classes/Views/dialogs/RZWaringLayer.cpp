/*
 * Builds one dialog whose look and buttons depend on the kind of its content. `create` bundles the
 * sprite sheets with a factory for the screen, `init` chooses the panel and the title, and `build`
 * picks the layout, which needs both. Most buttons to confirm end in `confirm`, which runs the
 * caller's action once and closes. A knight's order goes to the server instead, and a later
 * message closes the dialog.
 */
#include "Views/dialogs/RZWaringLayer.h"

#include "Data/Ids.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/PurchaseItemResponse.h"
#include "UserData/Bag.h"
#include "UserData/Shop.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/LoadingLayer.h"

using engine::Ref;

LoadingData* LoadingWaringData::create(RZWaingUIData content, std::function<void()> onConfirm) {
    std::vector<LoadingDataUnit> sheets{spriteSheet("ui-common"), spriteSheet("ui-cardform")};
    // Only this kind shows a formation's picture, so the other dialogs don't load its sheet.
    if (content.kind == kWarningFormation) sheets.push_back(spriteSheet("ui-formation"));
    return LoadingData::create({.name = "LoadingWaringData",
                                .units = std::move(sheets),
                                .view = makeScreen<RZWaringLayer>(std::move(content), std::move(onConfirm))});
}

bool RZWaringLayer::init() {
    const std::string& title = content_.kind == kWarningInviteAward ? "邀请码活动奖励" : content_.title;
    const bool isLarge = content_.kind == kWarningNoEnergy || content_.kind == kWarningFormation;
    // Only one of the two base versions runs. If it fails, the title's label isn't touched.
    if (!(isLarge ? RZBaseLayer::init(title) : initSmall(title, engine::kBlack))) return false;
    titleLabel_->setColor(engine::kBlack);
    return true;
}

void RZWaringLayer::build() {
    switch (content_.kind) {
        case kWarningPlain:
            break;
        case kWarningNoEnergy:
            return initNoEnergy();
        case kWarningCostWithBalance:
        case kWarningCost:
            return initInformation();
        case kWarningFormation:
            return initFormation();
        case kWarningUseKnightCard:
        case kWarningBuyKnightCard:
            return initUseKnightFormation();
        case kWarningRewardItem:
            return initRewardItemFormation();
        case kWarningNoUnionDoller:
            return initNoUnionDoller();
        case kWarningInviteAward:
            return initWithInviteData();
    }
    // Reached only by the plain kind, or by a value outside the enum, because all other cases
    // return.
    initWaring();
}

void RZWaringLayer::confirm() {
    // The recharge opens over this dialog, which stays open and can then report the payment.
    if (content_.kind == kWarningNoUnionDoller) return LoadingLayer::showLayer(commonScreens().recharge(), this);
    // The action may close or release this dialog. The reference keeps it alive until `doLeave`
    // has run.
    const Ref<RZWaringLayer> keeper(this);
    // The member is emptied before the call, so a second confirmation, even from within the
    // action, can't run it again.
    if (const auto onConfirm = std::exchange(onConfirm_, nullptr)) onConfirm();
    doLeave(Closing::Confirmed);
}

/// Uses a knight's order. The dialog stays open until the server's message about the changed bag comes.
void RZWaringLayer::useKnightCard() {
    useItemQuietly({.itemGuid = RZ::bag().getItemUserDataById(Item::KnightOrder)->guid});
}

void RZWaringLayer::buyKnightCard() {
    // The offer's screen calls this later, when the dialog may have closed. `whileAlive` guards
    // the use of `this` for that case.
    const auto buy = whileAlive(this, [this](const RZ::PurchaseItemRequest& request) {
        ask(request, {.key = kPurchase,
                      .answers = {[this](const RZ::PurchaseItemResponse& purchase) {
                          // A refusal shows over this panel, which stays open. A success needs no
                          // text: the message about the changed bag closes the dialog.
                          if (!purchase.isSuccess) RZTipHelper::rise(purchase.errorUnit, background_.get());
                      }},
                      .lookAgain = {RZ::LoadShopListRequest{}}});
    });
    LoadingLayer::showLayer(commonScreens().offer(RZ::shop().getShopUserDataById(kKnightCardOffer), buy), this);
}
