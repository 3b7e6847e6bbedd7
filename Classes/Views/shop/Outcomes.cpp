/*
 * Sends the player's requests to buy an offer, use an item or open a box, and tells him how each
 * went. Each sender hands askServer a key and a handler, and the handler's parameter type picks
 * the matching tell overload. The handlers capture no screen, and their messages go to the top
 * scene or open as layers, so the screen that asked may have closed by then. A purchase that fails
 * ends in offerRecharge, which other screens can also call directly.
 */
#include "Views/shop/Outcomes.h"

#include "Component/FloatingText.h"
#include "Data/Tips.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/LockBoxAwardRecResponse.h"
#include "Protocol/PurchaseItemResponse.h"
#include "Protocol/UseItemResponse.h"
#include "UserData/Bag.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/Questions.h"

namespace {

// Success brings no message from here; a failure leads to the recharge prompt.
void tell(const RZ::PurchaseItemResponse& purchase) {
    if (!purchase.isSuccess) offerRecharge(purchase.errorUnit);
}

void tell(const RZ::UseItemResponse& use) {
    const RZItemUserData* item = RZ::bag().getItemUserDataByGuid(use.itemID);
    engine::Node* scene = LoadingLayer::getTopScene();
    if (!use.isSuccess) return showFloatingText(RZTipHelper::getErrorMessageWithErrorUnit(use.errorUnit), scene);
    constexpr engine::Color kYellow{255, 255, 0};
    // The lookup by guid can give null; the text is then empty, and nothing is read through the
    // pointer.
    showFloatingText(item ? item->getCfgdata()->getUsedTips() : "", scene, kYellow);
}

/// The next box may be open before the banner of this one has gone.
void tell(const RZ::LockBoxAwardRecResponse& box) {
    if (!box.isSuccess) return RZTipHelper::rise(box.errorUnit, LoadingLayer::getTopScene());
    LoadingData* banner = LoadingStreamerData::create(kStreamerChest);
    // The rewards are copied into the closure as soon as the answer comes, because by the time the
    // banner closes the bag's openBoxItems may hold those of another box.
    banner->closeFunc = [rewards = RZ::bag().openBoxItems](int) {
        LoadingLayer::showLayer(LoadingOpenBoxData::create(rewards));
    };
    LoadingLayer::showLayer(banner);
}

}  // namespace

void offerRecharge(const RZ::ErrorOperationUnit& reason) {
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
    askServer(request, {.key = kItemUse, .answers = {[](const RZ::UseItemResponse& use) { tell(use); }}});
}

// Shares kItemUse with useItem, so a check of that key doesn't tell a waiting box from a waiting
// item.
void openBox(const RZ::LockBoxAwardRecRequest& request) {
    askServer(request, {.key = kItemUse, .answers = {[](const RZ::LockBoxAwardRecResponse& box) { tell(box); }}});
}
