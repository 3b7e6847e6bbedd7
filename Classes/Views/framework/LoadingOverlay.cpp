#include "Views/framework/LoadingOverlay.h"

#include "Data/Tips.h"
#include "Utils/Fonts.h"
#include "Utils/Random.h"
#include "Utils/Resources.h"
#include "Utils/TouchPriority.h"
#include "engine/actions/Composed.h"
#include "engine/actions/Shapes.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/text/Label.h"

using engine::Size;
using engine::Sprite;

namespace {
constexpr int kFirstTip = 580001;
constexpr int kTips = 42;

void loadPictures() {
    engine::SpriteFrameCache::shared().addSpriteFramesWithFile(getResourcePath("ui/ui-loading.plist"));
}
}  // namespace

Sprite* createWaitingWheel() {
    loadPictures();
    auto* wheel = Sprite::createWithSpriteFrameName("circlecursor.png");
    wheel->runAction(engine::RepeatForever::create(engine::RotateBy::create(0.2f, 360.0f)));
    return wheel;
}

bool LoadingOverlay::init(bool isForPopup) {
    if (!Layer::init()) return false;
    loadPictures();
    const auto [width, height] = getContentSize();
    if (!isForPopup) showPicture();
    auto* wheel = createWaitingWheel();
    wheel->setPosition(width / 2, height * (isForPopup ? 0.5f : 0.25f));
    addChild(wheel, 1);
    // What the player has asked for is on its way; he can't ask for it again.
    setTouchPriority(kTouchMask);
    setTouchEnabled(true);
    return true;
}

void LoadingOverlay::showPicture() {
    const auto [width, height] = getContentSize();
    auto* rabbit = Sprite::createWithSpriteFrameName("rabbit.png");
    rabbit->setPosition(width / 2, height / 2 + rabbit->getContentSize().height / 4);
    addChild(rabbit, -1);

    auto* panel = Sprite::createWithSpriteFrameName("msg_panel.png");
    const Size size = panel->getContentSize();
    panel->setPosition(width / 2, height * 0.4f);
    addChild(panel, 1);

    auto* tip = engine::Label::create(getLanguageText(kFirstTip + static_cast<int>(randomInt(0, kTips))), kBoldFont,
                                      scaledFontSize(25), {size.width * 0.8f, size.height * 0.9f},
                                      engine::HorizontalAlignment::Center, engine::VerticalAlignment::Center);
    tip->setPosition(size.width / 2, size.height / 2);
    panel->addChild(tip);
}
