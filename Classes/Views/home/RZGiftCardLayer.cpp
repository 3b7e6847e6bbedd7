/*
 * Lets the player type a code, sends it to the server and reports the result. `build` lays out the
 * input, the button and a hidden failure text; `exchange` sends what has been typed and handles
 * the answer. The answer may come after the popup has closed, so its handler touches the popup
 * only through a guarded callback.
 */
#include "Component/Layout.h"
#include "Component/RZConfirmSprite.h"
#include "Data/Tips.h"
#include "Protocol/GiftExchangeRequest.h"
#include "Protocol/GiftExchangeResponse.h"
#include "Utils/Colors.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/SmallPopup.h"
#include "Views/home/Openers.h"
#include "engine/controls/EditBox.h"

namespace {

constexpr int kTitle = 502067, kCaption = 502066, kPrompt = 502065;
constexpr int kExchanged = 502064, kFailed = 502063;
constexpr int kLongestCode = 20;
constexpr auto kExchange = "gift code";

/// Exchanges a code for a gift.
class RZGiftCardLayer : public SmallPopup, engine::EditBoxDelegate {
public:
    RZGiftCardLayer() : SmallPopup(kTitle) {}
    void build() override;

private:
    void editBoxTextChanged(engine::EditBox*, const std::string&) override { failure_->setVisible(false); }
    void exchange();

    engine::Ref<engine::EditBox> code_;
    engine::Ref<engine::Label> failure_;  ///< hidden as soon as the player changes the code
};

void RZGiftCardLayer::build() {
    const Layout panel(background_.get());
    panel.move(titleLabel_.get(), {0.5f, 0.8f});
    panel.move(closeButton_.get(), {0.87f, 0.85f});

    const auto [width, height] = background_->getContentSize();
    code_ = engine::EditBox::create({width / 2 * 1.1f, height / 15 * 1.1f},
                                    engine::NineSliceSprite::createWithSpriteFrameName("prop_border.png"));
    code_->setFontColor(engine::kBlack);
    code_->setPlaceHolder(getLanguageText(kPrompt));
    code_->setPlaceholderFontColor(engine::kBlack);
    code_->setMaxLength(kLongestCode);
    code_->setDelegate(this);
    panel.add(code_.get(), {0.6f, 0.6f});
    // The caption's right edge is anchored to the middle of the input's left edge, so a longer
    // translation grows to the left and doesn't cover the input.
    panel.text(getLanguageText(kCaption), panel.on(code_.get(), {0, 0.5f}), {.size = 25, .anchor = {1, 0.5f}});
    failure_ = panel.text(getLanguageText(kFailed), {0.5f, 0.4f}, {.size = 25, .color = kWarningRed});
    failure_->setVisible(false);
    auto* confirm = createButton({.title = getLanguageText(Tip::Confirm), .stretch = 5}, [this] { exchange(); });
    panel.add(confirm, {0.5f, 0.2f});
    // `exchange` asks with the same key. The two must match, or the button wouldn't be tied to the
    // request.
    disableWhileAsked(confirm, kExchange);
}

/// A code can be used only once, so the result shows even if the popup has been closed.
void RZGiftCardLayer::exchange() {
    // `mark` is the only part that needs the popup. The dialogs below don't use `this`, so they
    // can still open without it.
    const auto tell = [mark = whileAlive(this, [this](bool hasFailed) { failure_->setVisible(hasFailed); })](
                          const RZ::GiftExchangeResponse& answer) mutable {
        // Called for success too, which hides the text that an earlier failure may have left.
        mark(!answer.isSuccess);
        if (answer.isSuccess) {
            RZConfirmSprite::show(getLanguageText(kExchanged));
        } else {
            RZTipHelper::confirm(answer.errorUnit);
        }
    };
    askServer(RZ::GiftExchangeRequest{code_->getText()}, {.key = kExchange, .answers = {tell}});
}

}  // namespace

LoadingData* LoadingGiftCardData::create() {
    return LoadingData::create(
        {.name = "LoadingGiftCardData", .units = {spriteSheet("ui-common")}, .view = makeScreen<RZGiftCardLayer>()});
}
