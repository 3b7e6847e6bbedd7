/*
 * Plays banners made of a bar and words, which are one picture or several pieces. An animation is
 * a chain of steps: a step starts actions, the last of which, made by `call`, runs the next step,
 * until `end` removes the banner and runs `actionFunc`. The sprite sheet is loaded first, since
 * the frames are looked up by name. The words start with opacity 0 and stay unseen until their
 * step. Apart from the bar's shaking and `delay`, durations are multiples of `beatSeconds_`, read
 * when a step builds its actions.
 */
#include "Fight/scene/RZStreamerSprite.h"

#include "Component/Pictures.h"
#include "Component/effects/RZElementCache.h"
#include "Utils/Resources.h"
#include "Utils/Sounds.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {

/// Shrinks enlarged words to their normal size while they fade in, with a small bounce at the end.
FiniteAction* strike(float length) {
    // The scaling lasts longer than the fade. With a length of 0.4 s, the words shrink to 0.8 in
    // 0.36 s and grow to 1 in another 0.16 s, so the whole takes 0.52 s.
    return Spawn::create(Sequence::create(ScaleTo::create(0.9f * length, 0.8f), ScaleTo::create(0.4f * length, 1)),
                         FadeIn::create(length));
}

}  // namespace

RZStreamerSprite* RZStreamerSprite::createWithNone(const std::string& barFrame, const std::string& words) {
    auto* banner = createObject<RZStreamerSprite>();
    banner->words_ = RZResourceManager::sharedInstance()->loadResourceData(getResourcePath("ui/ui-infoeffect.pvr.ccz"),
                                                                           kUnitSpriteSheet, "ui-infoeffect");
    banner->addBar(barFrame);
    // Without words `text_` stays null, so `comeOn` and `lost` need a banner that was created with
    // words.
    if (words.empty()) return banner;
    banner->text_ = Sprite::createWithSpriteFrameName(words);
    banner->text_->setOpacity(0);
    banner->addChild(banner->text_, 4);
    return banner;
}

RZStreamerSprite* RZStreamerSprite::createWithUpgrade(const std::string& barFrame, const RZCardUserData& card) {
    playEffect("audio/levelup.mp3");
    RZStreamerSprite* banner = createWithNone(barFrame, "string_sj.png");
    RZElementCache::sharedInstance()->playSkill("effect5013", banner);
    const Size bar = banner->bar_->getContentSize();
    banner->portrait_ = Sprite::create(card.getResName());
    banner->portrait_->setScale(0.62f);
    banner->portrait_->setAnchorPoint(0.5f, 0);
    // The anchor is at the portrait's foot, so it stands on the bar's lower edge, a fifth of the
    // bar's width to the right of the middle.
    banner->portrait_->setPosition(bar.width * 0.2f, -bar.height / 2);
    banner->portrait_->setOpacity(0);
    banner->addChild(banner->portrait_, 2);
    return banner;
}

void RZStreamerSprite::addBar(const std::string& frame) {
    bar_ = Sprite::createWithSpriteFrameName(frame);
    addChild(bar_);
}

/// Adds the pictures side by side, with half of them on each side of the bar's middle.
void RZStreamerSprite::addPieces(const std::vector<std::string>& frames, float overlap) {
    // Each piece takes up its width times 1 - 2 * `overlap`. With 0.2, four pieces 100 wide get 60
    // each, with their centres at 30, 90, 150 and 210.
    const float step = 0.5f - overlap;
    float end = 0, middle = 0;
    for (const std::string& frame : frames) {
        Sprite* piece = Sprite::createWithSpriteFrameName(frame);
        const float reach = piece->getContentSize().width * step;
        piece->setPosition(end + reach, 0);
        piece->setOpacity(0);
        end += 2 * reach;
        addChild(piece, 5 + static_cast<int>(pieces_.size()));
        pieces_.push_back(piece);
        // True once, after the first half, and only if the number of pieces is even. In the
        // example `middle` becomes 120, which moves the centres to -90, -30, 30 and 90.
        if (2 * pieces_.size() == frames.size()) middle = end;
    }
    for (Sprite* piece : pieces_) piece->setPositionX(piece->getPositionX() - middle);
}

