#include "Component/Layout.h"
#include "UserData/Announcements.h"
#include "UserData/RZHelpUserData.h"
#include "Utils/TouchPriority.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/home/Openers.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/NineSliceSprite.h"

namespace {

constexpr int kMiddleHeading = 4;
constexpr float kTextWidth = 0.78f;
constexpr float kTextHeight = 0.62f;

/// All paragraphs, one below the other.
engine::Node* createText(const std::string& text, float width) {
    RZHelpUserData parser(width);
    parser.parserData(text);
    float y = static_cast<float>(scaledFontSize(25));
    for (const auto& paragraph : parser.itemDatas) y += paragraph.dimensions.height;

    auto* page = engine::Node::create();
    page->setContentSize({width, y});
    for (const auto& paragraph : parser.itemDatas) {
        if (paragraph.content.empty()) continue;
        const bool isCentred = paragraph.type == kMiddleHeading;
        auto* label = engine::Label::create(
            paragraph.content, paragraph.fontName, static_cast<float>(paragraph.fontSize), paragraph.dimensions,
            isCentred ? engine::HorizontalAlignment::Center : engine::HorizontalAlignment::Left);
        label->setColor(paragraph.itemColor);
        label->setAnchorPoint(isCentred ? 0.5f : 0, 1);
        label->setPosition(isCentred ? width / 2 : paragraph.postionX, y);
        if (isCentred) {
            auto* ribbon = engine::Sprite::createWithSpriteFrameName("ditu.png");
            ribbon->setPosition(width / 2, y - paragraph.dimensions.height / 2);
            page->addChild(ribbon);
        }
        page->addChild(label);
        y -= paragraph.dimensions.height;
    }
    return page;
}

}  // namespace

/// What the game tells all players, once.
class RZAnnouncementLayer : public RZBaseLayer {
public:
    bool init() override;
    void build() override;
};

LoadingData* LoadingAnnouncementData::create() {
    return LoadingData::create({
        .name = "LoadingAnnouncementData",
        .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay")},
        .view = makeScreen<RZAnnouncementLayer>(),
    });
}

bool RZAnnouncementLayer::init() {
    if (!RZBaseLayer::init("")) return false;
    setTouchPriority(kTouchAnnouncement);
    return true;
}

void RZAnnouncementLayer::build() {
    const Layout panel(background_.get());
    const auto [width, height] = background_->getContentSize();
    auto* paper = engine::NineSliceSprite::createWithSpriteFrameName("prop_box.png");
    paper->setPreferredSize({width * 0.85f, height * 0.66f});
    panel.add(paper, {0.5f, 0.485f});
    panel.picture("gonggao.png", {0.5f, 0.86f});

    auto* scroll = engine::ScrollView::create({width * kTextWidth, height * kTextHeight},
                                              createText(RZ::announcements().announceContext, width * kTextWidth));
    scroll->setDirection(engine::ScrollDirection::Vertical);
    panel.add(scroll, {0.5f, 0.485f});
    scroll->setContentOffset(scroll->minContainerOffset());

    panel.add(createCloseButton({.title = "确定", .stretch = 4}), {0.5f, 0.11f});
    RZ::announcements().isReadAnnounce = true;
}
