/*
 * Shows the gem slots and turns a tap into a call of `onChosen_` with the slot's colour. A slot's
 * index in `slots_` is its colour, so `init` must fill the list in that order before anything else
 * uses it. The touch methods keep the pressed slots in `pressed_` and redraw the highlights after
 * each change.
 */
#include "Views/forge/GemPanel.h"

#include "Component/Layout.h"
#include "Component/Pictures.h"

#include <algorithm>

GemPanel* GemPanel::create(engine::Size size, std::function<void(int colour)> onChosen) {
    return engine::createObject<GemPanel>(size, std::move(onChosen));
}

bool GemPanel::init(engine::Size size, std::function<void(int colour)> onChosen) {
    if (!Node::init()) return false;
    setContentSize(size);
    onChosen_ = std::move(onChosen);
    const Layout panel(this);
    panel.add(createColorRect(size, {50, 50, 50}, 100), {0.5f, 0.5f});
    for (int colour = 0; colour < ForgeChoice::kGemColours; ++colour) {
        // The middle of the slot's share of the width. Four colours would stand at 0.125, 0.375,
        // 0.625 and 0.875.
        const float x = (static_cast<float>(colour) + 0.5f) / ForgeChoice::kGemColours;
        slots_.emplace_back(panel.add(RZGemSprite::create(colour), {x, 0}, {0.5f, 0}));
        const Layout value(panel.picture("strong_value.png", {x, 1}, {0.5f, 1}));
        slots_.back()->setLabelValue(value.text("0", {0.5f, 0.5f}, {.size = 40}));
    }
    return true;
}

void GemPanel::show(const ForgeChoice& choice) {
    RZCardUserData* card = choice.getMain();
    setVisible(card != nullptr);
    for (int colour = 0; colour < ForgeChoice::kGemColours; ++colour) {
        slots_[colour]->show(card ? card->getGemUnitByIndex(colour) : nullptr, choice.getGemCount(colour),
                             choice.getGemCount());
    }
}

void GemPanel::showPressed() {
    for (int colour = 0; colour < ForgeChoice::kGemColours; ++colour) {
        slots_[colour]->getChildByTag(RZGemSprite::kHighlightTag)->setVisible(pressed_.contains(colour));
    }
}

int GemPanel::colourAt(engine::Point location) const {
    // A disabled slot counts as empty space, so `coversPoint` is false there too.
    const auto isThere = [&](const auto& slot) { return slot->getIsEnable() && slot->containsPoint(location); };
    const auto slot = std::ranges::find_if(slots_, isThere);
    return slot == slots_.end() ? -1 : static_cast<int>(slot - slots_.begin());
}

bool GemPanel::onTouchBegan(engine::Touch& touch) {
    if (!touch.tryPress()) return false;
    touch.setStep();
    const bool isTaken = pressed_.begin(touch, colourAt(touch.getLocation()));
    showPressed();
    return isTaken;
}

void GemPanel::onTouchEnded(engine::Touch& touch) {
    const auto colour = pressed_.end(touch);
    showPressed();
    // Chooses only if the finger is lifted over the slot where it began; sliding off gives up the
    // tap. The highlight is updated before the callback changes the choice.
    if (colour && slots_[*colour]->containsPoint(touch.getLocation())) onChosen_(*colour);
}

void GemPanel::onTouchCancelled(engine::Touch& touch) {
    pressed_.end(touch);
    showPressed();
}
