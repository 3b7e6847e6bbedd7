#include "Views/framework/RZBaseLayer.h"

#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZTableView.h"
#include "Data/Tips.h"
#include "Socket/SocketHub.h"
#include "UserData/Preferences.h"
#include "Utils/Fonts.h"
#include "Utils/RZAction.h"
#include "Utils/RZDirector.h"
#include "Utils/Random.h"
#include "Utils/Resources.h"
#include "Utils/Sounds.h"
#include "engine/actions/Calls.h"
#include "engine/actions/Composed.h"
#include "engine/actions/Shapes.h"
#include "engine/scene/Director.h"

using engine::Node;
using engine::Ref;
using engine::Sequence;
using engine::Sprite;

namespace {

constexpr engine::Color kBackdrop{50, 50, 50};
constexpr int kBackdropOpacity = 127;
constexpr int kTitleOrder = 3;
constexpr float kTitleWidth = 0.5f;  ///< as a fraction of the panel's width; leaves room for the close button
constexpr int kCloseOrder = 21;

constexpr auto kAutoClose = "autoClose";
constexpr float kAutoCloseSeconds = 5;

/// The dark layer that a closing popup leaves behind. It fades slowly, because the page would flash if the next popup
/// of a queue has to load first.
class FadingDark : public engine::ColorLayer {
public:
    void onExit() override {
        // Another page has opened. When the player returns from there, this page must not be dark.
        setVisible(false);
        ColorLayer::onExit();
    }
};

}  // namespace

RZBaseLayer::~RZBaseLayer() {
    RZ::unregistDelegate(this);
}

bool RZBaseLayer::init() {
    return init(getLanguageText(Tip::GameName));
}

bool RZBaseLayer::init(const std::string& title) {
    return init("cardbg.png", title, true);
}

bool RZBaseLayer::init(const std::string& backgroundFile, const std::string& title, bool withTitleAndClose) {
    if (!initBackdrop(Sprite::create(getResourcePath(backgroundFile)))) return false;
    if (!withTitleAndClose) return true;
    writeTitle(title, 40, 0.86f);
    addCloseButton();
    return true;
}

bool RZBaseLayer::init(Sprite* background, const std::string& title, bool withTitleAndClose) {
    if (!initBackdrop(background)) return false;
    if (!withTitleAndClose) return true;
    writeTitle(title, 36, 0.89f);
    addCloseButton({0.85f, 0.85f});
    return true;
}

bool RZBaseLayer::initSmall(const std::string& title, engine::Color titleColor) {
    if (!init("scardbg.png", "", false)) return false;
    Layout(this).move(background_.get(), {0.5f, 0.5f});
    writeTitle(title, 40, 0.85f);
    titleLabel_->setColor(titleColor);
    return true;
}

bool RZBaseLayer::initnone() {
    auto* background = Node::create();
    background->setContentSize(RZDirector::sharedDirector()->getResource().contentSize);
    return initBackdrop(background);
}

bool RZBaseLayer::initBackdrop(Node* background) {
    if (!ColorLayer::initWithColor(kBackdrop, kBackdropOpacity)) return false;
    setTouchEnabled(true);
    background_ = background;
    Layout(this).add(background, {0.5f, 1}, {0.5f, 1});
    return true;
}

void RZBaseLayer::writeTitle(const std::string& title, int size, float height) {
    titleLabel_ = RZLabelTTF::createWithShadow(title, kTitleFont, scaledFontSize(size), 200, 2);
    shrinkToFit(titleLabel_.get(), {background_->getContentSize().width * kTitleWidth, 0});
    Layout(background_.get()).add(titleLabel_.get(), {0.5f, height})->setZOrder(kTitleOrder);
}

void RZBaseLayer::addCloseButton(engine::Point at) {
    closeButton_ = createCloseButton({.frame = "btn_close.png"});
    Layout(background_.get()).add(closeButton_.get(), at)->setZOrder(kCloseOrder);
}

void RZBaseLayer::setShowViewType(ShowViewTypeEnum type) {
    viewType_ = type;
    const bool stays = type == kShowViewReplaceScene;
    if (stays || !isAutoClose_ || !RZ::preferences().autoForward) return;
    scheduleOnce(
        kAutoClose, [this](float) { doLeave(Closing::Cancelled); }, kAutoCloseSeconds);
}

RZControlButton* RZBaseLayer::createLeaveButton(int title, float stretch, int result) {
    return createButton({.title = getLanguageText(title), .stretch = stretch}, [this, result] { doLeave(result); });
}

RZControlButton* RZBaseLayer::createCloseButton(const ButtonStyle& style) {
    return createStrokeButton(style, {this, [this] {
                                          if (!isLeaving_ && !engine::Director::shared().isChangingScene()) close();
                                      }});
}

