/*
 * Draws a fighter's card with its signs and hit point bar, and plays what happens to it. `init`
 * builds the card first, because the signs and the bar are placed by its size. The hit points on
 * the screen live in the bar: `getHP` reads them there, and the `changeHP` that takes only a
 * difference builds on them. Attacks are run by a `FightAttack` that the unit holds; a new attack,
 * `onClearAllFunc` and death each stop the current one. `isDead_` is set once, and then blocks a
 * second death and new buff icons.
 */
#include "Fight/scene/RZFightUnit.h"

#include "Component/Layout.h"
#include "Component/RZFlyNumber.h"
#include "Component/RZStarSprite.h"
#include "Component/effects/RZElementCache.h"
#include "Component/effects/RZSkillSprite.h"
#include "Fight/scene/FightAttack.h"
#include "Utils/Numbers.h"
#include "Utils/RZAction.h"
#include "Utils/Resources.h"
#include "Utils/Sounds.h"
#include "Utils/Text.h"
#include "engine/actions/Actions.h"
#include "engine/text/BitmapLabel.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

// An effect of kind Frames replaces the earlier one with the same tag. Other effects play side by side, see EffectKind.
constexpr int kBuffEffectTag = 100, kFlashTag = 300;
constexpr Color kFallen{166, 166, 166};

/// Formats 1.25 as "1.25", without trailing zeros. Decimals beyond the third are cut off, not rounded.
std::string factorText(float factor) {
    const int whole = static_cast<int>(std::floor(factor));
    const int thousandths = static_cast<int>((factor - static_cast<float>(whole)) * 1000);
    // 1.25 leaves 250 thousandths: ".250", trimmed to ".25". The padding matters for small parts:
    // 1.0625 leaves 62, which must become ".062" and not ".62".
    std::string digits = formatString(".%03d", thousandths);
    digits.erase(digits.find_last_not_of('0') + 1);
    // A whole factor such as 2 has its digits trimmed to a lone ".", which is dropped here.
    return std::to_string(whole) + (thousandths > 0 ? digits : "");
}

}  // namespace

RZFightUnit* RZFightUnit::create(RZFightUnitData* data, float scale, bool hideStars) {
    return createObject<RZFightUnit>(data, scale, hideStars);
}

RZFightUnit::~RZFightUnit() = default;

bool RZFightUnit::init(RZFightUnitData* data, float scale, bool hideStars) {
    data_ = data;
    cardScale_ = scale;
    addCard();
    addSigns(hideStars);
    addHpBar();
    return true;
}

void RZFightUnit::addCard() {
    heroCard_ = Sprite::create(data_->getResName());
    // The node takes the scaled size and keeps its own scale, so children placed by fractions fit
    // the visible card. Pictures added to `heroCard_` are scaled along with it instead.
    setContentSize(heroCard_->getContentSize() * cardScale_);
    heroCard_->setScale(cardScale_);
    Layout(this).add(heroCard_, {0.5f, 0.5f});

    if (!data_->getIsHero()) return;
    constexpr int kLastHero = 12020000;
    // An enemy hero with resIDC 12020001 gets the boss bar, one with 12020000 still the hero bar.
    // An ally gets the hero bar whatever the number.
    const bool isBoss = !data_->isAlly() && data_->resIDC > kLastHero;
    const char* bar = isBoss ? "card_boss_bar.png" : "card_hero_bar.png";
    Layout(heroCard_).picture(bar, {0.5f, 0}, {0.5f, 0})->setScale(1.7f);
}

void RZFightUnit::addSigns(bool hideStars) {
    // Made even when the stars are hidden, because `diedUnit` needs the sign of an enemy.
    rarity_ = Layout(this).picture(data_->getCardRarityName(), {0.1f, 0.1f}, {0, 0});
    rarity_->setScale(cardScale_);
    if (hideStars) return;

    const Size size = getContentSize();
    const RZCardPropInfoData& card = *data_->getCfgdata();
    RZStarSprite* stars = RZStarSprite::create("star_normal.png", card.getRank(), card.getRankLimit());
    stars->setScale(cardScale_);
    // The stars begin where the rarity sign ends. A content size ignores the sprite's scale, so
    // the scale is applied here: with a card 200 wide, a sign 50 wide and a scale of 0.8, x is 20
    // + 40 = 60.
    stars->setPosition(0.1f * size.width + rarity_->getContentSize().width * cardScale_, 0.12f * size.height);
    addChild(stars);
}

