#include "Component/RZChooseSprite.h"

#include "Component/Buttons.h"
#include "Data/Tips.h"
#include "Views/Layout.h"
#include "engine/drawing/NineSliceSprite.h"

#include <algorithm>

using engine::Label;
using engine::NineSliceSprite;
using engine::Size;
using engine::TableView;
using engine::TableViewCell;

namespace {

constexpr int kTouchPriority = -128, kInnerPriority = -129;
constexpr int kTextTag = 30, kMarkTag = 10;
constexpr engine::Color kChosen{0, 130, 0};

/// Takes the touches beside the chooser, and closes it with the first.
class Surroundings : public engine::Layer {
public:
    bool init() override {
        if (!Layer::init()) return false;
        setTouchPriority(kTouchPriority);
        setTouchEnabled(true);
        return true;
    }
    bool onTouchBegan(engine::Touch& touch) override {
        engine::Node* chooser = getParent();
        const engine::Rect area{{}, chooser->getContentSize()};
        if (!area.contains(chooser->convertTouchToNodeSpace(touch))) chooser->removeFromParent();
        return true;
    }
};

}  // namespace

RZChooseSprite* RZChooseSprite::createWithChooseData(Options options, Selected onSelected) {
    auto* made = engine::createObject<RZChooseSprite>();
    made->options_ = std::move(options);
    made->onSelected_ = std::move(onSelected);

    auto* background = NineSliceSprite::createWithSpriteFrameName("announcement_scale_bg.png");
    const Size piece = background->getOriginalSize();
    const Size size{7 * piece.width, 2 * piece.height};
    made->setContentSize(size);
    background->setPreferredSize(size);
    made->addChild(engine::createObject<Surroundings>());

    const Layout panel(made);
    panel.add(background, {0.5f, 0.5f});
    made->table_ = TableView::create(made, {0.9f * size.width, 0.6f * size.height});
    made->table_->setTableDelegate(made);
    made->table_->setFillOrder(TableView::FillOrder::TopDown);
    made->table_->setTouchPriority(kInnerPriority);
    panel.add(made->table_.get(), {0.5f, 0.6f});
    for (const auto& [title, x] : {std::pair(500100, 0.25f), {500101, 0.75f}}) {
        auto* button = createStrokeButton({.title = getLanguageText(title), .stretch = 4.8f},
                                          {made, &RZChooseSprite::itemPressed});
        button->setTouchPriority(kInnerPriority);
        panel.add(button, {x, 0.2f});
    }
    return made;
}

void RZChooseSprite::itemPressed() {
    const engine::Ref<RZChooseSprite> keeper(this);
    const auto chosen =
        std::find_if(options_.rbegin(), options_.rend(), [](const auto& one) { return one->isSelected; });
    if (onSelected_) onSelected_(chosen == options_.rend() ? nullptr : chosen->get());
    removeFromParent();
}

Size RZChooseSprite::cellSizeForIndex(TableView* table, int) {
    const Size list = table->getViewSize();
    return {list.width, list.height / 4};
}

TableViewCell* RZChooseSprite::cellAtIndex(TableView* table, int index) {
    TableViewCell* cell = table->dequeueCell();
    if (!cell) {
        cell = TableViewCell::create();
        cell->setContentSize(cellSizeForIndex(table, index));
        const Layout row(cell);
        row.text("", {0.06f, 0.5f}, {.anchor = {0, 0.5f}})->setTag(kTextTag);
        row.picture("choose_border.png", {0.9f, 0.5f});
        row.picture("choose_seletecd.png", {0.9f, 0.5f})->setTag(kMarkTag);
    }
    const RZChooseData& option = *options_[index];
    auto* text = static_cast<Label*>(cell->getChildByTag(kTextTag));
    text->setString(option.text);
    text->setColor(option.isSelected ? kChosen : engine::kBlack);
    cell->getChildByTag(kMarkTag)->setVisible(option.isSelected);
    return cell;
}

void RZChooseSprite::cellTouched(TableView* table, TableViewCell* cell) {
    const int chosen = cell->getIndex();
    for (int i = 0; i < numberOfCells(table); ++i) {
        if (std::exchange(options_[i]->isSelected, i == chosen) != (i == chosen)) table->updateCellAtIndex(i);
    }
}
