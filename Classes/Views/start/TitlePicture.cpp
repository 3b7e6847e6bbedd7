#include "Views/start/TitlePicture.h"

#include "Component/Animations.h"
#include "Component/Layout.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "engine/actions/Composed.h"
#include "engine/actions/Fades.h"
#include "engine/drawing/Animation.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/scene/Director.h"

#include <algorithm>

using engine::Point;
using engine::Sprite;

namespace {

std::string picture(const char* file) {
    return getFolderResourcePath("intro", file);
}

/// The eye opens after a second, blinks twice, and stays open for a while. The first picture shows it shut, the second
/// one open.
engine::Action* createBlinking() {
    const auto frames = [](float secondsEach) {
        return engine::Animate::create(
            createFileAnimation({.pattern = picture("eye%d.png"), .last = 2, .delay = secondsEach}));
    };
    return engine::RepeatForever::create(engine::Sequence::create(
        engine::Show::create(), frames(1), engine::DelayTime::create(4), engine::Repeat::create(frames(0.2f), 2),
        engine::DelayTime::create(2), engine::Hide::create()));
}

}  // namespace

Sprite* createTitlePicture() {
    auto* title = Sprite::create(picture("main.png"));
    const Layout art(title);

    auto* eye = art.add(Sprite::create(picture("eye1.png")), {0.818f, 0.887f});
    eye->runAction(createBlinking());
    eye->setZOrder(10);

    constexpr Point kNamePlace{0.29296f, 0.8007f};
    art.add(Sprite::create(picture("logotext.png")), kNamePlace)->setZOrder(-2);
    auto* fire = art.add(engine::ParticleSystem::create("particle/dragonfiresmall.plist"), kNamePlace, {0, 0});
    fire->setScale(getResourceScale() * 0.4f);
    fire->setZOrder(-1);

    // Two bars fill the window above and below the picture, however high the window is.
    const float gap = (engine::Director::shared().getWinSize().height - title->getContentSize().height) / 2;
    for (const bool above : {true, false}) {
        auto* bar = Sprite::create(picture("otherbar.png"));
        bar->setScale(std::max(1.0f, gap / bar->getContentSize().height));
        art.add(bar, {0.5f, above ? 1.0f : 0}, {0.5f, above ? 0 : 1.0f});
    }
    return title;
}
