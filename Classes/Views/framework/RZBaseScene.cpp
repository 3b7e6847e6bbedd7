/*
 * Builds the frame of a full page from sprites placed around the content, and handles leaving the
 * page. The `init` overloads end in the one with four arguments, which creates the wall, bars and
 * foot. The corner buttons come later, in `setShowViewType`, because their look depends on whether
 * another page lies below. Leaving goes from `close` through `doLeave`, which calls the opener's
 * function and then either pops this scene or hands over to `goHome`. `isLeaving_` is what keeps a
 * second call from starting that again.
 */
#include "Views/framework/RZBaseScene.h"

#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Utils/Fonts.h"
#include "Utils/RZDirector.h"
#include "Utils/Resources.h"
#include "Utils/Sounds.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/scene/Director.h"

using engine::Director;
using engine::Size;
using engine::Sprite;

namespace {

// Higher orders are drawn in front: the bars cover the pillars, the foot covers both, and the
// corner buttons stay above them all. The negative order puts the wall behind.
constexpr int kWallOrder = -1;
constexpr int kPillarOrder = 2;
constexpr int kBarOrder = 3;
constexpr int kFootOrder = 30;
constexpr int kButtonOrder = 130;

/// If the window's height is at least this multiple of its width, there is room for another picture below the content.
constexpr float kLongScreen = 1.6f;

Sprite* add(engine::Node* parent, Sprite* sprite, engine::Point anchor, engine::Point position, int order) {
    sprite->setAnchorPoint(anchor);
    sprite->setPosition(position);
    parent->addChild(sprite, order);
    return sprite;
}

}  // namespace

bool RZBaseScene::init() {
    return init(getLanguageText(Tip::GameName));
}

bool RZBaseScene::init(const std::string& title) {
    return init("bg.png", title, "main_topbar.png", "main_bottombar.png");
}

bool RZBaseScene::initNoneBottom(const std::string& title) {
    return init("bg.png", title, "main_topbar.png", "");
}

bool RZBaseScene::init(const std::string& backgroundFile, const std::string& title, const std::string& topBarFrame,
                       const std::string& bottomBarFrame) {
    // `addFoot` measures the left pillar, so `addWall` has to run before it. The opacity is set to
    // 0 because the page has its own wall and needs no dark layer over what is behind.
    if (!initnone()) return false;
    setOpacity(0);
    addWall(backgroundFile);
    addBars(title, topBarFrame, bottomBarFrame);
    addFoot();
    return true;
}

void RZBaseScene::addWall(const std::string& backgroundFile) {
    const auto [width, height] = getContentSize();
    // The pillars stand outside the content and touch its sides. With a window 800 wide and
    // content 640 wide, the left pillar ends at 80 and the right one begins at 720.
    const float content = background_->getContentSize().width;
    add(this, Sprite::create(getResourcePath(backgroundFile)), {0.5f, 1}, {width / 2, height}, kWallOrder);
    leftBorder_ =
        add(this, Sprite::create(getResourcePath("l.png")), {1, 1}, {(width - content) / 2, height}, kPillarOrder);
    rightBorder_ =
        add(this, Sprite::create(getResourcePath("r.png")), {0, 1}, {(width + content) / 2, height}, kPillarOrder);
}

void RZBaseScene::addBars(const std::string& title, const std::string& topBarFrame, const std::string& bottomBarFrame) {
    const auto [width, height] = getContentSize();
    if (!topBarFrame.empty()) {
        topBar_ = add(this, Sprite::createWithSpriteFrameName(topBarFrame), {0.5f, 1}, {width / 2, height}, kBarOrder);
        const Size bar = topBar_->getContentSize();
        // Without a top bar there is no title either, and `titleLabel_` stays null.
        titleLabel_ = RZLabelTTF::create(title, kTitleFont, scaledFontSize(46));
        titleLabel_->setPosition(bar.width / 2, bar.height * 0.6f);
        shrinkToFit(titleLabel_.get(), {bar.width * 0.48f, 0});
        topBar_->addChild(titleLabel_.get());
    }
    if (!bottomBarFrame.empty()) {
        // The bar stands on the lower edge of the content, which on a long screen is above the
        // lower edge of the window.
        bottomBar_ = add(this, Sprite::createWithSpriteFrameName(bottomBarFrame), {0.5f, 0},
                         {width / 2, height - background_->getContentSize().height}, kBarOrder);
    }
}

/// Fills the space below the content on long screens.
void RZBaseScene::addFoot() {
    const auto [width, height] = getContentSize();
    const float foot = height - background_->getContentSize().height;
    const float pillar = leftBorder_->getContentSize().height;
    Sprite* frieze =
        add(this, Sprite::create(getResourcePath("b.png")), {0.5f, 1}, {width / 2, height - pillar}, kFootOrder);
    frieze->setScaleY(foot / frieze->getContentSize().height);

    if (RZDirector::sharedDirector()->getRatio() >= kLongScreen) {
        auto* band = Sprite::create(getResourcePath("iphone5.png"));
        const Size size = band->getContentSize();
        // A picture that fits is centred in the foot. A taller one is aligned with the foot's
        // upper edge and runs out of the window below: with a foot of 100 and a picture of 120,
        // the last 20 are cut off.
        const bool fits = size.height <= foot;
        add(this, band, {0.5f, fits ? 0.5f : 1}, {width / 2, fits ? foot / 2 : foot}, kFootOrder);
        band->setScaleX(width / size.width);
    }
    if (pillar < height) {
        leftBorder_->setScaleY(height / pillar);
        rightBorder_->setScaleY(height / pillar);
    }
}