void RZBaseLayer::addPageArrows(const Layout& panel, RZTableView* pages, engine::Point left, const std::string& kind,
                                float scale) {
    const auto addArrow = [&](const std::string& frame, int way, float x) {
        auto* arrow = createButton({.frame = frame + kind + ".png"},
                                   [pages, way] { pages->adjustScrollView(pages->getCurPage() + way, false); });
        arrow->setScale(scale);
        return panel.add(arrow, {x, left.y});
    };
    auto* previous = addArrow("arrow_l", -1, left.x);
    pages->setPageButton(previous, addArrow("arrow_r", 1, 1 - left.x));
}

bool RZBaseLayer::takePress() {
    if (isLeaving_ || engine::Director::shared().isChangingScene()) return false;
    playEffect("audio/click.mp3");
    unschedule(kAutoClose);
    return true;
}

std::string RZBaseLayer::nothingText(int tip) const {
    return loadingData_ && loadingData_->isIncomplete ? kNoAnswerText : getLanguageText(tip);
}

void RZBaseLayer::runCloseFunc(int result) {
    if (loadingData_) loadingData_->isClosing = true;
    if (const auto function = std::exchange(closeFunc_, nullptr)) function(result);
}

void RZBaseLayer::hear(RZ::MessageHandler handler) {
    handlers_.push_back(std::move(handler));
    RZ::registDelegate(this);
}

void RZBaseLayer::process(RZ::RZServerResponse* response) {
    const Ref<RZBaseLayer> keeper(this);
    for (const RZ::MessageHandler& handler : std::vector(handlers_)) handler.handle(*response);
}

// --- Leaving

void RZBaseLayer::doLeave(int result) {
    if (std::exchange(isLeaving_, true)) return;
    const Ref<RZBaseLayer> keeper(this);
    unschedule(kAutoClose);
    engine::Director::shared().touchDispatcher().cancelTouches();
    setTouchEnabled(false);
    fadeDark();
    runLeaveAnimation();
    // Called at once, not after the animation: the player can already use the page below, which must be up to date.
    runCloseFunc(result);
    if (leaveAnimation_ == Leaving::AtOnce) removeFromParent();
}

void RZBaseLayer::runLeaveAnimation() {
    auto* finish = engine::CallFunc::create([this] { removeFromParent(); });
    switch (leaveAnimation_) {
        case Leaving::AtOnce:
            break;
        case Leaving::Shrinks:
            onBeforeLeave();
            fadeOut(kShrinkSeconds / 2);
            runAction(Sequence::create(engine::ScaleTo::create(kShrinkSeconds / 2, 0.7f),
                                       engine::ScaleTo::create(kShrinkSeconds / 2, 0.3f), finish));
            break;
        case Leaving::Tumbles:
            onBeforeLeave();
            fadeOut(0.3f);
            const float angle = static_cast<float>(randomInt(40, 70)) * (randomInt(0, 2) ? 1 : -1);
            runAction(Sequence::create(
                engine::Spawn::create(engine::SkewTo::create(0.6f, 0, 2), engine::RotateTo::create(0.6f, angle),
                                      engine::ScaleTo::create(0.6f, -0.44f, 0.47f)),
                finish));
            break;
    }
}

/// Replaces the popup's dark background by a FadingDark, which stays in its place while the popup shrinks or
/// disappears.
void RZBaseLayer::fadeDark() {
    const std::uint8_t opacity = getOpacity();
    setOpacity(0);
    if (!isRunning()) return;
    auto* dark = engine::createObject<FadingDark>();
    dark->setColor(getColor());
    dark->setOpacity(opacity);
    dark->setPosition(getPosition());
    dark->runAction(Sequence::create(engine::FadeTo::create(kShrinkSeconds / 2, 0),
                                     engine::CallFunc::create([dark] { dark->removeFromParent(); })));
    getParent()->addChild(dark, getZOrder() - 1);
}

void RZBaseLayer::fadeOut(float seconds) {
    // While the popup shrinks, it stays in front of the next popup of its queue, but behind popups that already cover
    // it.
    const bool isOnTop = getParent() && getParent()->getChildren().back().get() == this;
    if (isOnTop) setZOrder(getZOrder() + 1);
    background_->runAction(Sequence::create(engine::DelayTime::create(seconds), RZFadeOutRemove::create(seconds)));
}

void RZBaseLayer::cleanup() {
    ColorLayer::cleanup();
    // If a popup is removed without `doLeave`, its `closeFunc` isn't called.
    closeFunc_ = nullptr;
}

void RZBaseLayer::onEnter() {
    ColorLayer::onEnter();
    // Fingers that hold something on the page below must not press it any more.
    engine::Director::shared().touchDispatcher().cancelTouches();
}

void RZBaseLayer::onExit() {
    // Another page covers this closing popup. It shouldn't be visible again when that page closes.
    if (isLeaving_ && viewType_ == kShowViewLayer) setVisible(false);
    ColorLayer::onExit();
}
