#include "Views/forge/RZCardMenuPanelBar.h"

#include "Component/Buttons.h"
#include "Component/Layout.h"
#include "Component/TouchBeside.h"
#include "engine/actions/Actions.h"

#include <algorithm>

namespace {

struct Mode {
    CardMakeTypeEnum type;
    const char* frame;
    int functionId;
};
/// From left to right, roughly in the order in which players unlock the modes.
constexpr Mode kModes[] = {
    {kCardMakeEat, "menu_eat.png", 70014005},        {kCardMakeSkill, "menu_merge.png", 70014001},
    {kCardMakeEvolve, "menu_evolve.png", 70014002},  {kCardMakeReincarnate, "menu_samsara.png", 70014006},
    {kCardMakeEmpower, "menu_strong.png", 70014003}, {kCardMakeCompound, "menu_compound.png", -1},
    {kCardMakeSell, "menu_sell.png", 70013003}};

constexpr float kGap = 0.05f;  ///< as a fraction of a button's width

}  // namespace

int getModeFunction(CardMakeTypeEnum mode) {
    return std::ranges::find(kModes, mode, &Mode::type)->functionId;
}

RZCardMenuPanelBar* RZCardMenuPanelBar::create(float windowWidth, CardMakeTypeEnum current,
                                               const ActionFor& actionFor) {
    return engine::createObject<RZCardMenuPanelBar>(windowWidth, current, actionFor);
}

bool RZCardMenuPanelBar::init(float windowWidth, CardMakeTypeEnum current, const ActionFor& actionFor) {
    auto* board = engine::Sprite::createWithSpriteFrameName("menubar_bg.png");
    if (!TouchShield::init(board->getContentSize())) return false;
    const Layout bar(this);
    bar.add(board, {0.5f, 0.5f});
    handle_ = createStrokeButton({.frame = "menu_open.png"}, {this, &RZCardMenuPanelBar::showMenu});
    handle_->enableWhile([this] { return isEnabled_ || isOpened_; });
    const float handle = bar.widthOf(handle_.get());
    bar.add(handle_.get(), {0.1f - handle / 2, 0.5f});

    const float gap = kGap * bar.sizeOf("menu_merge.png").width;
    float x = 1.0f / 9 - gap;
    for (const Mode& mode : kModes) {
        const std::string frame = mode.frame, name = frame.substr(0, frame.find('.'));
        // The current mode's button is disabled, but looks pressed.
        auto* button = createStrokeButton({.frame = frame,
                                           .disabledFrame = mode.type == current ? name + "_sel.png" : "",
                                           .functionId = mode.functionId},
                                          actionFor(mode.type));
        // `setSelected` disables the current mode's button. The button for fragments stays enabled on its own page,
        // since it loads that page again.
        button->setSelected(mode.type == current && mode.type != kCardMakeCompound);
        button->setTouchEnabled(false);
        bar.add(button, {x, 0.5f}, {0, 0.5f});
        modes_.emplace_back(button);
        x += bar.widthOf(button) + gap;
        slide_ += button->getContentSize().width;
    }

    addChild(TouchBeside::create([this] {
        if (isOpened_) showMenu();
    }));
    foldedX_ = windowWidth - 2 * handle_->getContentSize().width;
    setIgnoresAnchorForPosition(false);
    setAnchorPoint(0, 0.5f);
    setPosition(foldedX_, 0);
    return true;
}

void RZCardMenuPanelBar::showMenu() {
    isOpened_ = !isOpened_;
    handle_->setRotation(isOpened_ ? 180 : 0);
    // A touch on the folded bar opens it, and must not press a button.
    for (const auto& mode : modes_) mode->setTouchEnabled(isOpened_);
    stopAllActions();
    const float y = getPosition().y, open = foldedX_ - slide_;
    if (!isOpened_) return void(runAction(engine::MoveTo::create(0.25f, {foldedX_, y})));
    runAction(engine::Sequence::create(engine::MoveTo::create(0.25f, {open - slide_ * 0.1f, y}),
                                       engine::DelayTime::create(0.2f), engine::MoveTo::create(0.15f, {open, y})));
}

void RZCardMenuPanelBar::clearUIArrow() {
    for (const auto& mode : modes_) mode->setIsUIArrowCond(false);
}

bool RZCardMenuPanelBar::onTouchBegan(engine::Touch& touch) {
    const auto isUnderFinger = [&](const auto& button) { return button->containsPoint(touch.getLocation()); };
    // A touch on a button that is disabled opens or folds the bar. While the bar slides, its buttons may move under the
    // finger: `tryPress` returns false for a second tap that was made by accident.
    if (std::ranges::any_of(modes_, isUnderFinger) && touch.tryPress()) showMenu();
    return true;
}