void RZBaseScene::setShowViewType(ShowViewTypeEnum type) {
    // Must come first, since it stores the type that `getIsPopup` reads below.
    RZBaseLayer::setShowViewType(type);
    const auto [width, height] = getContentSize();
    const float content = background_->getContentSize().width;
    const float margin = (width - content) / 2 + content * 0.02f;

    const std::string closeFrame = getIsPopup() ? "btn_return.png" : "btn_home.png";
    // Removing the old buttons first lets this method run again without leaving duplicates.
    if (shopButton_) shopButton_->removeFromParent();
    shopButton_ = createButton({.frame = "btn_shop.png",
                                .size = Sprite::createWithSpriteFrameName(closeFrame)->getContentSize(),
                                .functionId = Function::Shop,
                                .arrow = kUIArrowLeft},
                               [] { LoadingLayer::pushScene(commonScreens().shop()); });
    shopButton_->setAnchorPoint(1, 1);
    shopButton_->setPosition(width - margin, height * 0.99f);
    addChild(shopButton_.get(), kButtonOrder);

    if (closeButton_) closeButton_->removeFromParent();
    closeButton_ = createCloseButton(
        {.frame = closeFrame, .functionId = getIsPopup() ? Function::Return : Function::Home, .arrow = kUIArrowRight});
    closeButton_->setAnchorPoint(0, 1);
    closeButton_->setPosition(margin, height * 0.99f);
    addChild(closeButton_.get(), kButtonOrder);
    if (!getIsPopup()) closeButton_->setIsUIArrowCond(false);
    // `hasHome` only matters for a page with none below it; `isPageHeld` disables the button in
    // both cases.
    closeButton_->enableWhile([this] { return (getIsPopup() || hasHome()) && !isPageHeld(); });
}

void RZBaseScene::close() {
    // `createCloseButton` doesn't go through `takePress`, so the click is played here. `onClose`
    // runs only on this path, not when `doLeave` is called directly.
    playEffect("audio/click.mp3");
    onClose();
    doLeave();
}

void RZBaseScene::doLeave(int result) {
    if (isLeaving_) return;
    // The opener's function may release the page, which must survive until this method returns.
    const engine::Ref<RZBaseScene> keeper(this);
    // Other fingers may be holding buttons that would open something on the next page.
    Director::shared().touchDispatcher().cancelTouches();
    if (!getIsPopup()) {
        // `isLeaving_` isn't set on this path until `goHome` does it, so an override of `goHome`
        // has to set it too.
        runCloseFunc(result);
        goHome();
        return;
    }
    // From now on, new screens wait until the page below is visible, and open there.
    isLeaving_ = true;
    runCloseFunc(result);
    // Waits until nothing is open on this page.
    schedule("leave", [this](float) {
        if (Director::shared().isChangingScene() || LoadingLayer::isAnythingToRead()) return;
        // Stops the repeated check before popping, so that only one scene is popped.
        unschedule("leave");
        Director::shared().popScene();
    });
}

void RZBaseScene::goHome() {
    isLeaving_ = true;
    LoadingLayer::replaceScene(commonScreens().home());
}

void RZBaseScene::showBorders(bool visible) {
    // A bar is null if its frame name was empty. The title disappears with the top bar, being its
    // child; the wall, foot and buttons stay.
    for (const auto& part : {topBar_, bottomBar_, leftBorder_, rightBorder_}) {
        if (part) part->setVisible(visible);
    }
}

float RZBaseScene::contentTop() const {
    // With a bar 96 high and content 960 high this gives 0.9.
    return topBar_ ? 1 - topBar_->getContentSize().height / background_->getContentSize().height : 1;
}

RZControlButton* RZBaseScene::addTab(TabSide side, int titleTip, const std::function<void()>& open) {
    const Layout page(background_.get());
    // Needs a page with a top bar. The factor 0.98 pushes the tab under the bar by 2% of the bar's
    // height, so no gap shows.
    const float top = 1 - 0.98f * topBar_->getContentSize().height / background_->getContentSize().height;
    auto* tab = createStrokeButton({.frame = "tab_btn.png", .disabledFrame = "tab_btn_sel.png"}, {this, open});
    auto* title = RZLabelTTF::createWithStrokeSize(getLanguageText(titleTip), kTitleFont, scaledFontSize(46) * 1.3f,
                                                   engine::kWhite, engine::kBlack, 1);
    shrinkToFit(title, {tab->getContentSize().width, 0});
    Layout(tab).add(title, {0.5f, 0.5f});
    // Both tabs are placed at the page's centre, and the anchor moves each to its side. The extra
    // 0.01 keeps each tab 1% of its width away from the centre, so tabs 300 wide are 6 apart.
    return page.add(tab, {0.5f, top}, {side == TabSide::Left ? 1.01f : -0.01f, 1});
}
