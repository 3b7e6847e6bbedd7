#include "Views/dialogs/Outcomes.h"

#include "Component/FloatingText.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/LoadAllianceRankRequest.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/PurchaseItemResponse.h"
#include "Protocol/UseItemResponse.h"
#include "UserData/Bag.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/Questions.h"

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

}  // namespace

void offerRecharge(const RZ::ErrorOperationUnit& reason) {
    if (reason.errorID != Tip::UnionDollersShort) return RZTipHelper::confirm(reason);
    LoadingLayer::pushLayer(LoadingWaringData::create({.kind = kWarningNoUnionDoller,
                                                       .title = getLanguageText(Tip::Hint),
                                                       .message = RZTipHelper::getErrorMessageWithErrorUnit(reason),
                                                       .okButton = getLanguageText(Tip::Recharge),
                                                       .cancelButton = getLanguageText(Tip::Cancel)}),
                            true);
}

void buyOffer(const RZ::PurchaseItemRequest& request) {
    askServer(request, {.key = kPurchase,
                        .answers = {[](const RZ::PurchaseItemResponse& purchase) { tell(purchase); }},
                        .lookAgain = {RZ::LoadShopListRequest{}}});
}

void useItem(const RZ::UseItemRequest& request) {
    Question question{.key = kItemUse, .answers = {[](const RZ::UseItemResponse& use) { tell(use); }}};
    // It brings new challenges.
    const RZItemUserData* item = RZ::bag().getItemUserDataByGuid(request.itemGuid);
    if (item && item->resIDC == Item::KnightOrder) question.view = {RZ::LoadAllianceRankRequest{}};
    askServer(request, std::move(question));
}
