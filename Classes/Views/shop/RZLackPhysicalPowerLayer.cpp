/*
 * Tells the player what a stage costs in stamina and what he has, and offers to use an item that
 * restores it or, if he has none, to buy one. The choice is made once in build, and the text, the
 * button's title and its action follow from it. Either action opens a second popup and gives it a
 * sender from closeAnd, so that confirming there sends the request and also closes this popup.
 */
#include "Component/Layout.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "UserData/RZMapUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Shop.h"
#include "Utils/Text.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/SmallPopup.h"
#include "Views/shop/Openers.h"

namespace {

enum Words { AskToUse = 501795, AskToBuy = 501796, Title = 501797 };

// The number of an offer in the shop, not of an item: the bag is searched by Item::Beer, so a
// change to what is offered concerns both.
constexpr int kStaminaOffer = 30020003;

/// Offers an item that restores stamina. If the player has none, offers to buy it.
class RZLackPhysicalPowerLayer : public SmallPopup {
public:
    explicit RZLackPhysicalPowerLayer(int stageId) : SmallPopup(Title, engine::kBlack), stageId_(stageId) {}

    void build() override {
        // The count decides, not whether the bag has a record: a count of 0 leads to buying.
        const bool hasItem = RZ::bag().getItemUserDataById(Item::Beer)->count >= 1;
        const auto stage = RZMapUserData::createWithIDC(stageId_);
        const Layout panel(background_.get());
        panel.move(titleLabel_.get(), {0.5f, 0.8f});
        // The order of the values matters: the stage's cost fills the first gap in the text and
        // the player's stamina the second.
        panel.text(fillFormat(getLanguageText(hasItem ? AskToUse : AskToBuy), stage->getCfgdata()->getPhysicalConsume(),
                              RZ::player().act),
                   {0.5f, 0.7f},
                   {.box = {0.8f, 0}, .horizontal = engine::HorizontalAlignment::Left, .anchor = {0.5f, 1}});
        panel.add(createCloseButton({.title = getLanguageText(Tip::No), .stretch = 2.5f}), {0.3f, 0.2f});
        // hasItem is captured by value, so the button does what its title says even if the bag
        // changes while the popup is open.
        panel.add(createButton({.title = getLanguageText(hasItem ? Tip::Use : Tip::Buy), .stretch = 2.5f},
                               [this, hasItem] {
                                   if (hasItem) {
                                       useItem();
                                   } else {
                                       buyItem();
                                   }
                               }),
                  {0.7f, 0.2f});
    }

private:
    void useItem() {
        // The :: is needed: inside the class, useItem alone means this method, which hides the
        // function that sends the request.
        LoadingLayer::showLayer(
            LoadingUseItemData::create(RZ::bag().getItemUserDataById(Item::Beer), closeAnd(::useItem)), this);
    }
    void buyItem() {
        // buyOffer is what the popup would use by default; it is passed explicitly so that
        // closeAnd can add the closing.
        LoadingLayer::pushLayer(
            LoadingBuyItemData::create(RZ::shop().getShopUserDataById(kStaminaOffer), closeAnd(buyOffer)), true);
    }
    /// Sends the request and closes the popup; the server's answer comes later.
    template <class Request>
    std::function<void(const Request&)> closeAnd(void (*ask)(const Request&)) {
        // The second popup keeps this function and may call it late. The sender is a plain
        // function pointer that doesn't depend on this popup; only the closing does, so that part
        // is wrapped in whileAlive.
        return
            [ask, close = whileAlive(this, [this] { doLeave(Closing::Cancelled); })](const Request& request) mutable {
                ask(request);
                close();
            };
    }

    int stageId_;
};

}  // namespace

LoadingData* LoadingLackPhysicalPowerData::create(int stageId) {
    return LoadingData::create({.name = "LoadingLackPhysicalPowerData",
                                .units = {spriteSheet("ui-common")},
                                .view = makeScreen<RZLackPhysicalPowerLayer>(stageId)});
}
