#include "Component/RZRunningSprite.h"

#include "Component/Follow.h"
#include "Component/TouchShield.h"
#include "Data/Tips.h"
#include "UserData/Announcements.h"
#include "Utils/Fonts.h"
#include "Utils/Random.h"
#include "Utils/Scales.h"
#include "Utils/Time.h"
#include "Utils/TouchPriority.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/NineSliceSprite.h"

using engine::Color;
using engine::DelayTime;
using engine::Label;
using engine::Size;

namespace {

constexpr int kHint = 3, kFirstHint = 580001, kLastHint = 580042;
constexpr int kPointsPerSecond = 100;

Color colorOf(int level) {
    constexpr Color kColors[] = {{255, 134, 27}, {249, 255, 97}, {53, 215, 255}};
    return level >= 0 && level < 3 ? kColors[level] : engine::kWhite;
}

bool isOver(const RZBulletinUserData& bulletin) {
    const int age = timeSpan(bulletin.lifeTime, getTimeMillis());
    return (bulletin.level == 0 && age > 7199) || (bulletin.level == 1 && age > 35999);
}

bool isHint(const RZBulletinUserData& bulletin) {
    return bulletin.level == kHint;
}

/// Also when nobody has seen them pass: there is a new one every few seconds, while the player may be elsewhere. Of
/// those that are never over, the latest stay.
bool dropOldNews() {
    constexpr int kLasting = 3;
    int hints = 0, others = 0;
    const auto isOld = [&](const auto& bulletin) {
        if (bulletin->level == 0 || bulletin->level == 1) return isOver(*bulletin);
        return ++(isHint(*bulletin) ? hints : others) > kLasting;
    };
    return std::erase_if(RZ::announcements().bulletins, isOld) > 0;
}

engine::Ref<RZBulletinUserData> newest() {
    const auto& bulletins = RZ::announcements().bulletins;
    return bulletins.empty() ? nullptr : bulletins.front();
}

}  // namespace

RZRunningSprite* RZRunningSprite::create(float width) {
    auto* made = engine::createObject<RZRunningSprite>();
    auto* background = engine::NineSliceSprite::createWithSpriteFrameName("payval_panel.png");
    const Size size{width, 50 * getResourceScale()};
    background->setPreferredSize(size);
    background->setAnchorPoint(0, 0);
    made->setAnchorPoint(0.5f, 0.5f);
    made->setContentSize(size);
    made->addChild(background);
    made->addChild(TouchShield::create(size, kTouchPopup));

    made->window_ = engine::ClipWindow::create(size * 0.8f);
    made->window_->setPosition(size.width * 0.1f, size.height * 0.1f);
    made->addChild(made->window_.get());
    return follow(made, newest, [](RZRunningSprite* news, const auto&) { news->run(); });
}

void RZRunningSprite::run() {
    dropOldNews();
    window_->removeAllChildren();
    strip_ = engine::Node::create();
    const float height = window_->getContentSize().height;
    float x = 0;
    for (const auto& bulletin : RZ::announcements().bulletins) {
        auto* text = Label::create(bulletin->description, kTextFont, scaledFontSize(25));
        text->setColor(colorOf(bulletin->level));
        text->setAnchorPoint(0, 0.5f);
        text->setPosition(x, height / 2);
        strip_->addChild(text);
        x += text->getContentSize().width + text->getContentSize().height;
    }
    strip_->setContentSize({x, height});
    window_->addChild(strip_.get());
    setVisible(x > 0);
    startPass();
}

void RZRunningSprite::startPass() {
    strip_->setPosition(0, 0);
    const float end = window_->getContentSize().width - strip_->getContentSize().width;
    const int seconds = std::abs(static_cast<int>(end)) / kPointsPerSecond;
    strip_->runAction(engine::Sequence::create(DelayTime::create(1),
                                               engine::MoveTo::create(static_cast<float>(seconds), {end, 0}),
                                               DelayTime::create(1), engine::CallFunc::create([this] { endPass(); })));
}

void RZRunningSprite::endPass() {
    bool changed = dropOldNews();
    for (const auto& bulletin : RZ::announcements().bulletins) {
        if (!isHint(*bulletin) || ++hintsMet_ < 2) continue;
        hintsMet_ = 0;
        bulletin->description = getLanguageText(static_cast<int>(randomInt(kFirstHint, kLastHint + 1)));
        changed = true;
    }
    if (changed) {
        run();
    } else {
        startPass();
    }
}
