#include "Views/cards/TeamBoard.h"

#include "Component/RZLabelTTF.h"
#include "Component/TouchedItem.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/NineSliceSprite.h"

using engine::Point;
using engine::Ref;
using engine::Sprite;
using engine::Touch;

namespace {

// Fractions of the board's height.
constexpr float kMainRow = 0.475f, kReplacerRow = 0.02f;
constexpr float kRowHeight = 0.45f;
/// On both sides of a row, as a part of its width.
constexpr float kRowMargin = 0.018f;

constexpr int kRowOrder = -1, kDraggedOrder = 100;
constexpr float kLifted = 1.2f;
/// A card that is held so long is about to be dragged, and a release then means no tap.
constexpr auto kHold = "hold";
constexpr float kHoldSeconds = 1;

/// The fewer columns, the larger the cards.
float cardScale(int columns) {
    constexpr float kScales[] = {0.525f, 0.45f, 0.375f};
    return kScales[std::clamp(columns, 3, 5) - 3];
}

/// What invites the player to fill a place.
void addInvitation(RZTeamCardSprite* place) {
    const auto [width, height] = place->getContentSize();
    Sprite* plus = Sprite::createWithSpriteFrameName("addhero.png");
    plus->setPosition(width / 2, height * 0.42f);
    plus->setScale(width * 0.6f / plus->getContentSize().width);
    auto* rise = engine::Spawn::create(engine::JumpBy::create(2, {0, height * 0.05f}, height * 0.08f, 2),
                                       engine::FadeIn::create(2));
    plus->runAction(engine::RepeatForever::create(engine::Sequence::create(rise, rise->reverse())));
    place->addChild(plus);
}

}  // namespace

TeamBoard* TeamBoard::create(engine::Size size, Actions actions) {
    return engine::createObject<TeamBoard>(size, std::move(actions));
}

bool TeamBoard::init(engine::Size size, Actions actions) {
    if (!Node::init()) return false;
    setContentSize(size);
    actions_ = std::move(actions);
    return true;
}

void TeamBoard::show(const RZQueueUserData* team, int columns, bool isEditable) {
    putBack();
    removeAllChildren();
    pictures_.clear();
    isEditable_ = isEditable;

    const auto [width, height] = getContentSize();
    const Layout board(this);
    for (const auto& [y, label] : {std::pair(kMainRow, "team_reguler.png"), {kReplacerRow, "team_replacer.png"}}) {
        auto* row = engine::NineSliceSprite::createWithSpriteFrameName("blank_panel.png");
        row->setPreferredSize({width, height * kRowHeight});
        board.add(row, {0.5f, y}, {0.5f, 0})->setZOrder(kRowOrder);
        board.picture(label, {0.02f, y + kRowHeight}, {0, 0.5f});
    }
    for (int column = 0; column < columns; ++column) {
        const float x =
            kRowMargin + (1 - 2 * kRowMargin) * (static_cast<float>(column) + 0.5f) / static_cast<float>(columns);
        for (const bool isReplacer : {false, true}) {
            const auto type = isReplacer ? RZQueueTypeEnum::Replacer : RZQueueTypeEnum::MainCard;
            const float y = (isReplacer ? kReplacerRow : kMainRow) + kRowHeight / 2;
            addPlace({column + 1, isReplacer}, team ? team->getCardByIndex(type, column) : nullptr,
                     {width * x, height * y}, cardScale(columns));
        }
    }
}

void TeamBoard::addPlace(Place place, RZCardUserData* card, Point at, float scale) {
    auto* picture = RZTeamCardSprite::create(card, scale);
    picture->setCardPosition(place.index, place.isReplacer);
    picture->setPosition(at);
    addChild(picture);
    Sprite* shadow = Sprite::createWithSpriteFrameName("shadow.png");
    shadow->setScale(scale * 2);
    Layout(picture).add(shadow, {0.5f, 0})->setZOrder(-1);
    pictures_.emplace_back(picture);
    if (!card && isEditable_) addInvitation(picture);
    const std::string busy = card ? actions_.busyText(card) : "";
    if (busy.empty()) return;
    Layout(picture).add(
        RZLabelTTF::createWithDefaultStroke(busy, kBoldFont, scaledFontSize(30), engine::kWhite, engine::kBlack),
        {0.5f, 0.5f});
}

// --- Touches.

RZTeamCardSprite* TeamBoard::pictureAt(const Touch& touch) const {
    for (const auto& picture : pictures_) {
        if (picture != held_ && isTouchInside(picture.get(), touch)) return picture.get();
    }
    return nullptr;
}

bool TeamBoard::onTouchBegan(Touch& touch) {
    putBack();
    if (isEditable_ && !actions_.isWaiting()) held_ = pictureAt(touch);
    if (!held_) return false;
    heldFrom_ = held_->getPosition();
    if (held_->getDataSource())
        scheduleOnce(
            kHold, [this](float) { lift(); }, kHoldSeconds);
    return true;
}

void TeamBoard::lift() {
    unschedule(kHold);
    if (std::exchange(isDragged_, true)) return;
    held_->setScale(held_->getScale() * kLifted);
    held_->setZOrder(kDraggedOrder);
}

void TeamBoard::onTouchMoved(Touch& touch) {
    if (!held_) return;
    if (!isDragged_ && !hasMoved(touch)) return;
    if (!held_->getDataSource()) {
        putBack();
        return;
    }
    lift();
    held_->setPosition(heldFrom_ + convertToNodeSpace(touch.getLocation()) -
                       convertToNodeSpace(touch.getStartLocation()));
    aimAt(pictureAt(touch));
}

void TeamBoard::aimAt(RZTeamCardSprite* target) {
    if (target_ == target) return;
    if (target_) target_->setNoneColor();
    target_ = target;
    if (target) target->getHeroCard()->setColor({255, 110, 90});
}

Ref<RZTeamCardSprite> TeamBoard::putBack() {
    unschedule(kHold);
    aimAt(nullptr);
    isDragged_ = false;
    if (!held_) return nullptr;
    held_->setPosition(heldFrom_);
    held_->setZOrder(0);
    held_->rePlace();
    return std::exchange(held_, nullptr);
}

void TeamBoard::onTouchEnded(Touch&) {
    const Ref<TeamBoard> keeper(this);
    const bool wasDragged = isDragged_;
    const Ref<RZTeamCardSprite> target = target_, held = putBack();
    if (!held) return;
    const Place place{held->getPositionIndex(), held->getPositionIsReplace()};
    if (!wasDragged) return actions_.tapped(place, held->getDataSource());
    if (!target) return;
    exchange(held.get(), target.get());
    actions_.moved(held->getDataSource(), place, {held->getPositionIndex(), held->getPositionIsReplace()});
}

void TeamBoard::onTouchCancelled(Touch&) {
    putBack();
}

void TeamBoard::exchange(RZTeamCardSprite* dragged, RZTeamCardSprite* target) {
    const Point from = dragged->getPosition();
    const int index = dragged->getPositionIndex();
    const bool isReplacer = dragged->getPositionIsReplace();
    dragged->setPosition(target->getPosition());
    dragged->setCardPosition(target->getPositionIndex(), target->getPositionIsReplace());
    target->setPosition(from);
    target->setCardPosition(index, isReplacer);
}
