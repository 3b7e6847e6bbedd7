#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZPropNumber.h"
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/Openers.h"

namespace {

enum Words { Title = 500040, Explanation = 501615 };

constexpr int kLargeTicket = 30013302, kSmallTicket = 30013301;
constexpr engine::Color kRed{200, 20, 10};

/// Offers the two items that restore energy. Who has none of one is led to the shop.
class RZTwoItemLayer : public RZBaseLayer {
public:
    bool init() override { return RZBaseLayer::init(getLanguageText(Title)); }

    void build() override {
        const Layout panel(background_.get());
        panel.picture("fico_jinli.png", {0.19f, 0.77f})->setScale(1.7f);
        auto* bar = panel.add(
            RZPropNumber::create("propinfo_bg.png", "propinfo_rbar.png", "", kPropNumberBar, RZ::player().energyMax),
            {0.54f, 0.77f});
        bar->setScale(1.8f);
        bar->setLabelType(kPropNumberValueOfMax);
        bar->scaleLabel(0.65f);
        follow(
            bar, [] { return RZ::player().energy; }, [](RZPropNumber* shown, int energy) { shown->setValue(energy); });
        panel.text(
            getLanguageText(Explanation), {0.5f, 0.69f},
            {.font = kBoldFont, .size = 25, .box = {0.76f, 0.1f}, .vertical = engine::VerticalAlignment::Center});
        addTicket(panel, kLargeTicket, 0.53f);
        addTicket(panel, kSmallTicket, 0.32f);
        panel.add(createLeaveButton(Tip::Leave, 6, Closing::Confirmed), {0.5f, 0.14f});
    }

private:
    void addTicket(const Layout& panel, int id, float height) {
        const engine::Ref<RZItemUserData> item = RZ::bag().getItemUserDataById(id);
        const Layout plate(panel.plate("cellbg.png", {0.77f, 0.19f}, {0.5f, height}));
        plate.add(createItemCellByType(*item, {.scale = 1.2f}), {0.17f, 0.5f});
        plate.text(item->name, {0.33f, 0.9f}, {.font = kTitleFont, .size = 36, .anchor = {0, 1}});
        plate.picture("item_numico.png", {0.33f, 0.35f}, {0, 0.5f});
        follow(plate.text("", {0.44f, 0.35f}, {.font = kBoldFont, .anchor = {0, 0.5f}}),
               [item] { return "x " + std::to_string(item->count); });

        const bool isForSale = item->getCfgdata()->getInShop();
        const auto isBought = [item, isForSale] { return item->count < 1 && isForSale; };
        auto* button = createButton({.stretch = 3.6f}, [item, isBought] {
            if (isBought()) return LoadingLayer::pushScene(LoadingShopData::create());
            useItem({.itemGuid = item->guid});
        });
        plate.add(button, {0.95f, 0.32f}, {1, 0.5f});
        follow(button, isBought, [](RZControlButton* shown, bool buys) {
            shown->setTitleForState(getLanguageText(buys ? Tip::Buy : Tip::Use), engine::ControlState::Normal);
        });
        const auto isNeeded = [] { return RZ::player().energy < RZ::player().energyMax; };
        closeWhileAsked(button, kItemUse, [=] { return isNeeded() && (item->count > 0 || isForSale); });
    }
};

}  // namespace

LoadingData* LoadingTwoItemData::create() {
    return LoadingData::create({.name = "LoadingTwoItemData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZTwoItemLayer>()});
}
