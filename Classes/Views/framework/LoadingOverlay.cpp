/*
 * Builds the overlay that covers the game while a screen loads, and the turning wheel, which can
 * also be created without the overlay. Both ways in register the frames of the loading sheet
 * first, because the wheel is then looked up by its frame name. A page gets its picture and tip
 * before the wheel is added, while a popup gets the wheel alone.
 */
#include "Views/framework/LoadingOverlay.h"

#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Utils/Random.h"
#include "Utils/Resources.h"
#include "engine/actions/Composed.h"
#include "engine/actions/Shapes.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteFrameCache.h"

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
    // One turn of 360 degrees takes 0.2 seconds, so the wheel makes five turns a second.
    wheel->runAction(engine::RepeatForever::create(engine::RotateBy::create(0.2f, 360.0f)));
    return wheel;
}

bool LoadingOverlay::init(bool isForPopup) {
    if (!Layer::init()) return false;
    loadPictures();
    if (!isForPopup) showPicture();
    Layout(this).add(createWaitingWheel(), {0.5f, isForPopup ? 0.5f : 0.25f});
    // Takes all touches, so that the player can't open the same screen twice.
    setTouchEnabled(true);
    return true;
}

void LoadingOverlay::showPicture() {
    const Layout window(this);
    window.picture("rabbit.png", {0.5f, 0.5f}, {0.5f, 0.25f});
    Layout(window.picture("msg_panel.png", {0.5f, 0.4f}))
        .text(getLanguageText(kFirstTip + static_cast<int>(randomInt(0, kTips))), {0.5f, 0.5f},
              {.font = kBoldFont,
               .size = 25,
               .color = engine::kWhite,
               .box = {0.8f, 0.9f},
               .vertical = engine::VerticalAlignment::Center});
}
