/*
 * Fills the list for pages that show usable items. createBagList() hands the list two functions:
 * one reads the matching items from the bag, the other has addGround() lay a plate into the row
 * and fillRow() put the item's parts on it. The count and the button ask the bag again later, so a
 * row stays right after its item has been used.
 */
#include "Views/shop/BagPage.h"

#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Pictures.h"
#include "Component/RecordList.h"
#include "Data/ItemType.h"
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/shop/Openers.h"

#include <algorithm>

namespace {
constexpr auto kCorner = "cell_corner_log.png";

bool canBeUsed(const RZItemUserData& item) {
    return item.getItemType() == ItemType::Consumable || item.getItemType() == ItemType::LockedBox;
}
}  // namespace

RowList* BagPage::createBagList(const BagLook& look) {
    const auto read = [isReversed = look.isNewestFirst] {
        RZ::Records<RZItemUserData> items;
        std::ranges::copy_if(RZ::bag().getItemDatas(), std::back_inserter(items),
                             [](const auto& item) { return canBeUsed(*item); });
        if (isReversed) std::ranges::reverse(items);
        return items;
    };
    const auto [width, height] = background_->getContentSize();
    // Converts fractions of the page into fractions of a row, which is as wide as the view and
    // includes the gap. With a gap of 0.25, the plate takes 1 / 1.25 = 0.8 of the row's height,
    // and the remaining 0.2 is a quarter of the plate.
    const engine::Size ground{look.rowWidth / look.view.width, 1 / (1 + look.gap)};
    return createRecordList<RZItemUserData>(
        {width * look.view.width, height * look.view.height}, height * 0.85f / 3.5f * (1 + look.gap), read,
        [this, ground](const Layout& row, RZItemUserData* item) { fillRow(addGround(row, ground), item); });
}

Layout BagPage::addGround(const Layout& row, engine::Size size) {
    const Layout ground(row.plate("cellbg.png", size, {0.5f, 0}, {0.5f, 0}));
    addCorners(ground, kCorner);
    return ground;
}

void BagPage::fillRow(const Layout& ground, RZItemUserData* item) {
    const float top = 0.5f + 0.4f * ground.sizeOf("cellbg.png").height;
    const engine::Node* cell =
        ground.add(createItemCellByType(*item), {1.5f * ground.sizeOf(kCorner).width, top}, {0, 1});
    const engine::Node* name =
        ground.text(item->name, {0.45f, top}, {.font = kBoldFont, .width = 0.48f, .anchor = {0, 0.5f}});
    // The cell hangs from `top` by its upper edge, so this distance is its full height. The other
    // parts are sized by it.
    const engine::Size size{ground.widthOf(cell), top - ground.under(cell).y};

    // The name is centred on `top`, so the distance to its lower edge is only half its height.
    const float nameHeight = 2 * (top - ground.under(name).y);
    const Layout count(ground.plate("value_bg.png", {1.2f * size.width, nameHeight}, ground.under(cell), {0.5f, 1}));
    follow(count.text("", {0.5f, 0.5f}, {.size = 25, .color = engine::kWhite}),
           [item] { return getLanguageText(Tip::Owned) + " " + std::to_string(RZ::Bag::countOf(*item)); });

    const Layout words(ground.plate("des_white_bg.png", {3.1f * size.width, 0.6f * size.height},
                                    {ground.on(cell, {1, 0}).x, ground.under(name).y}, {0, 1}));
    // The box is a fraction of the plate. Since the plate is 3.1 cells wide and 0.6 high, the text
    // gets 3 cells by 0.55.
    words.text(item->getDescription(), {0.5f, 0.5f},
               {.size = 25, .box = {3 / 3.1f, 0.55f / 0.6f}, .horizontal = engine::HorizontalAlignment::Left});

    auto* button = createButton({.title = getLanguageText(Tip::Use), .stretch = 5},
                                [this, item] { LoadingLayer::showLayer(LoadingUseItemData::create(item), this); });
    ground.add(button, {0.9f, 0.1f}, {1, 0});
    // A row whose count has fallen to 0 stays in place, so its button has to be disabled here.
    disableWhileAsked(button, kItemUse, [item] { return RZ::Bag::countOf(*item) > 0; });
}

void BagPage::addDownArrow() {
    Layout(background_.get()).picture("ico_down_normal.png", {0.5f, 0.06f}, {0.5f, 1});
}
