/*
 * Makes a menu item that disables itself after a click and fills up again while the player waits.
 * `startCooling` shows two overlays and schedules a step that compares the clock with the starting
 * time; once the wait is over, `endCooling` hides them and enables the item. The overlays are
 * created once and reused.
 */
#include "Component/RZCoolingSprite.h"

#include "Component/Pictures.h"
#include "Utils/Time.h"

using engine::Sprite;

namespace {
constexpr auto kCooling = "cooling";
}

RZCoolingSprite* RZCoolingSprite::create(float cdTime, const std::string& normalFrame, const std::string& clickFrame,
                                         std::function<void(RZCoolingSprite*)> onClick) {
    const auto picture = [](const std::string& frame) { return Sprite::createWithSpriteFrameName(frame); };
    auto* made = engine::createObject<RZCoolingSprite>(picture(normalFrame), picture(clickFrame), nullptr);
    made->cdTime_ = cdTime;
    made->setHandler([made, onClick = std::move(onClick)](engine::MenuItem*) {
        // The callback runs before the cooling starts, so the item is disabled afterwards even if
        // the callback enabled it.
        if (onClick) onClick(made);
        made->startCooling();
    });

    const engine::Size size = made->getContentSize();
    made->mask_ = createColorRect(size, {50, 50, 50}, 180);
    made->sweep_ = engine::ProgressTimer::create(picture(normalFrame));
    for (engine::Node* part : std::initializer_list<engine::Node*>{made->mask_.get(), made->sweep_.get()}) {
        part->setPosition(size.width / 2, size.height / 2);
        part->setVisible(false);
        made->addChild(part, 100);
    }
    return made;
}

void RZCoolingSprite::startCooling() {
    setEnabled(false);
    mask_->setVisible(true);
    sweep_->setVisible(true);
    sweep_->setPercentage(0);
    // Progress comes from the clock, not from a sum of frame times, so a slow frame doesn't
    // lengthen the wait. With a `cdTime_` of 10, 2500 of 10000 milliseconds give 25 percent.
    schedule(kCooling, [this, start = getTimeMillis(), millis = cdTime_ * 1000](float) {
        const auto passed = static_cast<float>(getTimeMillis() - start);
        if (passed < millis) {
            sweep_->setPercentage(100 * passed / millis);
        } else {
            endCooling();
        }
    });
}

void RZCoolingSprite::endCooling() {
    unschedule(kCooling);
    mask_->setVisible(false);
    sweep_->setVisible(false);
    setEnabled(true);
}
