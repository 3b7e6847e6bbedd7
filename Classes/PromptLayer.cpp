/*
 * Shows a text in a black band over the darkened screen and, after `setRetry`, the choice to try
 * again or quit. The band's height depends on both the text and the choices, so `setInfo` and
 * `setRetry` each end with `arrange`.
 */
#include "PromptLayer.h"

#include "Utils/Colors.h"
#include "Utils/FontSizes.h"
#include "engine/controls/Menu.h"
#include "engine/scene/Director.h"

using engine::Director;

namespace {
constexpr std::uint8_t kDim = 180;
}  // namespace

PromptLayer* PromptLayer::create() {
    return engine::createObject<PromptLayer>();
}

bool PromptLayer::init() {
    if (!Layer::init()) return false;
    setTouchPriority(getTouchPriority() - 1);
    setTouchEnabled(true);
    addChild(engine::ColorLayer::create(engine::kBlack, kDim));

    const engine::Size window = Director::shared().getWinSize();
    // Has no size yet; `arrange` sets it once the label exists.
    band_ = engine::ColorLayer::create(engine::kBlack, 255, {});
    addChild(band_.get());
    infoLabel_ = engine::Label::create("", "Arial", static_cast<float>(fontSize36()), {window.width * 0.94f, 0});
    addChild(infoLabel_.get());
    arrange();
    return true;
}

void PromptLayer::setInfo(const std::string& text) {
    infoLabel_->setString(text);
    arrange();
}

void PromptLayer::setRetry(std::function<void()> retry) {
    const auto choice = [](const char* text, std::function<void()> action) {
        auto* label = engine::Label::create(text, "Arial-BoldMT", static_cast<float>(fontSize40()));
        label->setColor(getGoldColor());
        return engine::MenuItemLabel::create(label, [action = std::move(action)](auto*) { action(); });
    };
    auto* again = choice("重试", [this, retry = std::move(retry)] {
        // Leaving the parent may release the last reference to this layer, and with it the running
        // function and `retry`. The keeper holds them until `retry` returns.
        const engine::Ref<PromptLayer> keeper(this);
        removeFromParent();
        retry();
    });
    auto* quit = choice("退出", [] { Director::shared().end(); });
    const float reach = getContentSize().width / 5;
    again->setPositionX(-reach);
    quit->setPositionX(reach);
    // A second call replaces the earlier choices instead of adding to them.
    if (choices_) choices_->removeFromParent();
    choices_ = engine::Menu::create({again, quit});
    addChild(choices_.get());
    arrange();
}

/// The band is as high as what it holds.
void PromptLayer::arrange() {
    const float line = static_cast<float>(scaledFontSize(50));
    const float choices = choices_ ? line * 2 : 0;
    // With a line of 50 and a label 40 high, the text part is 65 and the choices take 100. In a
    // window 765 high the band then reaches from 300 to 465, with the choices centred at 350 and
    // the text at 432.5.
    const float text = std::max(line, infoLabel_->getContentSize().height + line / 2);
    const engine::Size window = getContentSize();
    const float bottom = (window.height - text - choices) / 2;
    band_->setContentSize({window.width, text + choices});
    band_->setPosition(0, bottom);
    infoLabel_->setPosition(window.width / 2, bottom + choices + text / 2);
    if (choices_) choices_->setPosition(window.width / 2, bottom + choices / 2);
}

bool PromptLayer::onTouchBegan(engine::Touch&) {
    if (exitOnTouch_) Director::shared().end();
    return true;
}
