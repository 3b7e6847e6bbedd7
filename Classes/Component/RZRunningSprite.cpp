/*
 * Scrolls bulletins through a clipped window as one long strip of labels. `run` builds the strip
 * from the current bulletins, and `startPass` moves it once from its start to its end. `endPass`
 * then drops old bulletins and replaces hints, and either rebuilds the strip or repeats the pass
 * with the same one. `passing_` links the strip to the bulletins, so that `markShown` can tell
 * from the strip's position which of them have been seen.
 */
#include "Component/RZRunningSprite.h"

#include "Component/Follow.h"
#include "Component/TouchShield.h"
#include "Data/Tips.h"
#include "UserData/Announcements.h"
#include "Utils/Fonts.h"
#include "Utils/Random.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/LineBreaker.h"
#include "engine/text/Utf8.h"

#include <ranges>

using engine::Color;
using engine::DelayTime;
using engine::Label;
using engine::Size;

namespace {

constexpr int kHint = 3, kFirstHint = 580001, kLastHint = 580042;
constexpr int kPointsPerSecond = 100;
// The most bulletins in one round. Each bulletin needs a texture, and many may have arrived while the player was on
// other pages. Older bulletins are shown when newer ones have expired.
constexpr int kMostAtOnce = 50;

// A level outside 0 to 2 gives white, which includes the hints with their level 3.
Color colorOf(int level) {
    constexpr Color kColors[] = {{255, 134, 27}, {249, 255, 97}, {53, 215, 255}};
    return level >= 0 && level < 3 ? kColors[level] : engine::kWhite;
}

bool isHint(const RZBulletinUserData& bulletin) {
    return bulletin.level == kHint;
}

// Joins the lines with single spaces, as the marquee has only one line.
std::string withoutLineBreaks(const std::string& text) {
    std::string line;
    for (const std::string_view part : engine::breakLines(text)) {
        if (!line.empty()) line += ' ';
        line += part;
    }
    return line;
}

/// Splits a long text, since a single label would be wider than a texture may be.
std::vector<std::string> partsOf(const std::string& text) {
    // Counted in characters, not bytes: 130 characters become parts of 60, 60 and 10. A part gets
    // longer if its 60th character is joined to the next one, since the cut waits for a place
    // where the two neighbours may be separated.
    constexpr std::size_t kLongest = 60;
    std::vector<std::string> parts{""};
    char32_t before = 0;
    for (std::size_t position = 0, length = 0; position < text.size(); ++length) {
        const std::size_t start = position;
        const char32_t character = engine::nextCharacter(text, position);
        if (length >= kLongest && !engine::areJoined(before, character)) {
            parts.emplace_back();
            length = 0;
        }
        parts.back().append(text, start, position - start);
        before = character;
    }
    return parts;
}

// The value that the marquee follows. It is null while there are no bulletins.
engine::Ref<RZBulletinUserData> newest() {
    const auto& bulletins = RZ::announcements().bulletins;
    return bulletins.empty() ? nullptr : bulletins.front();
}

}  // namespace

RZRunningSprite* RZRunningSprite::create(float width) {
    auto* made = engine::createObject<RZRunningSprite>();
    auto* background = engine::NineSliceSprite::createWithSpriteFrameName("announcement_scale_bg.png");
    const Size size{width, background->getOriginalSize().height * 2.5f};
    background->setPreferredSize(size);
    background->setAnchorPoint(0, 0);
    made->setAnchorPoint(0.5f, 0.5f);
    made->setContentSize(size);
    made->addChild(background);
    made->addChild(TouchShield::create(size));

    made->window_ = engine::ClipWindow::create(size * 0.8f);
    made->window_->setPosition(size.width * 0.1f, size.height * 0.1f);
    made->addChild(made->window_.get());
    RZ::announcements().dropOldBulletins();
    return follow(made, newest, [](RZRunningSprite* news, const auto&) { news->run(); });
}

RZRunningSprite* RZRunningSprite::getInstance() {
    // The reference is on the heap and never deleted, so the marquee outlives each page that
    // removes it, and no destructor runs for it when the program ends.
    static const auto* instance = new engine::Ref<RZRunningSprite>(
        create(20 * engine::Sprite::createWithSpriteFrameName("announcement_scale_bg.png")->getContentSize().width));
    return instance->get();
}

void RZRunningSprite::onExit() {
    // Leaving the page cuts the pass short, so what has been seen up to now is recorded here.
    markShown();
    Node::onExit();
}

void RZRunningSprite::run() {
    // Needs the old strip and the old `passing_`, so it must come before both are replaced.
    markShown();
    passing_.clear();
    window_->removeAllChildren();
    strip_ = engine::Node::create();
    const float height = window_->getContentSize().height;
    float x = 0;
    for (const auto& bulletin : RZ::announcements().bulletins | std::views::take(kMostAtOnce)) {
        float gap = 0;
        for (const std::string& part : partsOf(withoutLineBreaks(bulletin->description))) {
            auto* text = Label::create(part, kTextFont, scaledFontSize(25));
            text->setColor(colorOf(bulletin->level));
            text->setAnchorPoint(0, 0.5f);
            text->setPosition(x, height / 2);
            strip_->addChild(text);
            x += text->getContentSize().width;
            gap = text->getContentSize().height;
        }
        // The end is stored without the gap, so a bulletin counts as seen as soon as its last
        // letter is in view. The parts of one bulletin touch each other; only after the last part
        // follows a gap, as wide as the text is high.
        passing_.push_back({bulletin, x});
        x += gap;
    }
    strip_->setContentSize({x, height});
    window_->addChild(strip_.get());
    startPass();
}

void RZRunningSprite::startPass() {
    strip_->setPosition(0, 0);
    // Negative if the strip is wider than the window: 800 - 2000 gives -1200, a move to the left
    // of 12 seconds. A strip of 300 gives 500 and moves to the right until it reaches the window's
    // right edge, hence the absolute value.
    const float endX = window_->getContentSize().width - strip_->getContentSize().width;
    const int seconds = std::abs(static_cast<int>(endX)) / kPointsPerSecond;
    strip_->runAction(engine::Sequence::create(DelayTime::create(1),
                                               engine::MoveTo::create(static_cast<float>(seconds), {endX, 0}),
                                               DelayTime::create(1), engine::CallFunc::create([this] { endPass(); })));
}

void RZRunningSprite::markShown() {
    for (const auto& [bulletin, endX] : passing_) {
        // In a window of width 800, a text that ends at 1000 on the strip is seen once the strip
        // has moved to -200. Before the first `run`, `passing_` is empty, so the null `strip_`
        // isn't used.
        if (strip_->getPosition().x + endX <= window_->getContentSize().width) bulletin->isShow = true;
    }
}

void RZRunningSprite::endPass() {
    markShown();
    bool changed = RZ::announcements().dropOldBulletins();
    for (const auto& bulletin : RZ::announcements().bulletins) {
        // The counter goes up only for hints and carries over to the next round. A single hint
        // therefore changes after every second round; of two hints, the second one changes each
        // time.
        if (!isHint(*bulletin) || ++hintsMet_ < 2) continue;
        hintsMet_ = 0;
        bulletin->description = getLanguageText(static_cast<int>(randomInt(kFirstHint, kLastHint + 1)));
        changed = true;
    }
    // The labels hold copies of the texts, so a changed list or hint needs a new strip.
    if (changed) {
        run();
    } else {
        startPass();
    }
}
