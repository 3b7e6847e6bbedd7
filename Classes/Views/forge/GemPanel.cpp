#include "Views/forge/GemPanel.h"

#include "Component/Layout.h"
#include "Component/Pictures.h"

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

bool GemPanel::onTouchBegan(engine::Touch& touch) {
    if (!isVisible()) return false;
    for (int colour = 0; colour < ForgeChoice::kGemColours; ++colour) {
        const RZGemSprite& slot = *slots_[colour];
        if (!slot.getIsEnable() || !slot.containsPoint(touch.getLocation())) continue;
        const bool isTaken = pressed_.begin(touch, colour);
        touch.setStep();
        showPressed();
        return isTaken;
    }
    return false;
}

void GemPanel::onTouchEnded(engine::Touch& touch) {
    const auto colour = pressed_.end(touch);
    showPressed();
    if (colour && slots_[*colour]->containsPoint(touch.getLocation())) onChosen_(*colour);
}

void GemPanel::onTouchCancelled(engine::Touch& touch) {
    pressed_.end(touch);
    showPressed();
}
