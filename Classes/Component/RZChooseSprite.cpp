/*
 * Assembles the chooser from a row list, two buttons and two touch layers, and keeps the choice in
 * the `isSelected` flags of the shared options. A touched row goes to `choose`, which rewrites the
 * flags and updates the rows that changed; `fillRow` draws a row from its flag. Both buttons end
 * in `itemPressed`, which searches the flags, reports the result and removes the chooser.
 */
#include "Component/RZChooseSprite.h"

#include "Component/Buttons.h"
#include "Component/TouchBeside.h"
#include "Component/TouchedItem.h"
#include "Data/Tips.h"
#include "Utils/Scales.h"

#include <algorithm>

using engine::Size;

namespace {

constexpr engine::Color kChosen{0, 255, 0};

/// Takes the touches beside the chooser, so that they don't reach the page behind it.
class Surroundings : public engine::Layer {
public:
    bool init() override {
        if (!Layer::init()) return false;
        setTouchEnabled(true);
        return true;
    }
    bool onTouchBegan(engine::Touch& touch) override {
        // The first tap of a double tap closes the chooser. `tryPress` makes the dispatcher ignore the second tap.
        if (!isTouchInside(getParent(), touch)) touch.tryPress();
        // Touches on the chooser itself are claimed too.
        return true;
    }
};

}  // namespace

RZChooseSprite* RZChooseSprite::createWithChooseData(Options options, OnSelected onSelected) {
    auto* made = engine::createObject<RZChooseSprite>();
    made->options_ = std::move(options);
    made->onSelected_ = std::move(onSelected);

    const Size size = Size{588, 440} * getResourceScale();
    made->setContentSize(size);
    made->addChild(engine::createObject<Surroundings>());
    made->addChild(TouchBeside::create([made] { made->removeFromParent(); }));

    const Layout panel(made);
    // A quarter of this height goes to each row: before scaling, 0.6 * 440 = 264, so a row is 66
    // high.
    const Size list{0.9f * size.width, 0.6f * size.height};
    made->list_ =
        RowList::create(list, list.height / 4, [made](const Layout& row, int index) { made->fillRow(row, index); });
    made->list_->setRowTouched([made](int index) { made->choose(index); });
    made->list_->show(made->options_.size());
    panel.add(made->list_.get(), {0.5f, 0.6f});
    for (const auto& [title, x] : {std::pair(Tip::Confirm, 0.25f), {Tip::Cancel, 0.75f}}) {
        auto* button = createStrokeButton({.title = getLanguageText(title), .stretch = 4.8f},
                                          {made, &RZChooseSprite::itemPressed});
        panel.add(button, {x, 0.2f});
    }
    return made;
}

void RZChooseSprite::itemPressed() {
    // The callback or the removal may drop the last other reference. Without this one, the object
    // and the running `onSelected_` could be destroyed before the method ends.
    const engine::Ref<RZChooseSprite> keeper(this);
    // The search runs from the back: if the caller passed several selected options, the last one
    // is reported.
    const auto chosen =
        std::find_if(options_.rbegin(), options_.rend(), [](const auto& one) { return one->isSelected; });
    if (onSelected_) onSelected_(chosen == options_.rend() ? nullptr : chosen->get());
    removeFromParent();
}

void RZChooseSprite::fillRow(const Layout& row, int index) const {
    const RZChooseData& option = *options_[index];
    row.text(option.text, {0, 0.5f}, {.color = option.isSelected ? kChosen : engine::kBlack, .anchor = {-0.5f, 0.5f}});
    // An anchor of 1.5 leaves half a picture's width free at the row's right edge. The picture for
    // the chosen state uses the same values, so both lie on the same spot.
    row.picture("choose_border.png", {1, 0.5f}, {1.5f, 0.5f});
    if (option.isSelected) row.picture("choose_seletecd.png", {1, 0.5f}, {1.5f, 0.5f});
}

void RZChooseSprite::choose(int index) {
    for (int i = 0; i < static_cast<int>(options_.size()); ++i) {
        // `exchange` stores the new flag and returns the old one. Going from row 1 to row 3
        // updates just these two; touching row 3 again updates none.
        if (std::exchange(options_[i]->isSelected, i == index) != (i == index)) list_->updateCellAtIndex(i);
    }
}
