/*
 * Sends purchases and item uses to the server, and reports how they went on whatever page is on
 * top when the answer comes. The public functions hand `askServer` a request with a key, a handler
 * for the answer and a request to look again. The handlers hold copies and no screen, so the page
 * that asked may be gone by then. Item uses pass through `use`, which gives a knight's order a
 * path of its own: its success leads to a second question, for the ranking.
 */
#include "Views/dialogs/Outcomes.h"

#include "Component/FloatingText.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/LoadAllianceRankRequest.h"
#include "Protocol/LoadAllianceRankResponse.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/PurchaseItemResponse.h"
#include "Protocol/UseItemResponse.h"
#include "UserData/Arena.h"
#include "UserData/Bag.h"
#include "Utils/Scales.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/Questions.h"

namespace {

// A success shows nothing here. Each refusal leads to the recharge dialog, whatever its reason is.
void tell(const RZ::PurchaseItemResponse& purchase) {
    if (!purchase.isSuccess) offerRecharge(purchase.errorUnit);
}

/// Shows a text that rises over the page's content. In a long window, the content is shorter than the scene.
void rise(const std::string& text) {
    engine::Node* scene = LoadingLayer::getTopScene();
    // The height is counted from the top of the scene and then turned into a fraction from the
    // bottom. With a content height of 960, the text starts 336 below the top: at 0.65 in a scene
    // of 960, and at about 0.70 in one of 1136.
    const float page = getCurrentResource().contentSize.height, fromTop = 0.35f * page;
    if (scene) showFloatingText(text, scene, {255, 0, 0}, {0.5f, 1 - fromTop / scene->getContentSize().height}, page);
}

// Decides only about the text after a success. Refusals are shown with both values.
enum class Telling { Everything, OnlyRefusals };

void tell(const RZ::UseItemResponse& use, Telling telling) {
    if (!use.isSuccess) return rise(RZTipHelper::getErrorMessageWithErrorUnit(use.errorUnit));
    // The item is looked up again after the use. If the bag has no item with this id any more, the
    // success shows no text.
    const RZItemUserData* item = RZ::bag().getItemUserDataByGuid(use.itemID);
    if (item && telling == Telling::Everything) rise(item->getCfgdata()->getUsedTips());
}

/// Uses a knight's order, and then asks for the ranking, which brings the new challenges.
void useKnightOrder(const RZ::UseItemRequest& request, Telling telling) {
    // A ranking that was requested earlier may come first, and doesn't contain the new challenges.
    const auto hasChallenges = [](const RZ::LoadAllianceRankResponse&) { return RZ::arena().challengeTimes > 0; };
    // Runs after this function has returned, so it captures `telling` and `hasChallenges` by
    // value. A refused use ends here without asking for the ranking.
    const auto askForRanking = [=](const RZ::UseItemResponse& use) {
        tell(use, telling);
        if (!use.isSuccess) return;
        askServer(RZ::LoadAllianceRankRequest{}, {.key = kNewChallenges,
                                                  .answers = {hasChallenges},
                                                  .patience = kLongestPatience,
                                                  .patienceAfterNotice = 1});
    };
    // The key is the same as for other items, so a knight's order can't be used while another
    // item's use is still open.
    askServer(request, {.key = kItemUse, .answers = {askForRanking}, .lookAgain = {RZ::LoadAllianceRankRequest{}}});
}

void use(const RZ::UseItemRequest& request, Telling telling) {
    const RZItemUserData* item = RZ::bag().getItemUserDataByGuid(request.itemGuid);
    // An item that isn't in the bag takes the ordinary path, where the server's answer decides
    // what the player reads.
    if (item && item->resIDC == Item::KnightOrder) return useKnightOrder(request, telling);
    askServer(request,
              {.key = kItemUse, .answers = {[telling](const RZ::UseItemResponse& use) { tell(use, telling); }}});
}

}  // namespace

void offerRecharge(const RZ::ErrorOperationUnit& reason) {
    // This kind brings its own action for the confirm button, the recharge, so no callback is
    // passed.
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
    use(request, Telling::Everything);
}

void useItemQuietly(const RZ::UseItemRequest& request) {
    use(request, Telling::OnlyRefusals);
}