void RZFightUnit::addHpBar() {
    const bool isWide = getContentSize().width > getContentSize().height;
    hpBar_ = RZPropNumber::create(isWide ? "hp_lbg.png" : "hp_bg.png", isWide ? "hp_lbar.png" : "hp_bar2.png", "",
                                  kPropNumberBar, data_->hpMax);
    hpBar_->setScale(1.5f * cardScale_);
    hpBar_->setLabelType(kPropNumberValue);
    Layout(this).add(hpBar_, {0.5f, 0}, {0.5f, 1});
    // Goes through `changeHP` so that a fighter who starts with 0 hit points is grey from the
    // beginning.
    changeHP(data_->hp);
}

void RZFightUnit::playSkill(const std::string& effect, const HandOver& next, int z, int tag, bool flip) {
    RZElementCache::sharedInstance()->playSkill(effect, this, z, next, tag, flip);
}

void RZFightUnit::beginFight() {
    // Calls a copy: if the unit dies in the meantime, it forgets `beginFunc`.
    const auto tell = [this] {
        if (const auto begun = beginFunc) begun(this);
    };
    runAction(Sequence::create(MoveTo::create(kStepSeconds, oldPosition_), DelayTime::create(kStepSeconds),
                               CallFunc::create(tell)));
}

void RZFightUnit::comeOnUnit() {
    const float height = getContentSize().height;
    // Starts one card height below home. The jump covers the same height, so it ends exactly at
    // home.
    setPosition(oldPosition_ - Point{0, height});
    runAction(JumpBy::create(0.3f, {0, height}, 0.9f * height, 1));
}

// --- Hit points.

void RZFightUnit::changeHP(int hp) {
    hpBar_->setValue(std::max(hp, 0));
    heroCard_->setColor(hp < 1 ? kFallen : kWhite);
}

// Sets the bar to `newHp` and doesn't derive it from `delta`, which is only for the flying number.
// The card's colour stays as it is: greying a fallen ally is left to `diedUnit`.
void RZFightUnit::changeHP(int delta, int newHp, bool withFlash) {
    if (withFlash) playSkill("effect5009", {}, getZOrder() + 29, kFlashTag);
    // A blow that was parried completely changes nothing.
    if (delta != 0) showHpChange(delta);
    hpBar_->setValue(std::max(newHp, 0));
}

void RZFightUnit::changeHP(int delta, bool withFlash) {
    // The sum of two ints can't overflow in 64 bits; `boundedNumber` then brings it back to an
    // int. With 30 on the bar and a delta of -50, the flying number shows -50 and the bar stops at
    // 0.
    if (delta != 0) changeHP(delta, boundedNumber(std::int64_t{getHP()} + delta), withFlash);
}

void RZFightUnit::showHpChange(int delta) {
    auto* number = RZFlyNumber::create("", delta, true, kFlyNumberPop, {0.5f, 0.5f});
    number->setFontName(delta > 0 ? "fonts/arialnum.fnt" : "fonts/arialnum2.fnt");
    number->setNumberScale(2 * cardScale_);
    Layout(this).add(number, {0.5f, 0.5f})->setZOrder(30);
    number->startAnimation(0.2f);
}

void RZFightUnit::changeExp(int exp) {
    auto* number = RZFlyNumber::create("ico_exp.png", exp, true, kFlyNumberRise, {});
    Layout(this).add(number, {0.5f, 0.8f})->setZOrder(20);
    number->startAnimation(0.3f);
}

