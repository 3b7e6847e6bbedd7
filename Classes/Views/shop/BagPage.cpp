#include "Views/shop/BagPage.h"

#include "Component/Follow.h"
#include "Component/RecordList.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/shop/GoodsRow.h"
#include "Views/shop/Openers.h"

#include <algorithm>

namespace {

constexpr auto kLeft = engine::HorizontalAlignment::Left;

bool canBeUsed(const RZItemUserData& item) {
    return RZ::Bag::countOf(item) > 0 &&
           (item.getItemType() == ItemType::Consumable || item.getItemType() == ItemType::LockedBox);
}

}  // namespace

RowList* BagPage::createBagList(engine::Size viewSize, Order order) {
    const auto read = [order] {
        RZ::Records<RZItemUserData> items;
        for (const auto& item : RZ::bag().getItemDatas()) {
            if (canBeUsed(*item)) items.push_back(item);
        }
        if (order == Order::NewestFirst) std::ranges::reverse(items);
        return items;
    };
    const float rowHeight = background_->getContentSize().height * 0.24f;
    return createRecordList<RZItemUserData>(viewSize, rowHeight, read,
                                            [this](const Layout& row, RZItemUserData* item) { fillRow(row, item); });
}

void BagPage::fillRow(const Layout& row, RZItemUserData* item) {
    const GoodsRow plate(row, *item);
    const Layout count(plate.plate("value_bg.png", {0.2f, 0.16f}, {0.13f, 0.17f}));
    follow(count.text("", {0.5f, 0.5f}, {.size = 25, .color = engine::kWhite}),
           [item] { return getLanguageText(Tip::Owned) + " " + std::to_string(RZ::Bag::countOf(*item)); });

    const Layout words(plate.plate("des_white_bg.png", {0.7f, 0.33f}, {GoodsRow::kTextStart, 0.75f}, {0, 1}));
    words.text(item->getDescription(), {0.5f, 0.5f},
               {.size = 25, .box = {0.94f, 0.9f}, .horizontal = kLeft, .vertical = engine::VerticalAlignment::Center});

    auto* button = createButton({.title = getLanguageText(Tip::Use), .stretch = 4},
                                [this, item] { LoadingLayer::showLayer(LoadingUseItemData::create(item), this); });
    plate.add(button, {0.95f, 0.06f}, {1, 0});
    closeWhileAsked(button, kItemUse);
}
