/*
 * Makes a pin that rises by 30 percent of its height, rests, sinks and rests, without end.
 */
#include "Views/map/Needle.h"

#include "engine/actions/Actions.h"

engine::Sprite* createNeedle() {
    constexpr float kRise = 0.25f, kRest = 0.2f;
    auto* needle = engine::Sprite::createWithSpriteFrameName("zonebtn_ip.png");
    needle->setAnchorPoint(0.5f, 0);
    auto* rise = engine::MoveBy::create(kRise, engine::Point{0, needle->getContentSize().height * 0.3f});
    // The reversed move brings the pin back exactly, so it doesn't drift. One round takes 0.9
    // seconds.
    needle->runAction(engine::RepeatForever::create(engine::Sequence::create(
        rise, engine::DelayTime::create(kRest), rise->reverse(), engine::DelayTime::create(kRest))));
    return needle;
}