void RZFightUnit::multiple(float factor) {
    auto* label = BitmapLabel::create("x " + factorText(factor), getResourcePath("fonts/adobegothic.fnt"));
    label->setColor({255, 255, 0});
    label->setScale(2);
    label->setVisible(false);
    // The label is hidden for 0.09 s, shrinks from double to normal size in 0.15 s, stands for
    // 0.66 s and is removed: 0.9 s in all.
    label->runAction(Sequence::create(DelayTime::create(1.5f * kStepSeconds), Show::create(),
                                      ScaleTo::create(2.5f * kStepSeconds, 1), DelayTime::create(11 * kStepSeconds),
                                      RZRemove::create()));
    Layout(this).add(label, {0.5f, 1}, {0.5f, 0})->setZOrder(25);
}

// --- Buffs.

void RZFightUnit::addBuff(const RZBuffInfoData* buff, const HandOver& next) {
    // `next` has to run on each path, or whoever waits for it would never go on: at once without a
    // buff or an effect, otherwise after the effect.
    if (!buff) return next();
    // In the tables, a single character means that there is no icon or effect.
    if (buff->getIconName().size() > 1) addBuffIcon(buff);
    const std::string effect = buff->getResName();
    if (effect.size() < 2) return next();
    playSkill(effect, next, 20, kBuffEffectTag);
}

/// Adds the icon at the first free place in the row under the card. When an icon is removed, the other icons keep their
/// places. A buff that is renewed keeps its icon.
void RZFightUnit::addBuffIcon(const RZBuffInfoData* buff) {
    // The blow that has killed the fighter may bring a buff.
    if (isDead_ || std::ranges::count(buffIcons_, buff, &BuffIcon::buff) > 0) return;
    // With icons at places 1, 2 and 3, removing the second one frees place 2, and the next buff
    // gets that place, not 4.
    int place = 1;
    while (std::ranges::count(buffIcons_, place, &BuffIcon::place) > 0) ++place;
    Sprite* icon = Sprite::createWithSpriteFrameName(buff->getIconName());
    buffIcons_.push_back({buff, icon, place});
    icon->setPosition(icon->getContentSize().width * static_cast<float>(place), -hpBar_->getContentSize().height);
    addChild(icon, 20);
}

void RZFightUnit::removeBuff(const RZBuffInfoData* buff) {
    // Only the icon goes. A buff that has none is ignored, and an effect that is still playing
    // plays on.
    const auto icon = std::ranges::find(buffIcons_, buff, &BuffIcon::buff);
    if (icon == buffIcons_.end()) return;
    icon->picture->removeFromParent();
    buffIcons_.erase(icon);
}

// Several buff effects can be on the card under the same tag, and a lookup yields one child, so it
// is repeated until none is left.
void RZFightUnit::removeAllBuff() {
    for (const BuffIcon& icon : buffIcons_) icon.picture->removeFromParent();
    buffIcons_.clear();
    while (Node* effect = getChildByTag(kBuffEffectTag)) effect->removeFromParent();
}

void RZFightUnit::applyBuffChanges(const std::vector<RZFightUnderBuffAttackData>& changes) {
    for (const RZFightUnderBuffAttackData& change : changes) {
        if (change.isAdded) {
            addBuff(change.buff);
        } else {
            removeBuff(change.buff);
        }
    }
}

// --- The end.

void RZFightUnit::sayLastWords() {
    const std::string words = data_->getCfgdata()->getLastWords();
    if (words.empty()) return;
    Sprite* bubble = Sprite::createWithSpriteFrameName("unit_dialog.png");
    const Size size = bubble->getContentSize();
    Layout(bubble).text(words, {0.5f, 0.5f},
                        {.size = 18,
                         .color = kWhite,
                         .box = {0.9f, 0.95f},
                         .horizontal = HorizontalAlignment::Left,
                         .vertical = VerticalAlignment::Center});
    // The bubble is gone after 0.2 + 0.8 = 1 s. An enemy's card fades for just as long in
    // `diedUnit`, and then the whole unit is hidden, bubble included.
    bubble->runAction(Sequence::create(
        DelayTime::create(0.2f),
        Spawn::create(MoveBy::create(0.8f, {size.height / 2, size.height / 2}), RZFadeOutRemove::create(0.8f)),
        RZRemove::create()));
    Layout(this).add(bubble, {0, 0.85f}, {0, 0})->setZOrder(10);
}

