/*
 * Shows a panel of icons and opens a screen for the one tapped. Each icon tracks its own press and
 * calls a function on release; the menu wraps that function so that it leaves first and the new
 * screen opens after. The menu is available as loading data or as one shared instance, which is
 * replaced once it is gone or leaving. A running count gives each icon its place, so the order of
 * calls in build() is the order on the panel.
 */
#include "Component/Layout.h"
#include "Component/TouchedItem.h"
#include "Data/RZResourceManager.h"
#include "Data/Tips.h"
#include "Utils/Time.h"
#include "Views/cards/Openers.h"
#include "Views/forge/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/home/Openers.h"
#include "Views/shop/Openers.h"

namespace {

constexpr int kClose = 500109;
constexpr int kColumns = 3;

/// An icon of the menu. It lights up under the finger, and opens its screen when the finger lifts there. Sliding off
/// cancels the press, and so does a movement after more than a second.
class ToolIcon : public engine::Node, public engine::TouchDelegate {
public:
    static ToolIcon* create(const std::string& frame, std::function<void()> open) {
        return engine::createObject<ToolIcon>(frame, std::move(open));
    }
    bool init(const std::string& frame, std::function<void()> open) {
        auto* picture = engine::Sprite::createWithSpriteFrameName(frame);
        // Set before anything is placed, since the layout below places the children by shares of
        // this size.
        setContentSize(picture->getContentSize());
        const Layout icon(this);
        light_ = icon.picture("menuico_bg.png", {0.5f, 1}, {0.5f, 1});
        light_->setVisible(false);
        icon.add(picture, {0.5f, 0.5f});
        open_ = std::move(open);
        return true;
    }

    bool onTouchBegan(engine::Touch& touch) override {
        if (!touch.tryPress()) return false;
        light_->setVisible(true);
        pressedAt_ = getTimeSeconds();
        return true;
    }
    void onTouchMoved(engine::Touch& touch) override {
        constexpr int kLongest = 1;
        // The light is also the state of the press: once it is out, sliding back doesn't restore
        // it. With a press at second 10, a movement at 11 keeps it lit and one at 12 puts it out.
        // A finger held still isn't timed.
        if (!isTouchInside(this, touch) || getTimeSeconds() - pressedAt_ > kLongest) light_->setVisible(false);
    }
    void onTouchEnded(engine::Touch&) override {
        if (!light_->isVisible()) return;
        const auto open = open_;  // a copy, since `open` closes the menu and deletes this icon
        open();
    }
    void onTouchCancelled(engine::Touch&) override { light_->setVisible(false); }
    bool coversPoint(engine::Point location) override { return containsPoint(location); }
    bool followsOneFinger() const override { return true; }
    engine::TouchDelegate* touchDelegate() override { return this; }

private:
    engine::Ref<engine::Sprite> light_;
    std::int64_t pressedAt_ = 0;
    std::function<void()> open_;
};

}  // namespace

/// The hub's menu of screens that have no button of their own there.
class RZMenuLayer : public RZBaseLayer {
public:
    bool init() override;
    void build() override;
    bool isLeaving() const { return isLeaving_; }

private:
    void addTool(const std::string& frame, std::function<void()> open);

    int tools_ = 0;
};

LoadingData* LoadingMenuData::create() {
    return LoadingData::create({.name = "LoadingMenuData", .view = makeScreen<RZMenuLayer>()});
}

engine::Node* LoadingMenuData::getSharedInstance() {
    static engine::WeakRef<RZMenuLayer> menu;
    // The weak reference doesn't keep the menu alive, so it may be empty here. A menu that is
    // leaving still exists but ignores its icons, so it is replaced as well. build() must run once
    // per menu, as a second run would add the icons again.
    if (!menu.get() || menu.get()->isLeaving()) {
        menu = engine::createObject<RZMenuLayer>();
        menu.get()->build();
    }
    return menu.get();
}

bool RZMenuLayer::init() {
    if (!initnone()) return false;
    setOpacity(220);
    leaveAnimation_ = Leaving::AtOnce;
    return true;
}

void RZMenuLayer::build() {
    const Layout window(this);
    window.plate("tool_bg.png", {0.7f, 0.8f}, {0.5f, 0.5f});
    addTool("menuico_item.png", [] { LoadingLayer::pushScene(LoadingItemData::create()); });
    addTool("menuico_team.png", [] { LoadingLayer::pushScene(LoadingTeamData::create()); });
    addTool("menuico_cancel.png", [] { LoadingLayer::replaceScene(LoadingCardMakeData::create(kCardMakeSell)); });
    addTool("menuico_pic.png", [] { LoadingLayer::replaceScene(LoadingImageData::create()); });
    addTool("menuico_gift.png", [] { LoadingLayer::showLayer(LoadingGiftCardData::create()); });
    addTool("menuico_help.png", [] {
        // Writes the cached textures to the log, since support may ask the player for it.
        RZResourceManager::sharedInstance()->dumpCachedTextureInfo();
        LoadingLayer::replaceScene(LoadingHelpData::create());
    });
    addTool("menuico_set.png", [] { LoadingLayer::replaceScene(LoadingSettingData::create()); });

    const engine::Size button = engine::Sprite::createWithSpriteFrameName("btn_bg.png")->getContentSize();
    window.add(
        createCloseButton({.title = getLanguageText(kClose), .size = {button.width * 2.5f, button.height * 1.2f}}),
        {0.65f, 0.2f});
}

/// Adds an icon in the next place of the panel.
void RZMenuLayer::addTool(const std::string& frame, std::function<void()> open) {
    auto* tool = ToolIcon::create(frame, [this, open = std::move(open)] {
        // A second icon released while the menu leaves must not open another screen. After
        // doLeave() the menu may be deleted, so `next` is a local copy and nothing below touches a
        // member.
        if (isLeaving_) return;
        const auto next = open;
        doLeave(Closing::Cancelled);
        next();
    });
    const Layout window(this);
    const auto [width, height] = window.sizeOf(frame);
    // Places count from 0: the seventh icon has 6 before it, so it gets column 0 and row 2. The
    // middle column is centred, which puts this icon 1.6 widths to the left and 2.86 heights below
    // the first row.
    const auto column = static_cast<float>(tools_ % kColumns), row = static_cast<float>(tools_ / kColumns);
    ++tools_;
    window.add(tool, {0.5f + width * 1.6f * (column - 1), 0.85f - height * 1.43f * row}, {0.5f, 1});
}
