/*
 * Shows the announcement's text as a scrolling column on two nested plates, with a heading picture
 * above and a close button below. The text comes from `RZ::announcements()`, so the opener loads
 * only sprite sheets and sends no request.
 */
#include "Component/Layout.h"
#include "UserData/Announcements.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/home/Openers.h"
#include "Views/home/Paragraphs.h"

/// The announcement to all players, which opens once.
class RZAnnouncementLayer : public RZBaseLayer {
public:
    bool init() override;
    void build() override;
    /// Gives the announcement a high z-order, so that it stays in front of popups that open on the page later.
    void doComeOn(engine::Node*) override { setZOrder(kOrder); }

private:
    static constexpr int kOrder = 99999;
};

LoadingData* LoadingAnnouncementData::create() {
    return LoadingData::create({
        .name = "LoadingAnnouncementData",
        .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay")},
        .view = makeScreen<RZAnnouncementLayer>(),
    });
}

bool RZAnnouncementLayer::init() {
    return RZBaseLayer::init("");
}

void RZAnnouncementLayer::build() {
    const Layout panel(background_.get());
    panel.plate("arena_panel1.png", {0.9f, 0.85f}, {0.5f, 0.5f});
    panel.plate("prop_box.png", {0.85f, 0.68f}, {0.5f, 0.5f});
    panel.picture("gonggao.png", {0.5f, 0.9f});

    const auto [width, height] = background_->getContentSize();
    // Slightly smaller than the inner plate, 0.8 by 0.65 of the background against 0.85 by 0.68,
    // so that the text stays off its border.
    const engine::Size room{width * 0.8f, height * 0.65f};
    RZHelpUserData text(room.width);
    text.parserData(RZ::announcements().announceContext);
    panel.add(createParagraphs(room, text.itemDatas, {.ribbon = "ditu.png"}), {0.5f, 0.5f});

    panel.add(createCloseButton({.title = "确定", .stretch = 4}), {0.5f, 0.13f});
    // Set when the popup is built, not when it closes: `RZMainLayer::onEnter` opens the
    // announcement as long as this is false.
    RZ::announcements().isReadAnnounce = true;
}