void RZStreamerSprite::showOn(Node* page) {
    constexpr int kOrder = 80;
    const Size size = page->getContentSize();
    setPosition(size.width / 2, size.height * 0.6f);
    page->addChild(this, kOrder);
}

FiniteAction* RZStreamerSprite::call(void (RZStreamerSprite::*step)()) {
    return CallFunc::create([this, step] { (this->*step)(); });
}

// --- The bar.

float RZStreamerSprite::leftEdge() {
    // Children are placed relative to the banner's middle: in a window 640 wide, the left edge is
    // at -320.
    return -Director::shared().getWinSize().width / 2;
}

void RZStreamerSprite::slideIn(float dx, void (RZStreamerSprite::*next)()) {
    // Starts at `dx` and moves by the opposite, so the bar ends at 0 from either side.
    bar_->setPositionX(dx);
    bar_->runAction(
        Sequence::create(MoveBy::create(beatSeconds_ / 2, {-dx, 0}), DelayTime::create(beatSeconds_ / 6), call(next)));
}

void RZStreamerSprite::shakeBar() {
    std::vector<FiniteAction*> jolts;
    // The eight offsets add up to zero, so the bar is back in its place after 0.4 s.
    for (const Point way : {Point{-5, -5}, {5, 5}, {5, 5}, {-5, -5}, {5, -5}, {-5, 5}, {-5, -5}, {5, 5}}) {
        jolts.push_back(MoveBy::create(0.05f, way));
    }
    bar_->runAction(Sequence::create(jolts));
}

void RZStreamerSprite::end() {
    // The page may hold the last reference to the banner. `keeper` keeps it alive until
    // `actionFunc` has run.
    const Ref<RZStreamerSprite> keeper(this);
    removeFromParent();
    if (actionFunc) actionFunc();
}

// --- Banners whose words are one picture.

void RZStreamerSprite::comeOn(float dx) {
    slideIn(dx, portrait_ ? &RZStreamerSprite::showPortrait : &RZStreamerSprite::showWords);
}

void RZStreamerSprite::showPortrait() {
    // A portrait 100 high on the screen starts 20 above its place, falls by 22.4 and rises by 2.4,
    // which brings it exactly home.
    const float way = portrait_->getBoundingBox().size.height * 0.2f;
    portrait_->setPositionY(portrait_->getPositionY() + way);
    portrait_->runAction(
        Sequence::create(Spawn::create(FadeIn::create(beatSeconds_), MoveBy::create(beatSeconds_, {0, -1.12f * way})),
                         MoveBy::create(beatSeconds_ / 2, {0, 0.12f * way})));
    showWords();
}

void RZStreamerSprite::showWords() {
    // With a beat of 0.2 s, the words take 0.52 s to strike and then stand for 0.8 s plus `delay`.
    const float length = 2 * beatSeconds_;
    text_->setScale(4);
    text_->runAction(
        Sequence::create(strike(length), DelayTime::create(2 * length + delay), call(&RZStreamerSprite::end)));
    shakeBar();
}

void RZStreamerSprite::lost() {
    playEffect("audio/lost.mp3");
    // The dark rectangle is higher than the window: the banner is above the window's middle, and the rectangle must
    // still reach the lower edge.
    const Size window = Director::shared().getWinSize();
    addChild(createColorRect({window.width, window.height * 1.2f}, {50, 50, 50}, 127), -1);
    bar_->setOpacity(0);
    bar_->runAction(Sequence::create(DelayTime::create(beatSeconds_), FadeIn::create(beatSeconds_)));
    // The words begin to appear after 0.4 s, when the bar is fully visible, and the banner ends
    // after 1.6 s.
    text_->runAction(Sequence::create(DelayTime::create(2 * beatSeconds_), FadeIn::create(2 * beatSeconds_),
                                      DelayTime::create(4 * beatSeconds_), call(&RZStreamerSprite::end)));
}