void RZFightUnit::diedUnit() {
    // The flag is set before anything else, so a `diedFunc` that calls `diedUnit` again returns
    // here.
    if (std::exchange(isDead_, true)) return;
    sayLastWords();
    beginFunc = nullptr;
    // Taken out of the member before the call, so that it runs at most once.
    if (const auto died = std::exchange(diedFunc, nullptr)) died(this);
    removeAllBuff();
    // An ally's card stays on the field, grey and with its bar. An enemy loses rarity sign, bar
    // and ribbons at once, while the card itself fades.
    if (data_->isAlly()) {
        heroCard_->setColor(kFallen);
    } else {
        rarity_->setVisible(false);
        hpBar_->setVisible(false);
        for (const auto& ribbon : heroCard_->getChildren()) ribbon->setVisible(false);
        heroCard_->runAction(Sequence::create(FadeOut::create(1), CallFunc::create([this] { setVisible(false); })));
    }
    if (attack_) attack_->endByDeath();
}

void RZFightUnit::capturable(bool isCaptured) {
    playEffect(isCaptured ? "audio/captureOK.mp3" : "audio/captureLose.mp3");
    // Brings back an enemy that `diedUnit` has hidden.
    setVisible(true);
    Layout(this).add(RZSkillSprite::create("catch", 1, 19, 0.05f), {0.5f, -0.3f}, {0.5f, 0})->setZOrder(20);
    Layout(heroCard_).picture(isCaptured ? "func_win.png" : "func_lost.png", {0.5f, 0.5f}, {0.5f, 1});
    // A fade-out from `diedUnit` may still be running. Its last action would hide the unit again
    // in the middle of the fade-in.
    heroCard_->stopAllActions();
    heroCard_->runAction(FadeIn::create(1));
}

// --- Attacks.

void RZFightUnit::fight(AttackMode mode, std::vector<FightBlow> blows, const RZSkillInfoData* skill,
                        const HandOver& next) {
    // The old attack gives up before its reference is replaced. The new one is stored before it
    // starts, so that a death during `start` reaches it through `attack_`.
    if (attack_) attack_->giveUp();
    attack_ = Ref<FightAttack>::adopt(new FightAttack(this, mode, std::move(blows), skill, next));
    attack_->start();
}

void RZFightUnit::onClearAllFunc() {
    beginFunc = diedFunc = nullptr;
    if (attack_) attack_->giveUp();
}

void RZFightUnit::playAttackedEffect(const RZSkillInfoData* skill, bool isSoft) {
    // Lifts the card while the effect plays; `stepBack` returns it to its home z-order, provided
    // that the unit still exists by then.
    setZOrder(15);
    const HandOver stepBack(whileAlive(this, [this] { resetUnitZorder(); }));
    playSkill(skill ? skill->getResName2() : "effect2001", stepBack);
    playEffect(isSoft ? "audio/hitbuff.mp3" : "audio/hit4.mp3");
}

void RZFightUnit::shake(float strength) {
    constexpr float kJolt = 0.03f;
    // A card 200 high at scale 1 and strength 1 moves by 28. Each move is followed by its
    // opposite, so after 8 moves, or 0.24 s, the card is back where it began.
    const float way = getContentSize().height * getScale() * 0.14f * strength;
    std::vector<FiniteAction*> jolts{MoveBy::create(kJolt, {way, 0}), MoveBy::create(kJolt, {-way, 0})};
    for (int i = 0; i < 3; ++i) {
        jolts.push_back(MoveBy::create(kJolt, {0, -way}));
        jolts.push_back(MoveBy::create(kJolt, {0, way}));
    }
    runAction(Sequence::create(jolts));
}

void RZFightUnit::skillFailing() {
    Sprite* sign = Sprite::createWithSpriteFrameName("string_skillfailing.png");
    const Point way = Point{0.1f, 0.1f} * sign->getContentSize().width;
    sign->runAction(Sequence::create(Spawn::create(MoveBy::create(1, way), FadeOut::create(1)), RZRemove::create()));
    Layout(this).add(sign, {0.3f, 1}, {0, 0})->setZOrder(10);
}
