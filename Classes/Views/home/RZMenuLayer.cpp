#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Utils/TouchPriority.h"
#include "Views/cards/Openers.h"
#include "Views/forge/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/home/Openers.h"
#include "Views/shop/Openers.h"
#include "engine/drawing/NineSliceSprite.h"

namespace {
constexpr int kClose = 500109;
constexpr int kColumns = 3;
constexpr int kLightOrder = -10;  ///< behind the picture of a button
}  // namespace

/// The hub's tools: whatever needs no button of its own there.
class RZMenuLayer : public RZBaseLayer {
public:
    bool init() override;
    void build() override;

private:
    template <class Open>
    void addTool(const std::string& frame, Open open);

    int tools_ = 0;
};

LoadingData* LoadingMenuData::create() {
    return LoadingData::create({.name = "LoadingMenuData", .view = makeScreen<RZMenuLayer>()});
}

bool RZMenuLayer::init() {
    if (!initnone()) return false;
    setOpacity(220);
    setTouchPriority(kTouchDropDown);
    leaveAnimation_ = Leaving::AtOnce;
    return true;
}

void RZMenuLayer::build() {
    const Layout page(background_.get());
    auto* panel = engine::NineSliceSprite::createWithSpriteFrameName("tool_bg.png");
    const auto [width, height] = background_->getContentSize();
    panel->setPreferredSize({width * 0.7f, height * 0.6f});
    page.add(panel, {0.5f, 0.5f});

    addTool("menuico_item.png", [] { LoadingLayer::pushScene(LoadingItemData::create()); });
    addTool("menuico_team.png", [] { LoadingLayer::pushScene(LoadingTeamData::create()); });
    addTool("menuico_cancel.png", [] { LoadingLayer::replaceScene(LoadingCardMakeData::create(kCardMakeSell)); });
    addTool("menuico_pic.png", [] { LoadingLayer::replaceScene(LoadingImageData::create()); });
    addTool("menuico_gift.png", [] { LoadingLayer::showLayer(LoadingGiftCardData::create()); });
    addTool("menuico_help.png", [] { LoadingLayer::replaceScene(LoadingHelpData::create()); });
    addTool("menuico_set.png", [] { LoadingLayer::replaceScene(LoadingSettingData::create()); });
    page.add(createCloseButton({.title = getLanguageText(kClose), .stretch = 2.5f}), {0.65f, 0.27f});
}

/// In the next place of the panel.
template <class Open>
void RZMenuLayer::addTool(const std::string& frame, Open open) {
    RZControlButton* tool = createButton({.frame = frame}, [this, open] {
        const Open next = open;  // the button goes with the menu
        doLeave(Closing::Cancelled);
        next();
    });
    const int column = tools_ % kColumns, row = tools_ / kColumns;
    ++tools_;
    Layout(background_.get())
        .add(tool, {0.5f + 0.21f * static_cast<float>(column - 1), 0.7f - 0.15f * static_cast<float>(row)});

    auto* light = engine::Sprite::createWithSpriteFrameName("menuico_bg.png");
    light->setPosition(tool->getContentSize().width / 2, tool->getContentSize().height / 2);
    tool->addChild(light, kLightOrder);
    follow(
        light, [tool] { return tool->isHighlighted(); }, &engine::Sprite::setVisible);
}
