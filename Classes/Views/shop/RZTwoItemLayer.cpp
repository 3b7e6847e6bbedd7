/*
 * Builds a popup with the player's energy bar above two ticket rows, each with a picture, a name,
 * the number owned and one button. build() places the fixed parts and calls addTicket for each
 * kind, which hands its row to addButton. Values that can change while the popup is open go
 * through follow(), which pairs a function that reads the value with one that shows it, so a
 * purchase or a use needs no refresh from here.
 */
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/RZPropNumber.h"
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Colors.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/Openers.h"

namespace {

enum Words { Title = 500040, Explanation = 501615, BuyMore = 501806 };

constexpr int kLargeTicket = 30013302, kSmallTicket = 30013301;

/// Offers the two tickets that restore energy. If the player has none of a kind and the shop sells it, the button leads
/// to the shop.
class RZTwoItemLayer : public RZBaseLayer {
public:
    bool init() override { return RZBaseLayer::init(getLanguageText(Title)); }

    void build() override {
        const Layout panel(background_.get());
        titleLabel_->setFontSize(static_cast<float>(scaledFontSize(46)));
        titleLabel_->setColor(kWarningRed);
        panel.move(titleLabel_.get(), {0.5f, 0.88f});
        panel.picture("fico_jinli.png", {0.17f, 0.79f})->setScale(2);
        auto* bar = panel.add(
            RZPropNumber::create("propinfo_bg.png", "propinfo_rbar.png", "", kPropNumberBar, RZ::player().energyMax),
            {0.52f, 0.79f});
        bar->setScale(2.5f);
        bar->setLabelType(kPropNumberValueOfMax);
        follow(
            bar, [] { return RZ::player().energy; }, [](RZPropNumber* shown, int energy) { shown->setValue(energy); });
        panel.text(getLanguageText(Explanation), {0.5f, 0.68f},
                   {.font = kBoldFont,
                    .size = 25,
                    .box = {0.72f, panel.fromWidth(0.17f)},
                    .vertical = engine::VerticalAlignment::Center});
        addTicket(panel, kLargeTicket, 0.52f);
        addTicket(panel, kSmallTicket, 0.3f);
        panel.add(createLeaveButton(Tip::Leave, 6, Closing::Confirmed), {0.5f, 0.15f});
    }

private:
    void addTicket(const Layout& panel, int id, float height) {
        const engine::Ref<RZItemUserData> item = RZ::bag().getItemUserDataById(id);
        auto* picture = createItemCellByType(*item, {.scale = 1.76f * 0.8f});
        const auto width = background_->getContentSize().width;
        // The row is as wide as the panel and as tall as the picture. The positions below are
        // fractions of this size.
        const engine::Size size{width, picture->getContentSize().height};
        // The strip ends at the panel's rim.
        panel.add(createColorRect({width * 0.9f, size.height}, {50, 50, 50}, 80), {0.5f, height});
        // This second rectangle has the full width, unlike the strip above, so x in the row equals
        // x in the panel: 0.25 is a quarter of the panel.
        const Layout ticket(panel.add(createColorRect(size, {50, 50, 50}, 0), {0.5f, height}));
        ticket.add(picture, {0.25f, 0.5f});
        const engine::Node* name =
            ticket.text(item->name, {0.42f, 0.95f}, {.font = kBoldFont, .size = 40, .width = 0.5f, .anchor = {0, 1}});
        // The bracket is the name's height, measured from its top at 0.95. A name that ends at
        // 0.65 is 0.3 high, so the count starts at 1 - 1.4 * 0.3 = 0.58. A longer name that wraps
        // pushes the count further down.
        const float rowTop = 1 - 1.4f * (0.95f - ticket.under(name).y);
        const engine::Node* box = ticket.picture("item_numico.png", {0.42f, rowTop}, {0, 1});
        const engine::Node* times = ticket.picture("item_xs.png", ticket.on(box, {1, 1}), {0, 1});
        follow(ticket.text("", ticket.on(times, {1, 1}),
                           {.font = kBoldFont, .size = 40, .width = 0.08f, .anchor = {0, 1}}),
               [item] { return item->count; });
        addButton(ticket, item);
    }

    void addButton(const Layout& ticket, const engine::Ref<RZItemUserData>& item) {
        const bool isForSale = item->getCfgdata()->getInShop();
        // Reads the count on each call, but uses the shop flag from the time of building. With no
        // ticket and none for sale this is false, so the button says "use", and the condition at
        // the end of this method disables it.
        const auto isBought = [item, isForSale] { return item->count < 1 && isForSale; };
        auto* button = createButton({.stretch = 4}, [item, isBought] {
            if (isBought()) return LoadingLayer::pushScene(LoadingShopData::create());
            useItemQuietly({.itemGuid = item->guid});
        });
        ticket.add(button, {0.9f, 0.05f}, {1, 0});
        // The button is created without a title, so the first call supplies it. `toBuy` changes
        // after that call: a player who starts with none sees Buy, then Use once he has a ticket,
        // and BuyMore when it is gone. One who starts with tickets never sees Buy.
        follow(button, isBought, [toBuy = int{Tip::Buy}](RZControlButton* shown, bool buys) mutable {
            shown->setTitle(getLanguageText(buys ? toBuy : Tip::Use));
            toBuy = BuyMore;
        });
        const auto isNeeded = [] { return RZ::player().energy < RZ::player().energyMax; };
        // Full energy disables the button for buying too. Below the maximum, either a ticket in
        // the bag or one for sale is enough.
        disableWhileAsked(button, kItemUse, [=] { return isNeeded() && (item->count > 0 || isForSale); });
    }
};

}  // namespace

LoadingData* LoadingTwoItemData::create() {
    return LoadingData::create({.name = "LoadingTwoItemData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZTwoItemLayer>()});
}