// --- Banners whose words are several pictures.

void RZStreamerSprite::win(float dx) {
    playEffect("audio/win.mp3");
    addPieces({"string_win0.png", "string_win1.png", "string_win2.png", "string_win3.png"}, 0.2f);
    flashes_ = true;
    slideIn(dx, &RZStreamerSprite::showPiece);
}

void RZStreamerSprite::pass(float dx) {
    addPieces({"string_tg1.png", "string_tg2.png"}, 0.02f);
    slideIn(dx, &RZStreamerSprite::showPiece);
    // Changed only after `slideIn` has built its actions: the bar slides at the normal pace, and
    // the pictures take 1.9 times as long.
    beatSeconds_ *= 1.9f;
}

void RZStreamerSprite::showPiece() {
    // This step runs once for each piece and once more after the last. `shownCount_` is the index
    // of the piece that is next.
    if (shownCount_ == 0) shakeBar();
    if (shownCount_ == pieces_.size()) {
        bar_->runAction(Sequence::create(DelayTime::create(delay), call(&RZStreamerSprite::end)));
        return;
    }
    constexpr std::size_t kFourth = 3;
    const float length = beatSeconds_ / 2;
    Sprite* piece = pieces_[shownCount_];
    if (flashes_) RZElementCache::sharedInstance()->playSkill("effect5016", piece);
    piece->setScale(4);
    // With a beat of 0.2 s, the fourth piece stands for 0.4 s and the others for 0.1 s, so `win`
    // takes 3 * 0.23 + 0.53 = 1.22 s. `pass` has two pieces and doesn't reach the long wait.
    piece->runAction(Sequence::create(strike(length), DelayTime::create(shownCount_ == kFourth ? 4 * length : length),
                                      call(&RZStreamerSprite::showPiece)));
    ++shownCount_;
}

void RZStreamerSprite::loot(float dx) {
    addPieces({"string_meet1.png", "string_meet2.png", "string_loot1.png", "string_loot2.png"}, 0.1f);
    slideIn(dx, &RZStreamerSprite::showRobbers);
}

/// The first two pictures slide in from the left. The other two fall from above, one after the other.
void RZStreamerSprite::showRobbers() {
    shakeBar();
    const float length = beatSeconds_ / 2;
    const auto enter = [](Sprite* piece, Point from, float wait, float time, FiniteAction* then) {
        // Moved away by `from` first, and back by its opposite later. The piece is still
        // transparent while it waits, so nobody sees it out of place.
        piece->setPosition(piece->getPosition() + from);
        piece->runAction(Sequence::create(DelayTime::create(wait),
                                          CallFunc::create([piece] { piece->setOpacity(255); }),
                                          MoveBy::create(time, from * -1), then));
    };
    const float way = 3 * pieces_[0]->getContentSize().width;
    for (const std::size_t i : {0, 1}) enter(pieces_[i], {-way, 0}, 0, 2 * length, nullptr);
    for (const std::size_t i : {2, 3}) {
        // The third picture waits 0.4 s and the fourth 0.8 s; the first two have arrived after 0.2
        // s. The fall takes 0.12 s and the bounce after it 0.18 s.
        const float wait = (4 + 4 * static_cast<float>(i - 2)) * length;
        enter(pieces_[i], {0, 4 * pieces_[i]->getContentSize().height}, wait, 1.2f * length,
              Sequence::create(ScaleTo::create(0.2f * length, 1.5f), ScaleTo::create(1.2f * length, 0.8f),
                               ScaleTo::create(0.4f * length, 1)));
    }
    // The fourth picture comes to rest after 1.1 s, and the banner ends after 1.5 s plus `delay`.
    // The pieces run side by side, so the end is timed on the banner itself.
    runAction(Sequence::create(DelayTime::create(15 * length + delay), call(&RZStreamerSprite::end)));
}
