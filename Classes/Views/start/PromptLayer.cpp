#include "Views/start/PromptLayer.h"

#include "Component/Buttons.h"
#include "Utils/Fonts.h"
#include "Utils/Resources.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/scene/Director.h"

#include <utility>

using engine::Director;

namespace {
constexpr std::uint8_t kDim = 180;
constexpr float kBandHeight = 50, kFontSize = 40;  ///< the same in every resolution
constexpr auto kUnread = "unread";
}  // namespace

PromptLayer* PromptLayer::create() {
    return engine::createObject<PromptLayer>();
}

bool PromptLayer::init() {
    if (!Layer::init()) return false;
    setTouchEnabled(true);
    addChild(engine::ColorLayer::create(engine::kBlack, kDim));

    const engine::Size window = Director::shared().getWinSize();
    band_ = engine::ColorLayer::create(engine::kBlack, 255, {});
    addChild(band_.get());
    infoLabel_ = engine::Label::create("", kTextFont, kFontSize, {window.width * 0.94f, 0});
    addChild(infoLabel_.get());
    arrange();
    return true;
}

void PromptLayer::setInfo(const std::string& text) {
    infoLabel_->setString(text);
    arrange();
}

void PromptLayer::setRetry(std::function<void()> retry) {
    setChoices({{"重试", std::move(retry)}, {"退出", [] { Director::shared().end(); }}});
}

void PromptLayer::setCancel(std::function<void()> cancel) {
    setChoices({{"取消", std::move(cancel)}});
}

void PromptLayer::setChoices(const Choices& choices) {
    // The screens before the game haven't loaded the sheet with the buttons.
    engine::SpriteFrameCache::shared().addSpriteFramesWithFile(getResourcePath("ui/ui-common.plist"));
    if (choices_) choices_->removeFromParent();
    choices_ = engine::Node::create();
    addChild(choices_.get());
    // `costs` is set so that quick taps are ignored. They would close a message that the player hasn't read.
    Director::shared().touchDispatcher().noteChange();
    const float step = getContentSize().width * 0.4f;
    float x = -step * static_cast<float>(choices.size() - 1) / 2;
    for (const auto& [title, choose] : choices) {
        const auto close = [this, choose] {
            const engine::Ref<PromptLayer> keeper(this);
            removeFromParent();
            choose();
        };
        RZControlButton* button = createStrokeButton({.title = title, .stretch = 4, .costs = true}, {this, close});
        button->setPositionX(x);
        choices_->addChild(button);
        x += step;
    }
    arrange();
}

void PromptLayer::setExit(bool exit) {
    exitOnTouch_ = exit;
    // Players keep tapping while nothing responds. They must have time to read the message before a touch ends the
    // game.
    markFor(kUnread, 1);
    Director::shared().touchDispatcher().noteChange();
}

void PromptLayer::onEnter() {
    Layer::onEnter();
    setExit(exitOnTouch_);
}

/// Places the text and the buttons, and makes the band high enough for them.
void PromptLayer::arrange() {
    const float choices = choices_ ? scaledFontSize(100) : 0;
    const float text = std::max(kBandHeight, infoLabel_->getContentSize().height);
    const engine::Size window = getContentSize();
    const float bottom = (window.height - text - choices) / 2;
    band_->setContentSize({window.width, text + choices});
    band_->setPosition(0, bottom);
    infoLabel_->setPosition(window.width / 2, bottom + choices + text / 2);
    if (choices_) choices_->setPosition(window.width / 2, bottom + choices / 2);
}

bool PromptLayer::onTouchBegan(engine::Touch& touch) {
    if (exitOnTouch_ && !isScheduled(kUnread) && touch.tryPress()) Director::shared().end();
    return true;
}
