/*
 * Draws a team as two rows of cards and turns touches on them into taps and moves, which it
 * reports through `actions_`. `show` rebuilds the board from the team's data. A touch takes hold
 * of a picture in `onTouchBegan`, may drag it in `onTouchMoved` and is settled in `onTouchEnded`;
 * `held_`, `heldFrom_`, `target_` and `isDragged_` carry its state between these calls, and
 * `putBack` ends it. While `isWaiting` holds, no new touch starts, and after a moment the cards
 * turn gray.
 */
#include "Views/cards/TeamBoard.h"

#include "Component/Follow.h"
#include "Component/Pictures.h"
#include "engine/actions/Actions.h"

using engine::Point;
using engine::Ref;
using engine::Sprite;
using engine::Touch;

namespace {

// y of both rows, as fractions of the board's height.
constexpr float kMainRow = 0.55f, kReplacerRow = 0.05f;

// Shadows and plus signs lie below the cards, which have order 0. `kDraggedOrder` also marks a
// card as lifted, which `onTouchMoved` checks.
constexpr int kGroundOrder = -1, kDraggedOrder = 100;
constexpr float kLifted = 1.4f;
/// Timer: when a finger has held a card for `kHoldSeconds`, the touch counts as a drag and no longer as a tap.
constexpr auto kHold = "hold";
constexpr float kHoldSeconds = 1;

/// The fewer columns, the larger the cards.
float cardScale(int columns) {
    // For 3, 4 and 5 columns. Other counts use the nearest of these, so 2 columns give 0.525 and 7
    // give 0.375.
    constexpr float kScales[] = {0.525f, 0.45f, 0.375f};
    return kScales[std::clamp(columns, 3, 5) - 3];
}

/// Adds the strip behind a row of cards. The strip is wider than the row. The picture `sign` hangs at the strip's
/// upper edge.
void addRow(const Layout& rows, const char* sign, float y, float anchor) {
    auto* row = addStrip(rows, 1, {0.5f, y}, {0.5f, anchor});
    row->setScaleX(1.14f);
    Sprite* picture = Layout(row).picture(sign, {0, 1}, {0, 1});
    picture->setPositionX(picture->getContentSize().height * 0.4f);
}

/// The plus sign that invites the player to fill a place.
Sprite* createInvitation(float scale) {
    Sprite* plus = Sprite::createWithSpriteFrameName("addhero.png");
    plus->setScale(scale * 2);
    plus->setOpacity(0);
    const float height = plus->getContentSize().height * scale;
    auto* rise =
        engine::Spawn::create(engine::JumpBy::create(2, {0, height / 6}, height / 2, 2), engine::FadeIn::create(2));
    // The reverse brings the sign back to its start. Without it, each round would leave the sign a
    // sixth of `height` higher.
    plus->runAction(engine::RepeatForever::create(engine::Sequence::create(rise, rise->reverse())));
    return plus;
}

}  // namespace

engine::Node* TeamBoard::createRows(engine::Size size) {
    auto* node = Node::create();
    node->setContentSize(size);
    const Layout rows(node);
    addRow(rows, "team_reguler.png", 1 - 1.1f * rows.sizeOf("team_arrow.png").height, 1);
    addRow(rows, "team_replacer.png", 0, 0);
    return node;
}

TeamBoard* TeamBoard::create(engine::Size size, Actions actions) {
    return engine::createObject<TeamBoard>(size, std::move(actions));
}

bool TeamBoard::init(engine::Size size, Actions actions) {
    if (!Node::init()) return false;
    setContentSize(size);
    actions_ = std::move(actions);
    follow(this, actions_.isWaiting, &TeamBoard::showWaiting);
    return true;
}

void TeamBoard::show(const RZQueueUserData* team, int columns, bool isEditable) {
    // Must come before the pictures are dropped: it ends a drag, so that `held_` and `target_`
    // don't refer to cards of the old board.
    putBack();
    removeAllChildren();
    pictures_.clear();
    isEditable_ = isEditable;

    const Layout board(this);
    for (int column = 0; column < columns; ++column) {
        const float x = (static_cast<float>(column) + 0.5f) / static_cast<float>(columns);
        board.picture("team_arrow.png", {x, 1}, {0.5f, 1});
        for (const bool isReplacer : {false, true}) {
            const auto type = isReplacer ? RZQueueTypeEnum::Replacer : RZQueueTypeEnum::MainCard;
            addPlace({column + 1, isReplacer}, team ? team->getCardByIndex(type, column) : nullptr,
                     {x, isReplacer ? kReplacerRow : kMainRow}, cardScale(columns));
        }
    }
    // The pictures are new, so a wait that is already going on must be applied to them again.
    showWaiting(actions_.isWaiting());
}

void TeamBoard::addPlace(Place place, RZCardUserData* card, Point at, float scale) {
    const Layout board(this);
    Sprite* shadow = board.picture("shadow.png", at, {0.5f, 0});
    shadow->setScale(scale);
    shadow->setZOrder(kGroundOrder);
    if (!card && isEditable_) {
        board.add(createInvitation(scale), board.on(shadow, {0.5f, 1}), {0.5f, 0})->setZOrder(kGroundOrder);
    }
    auto* picture = board.add(RZTeamCardSprite::create(card, scale), at, {0.5f, 0});
    picture->setCardPosition(place.index, place.isReplacer);
    pictures_.emplace_back(picture);
    const std::string busy = card ? actions_.busyText(card) : "";
    if (!busy.empty()) Layout(picture).text(busy, {0.5f, 0.5f}, {.size = 40, .color = engine::kWhite});
}

void TeamBoard::showWaiting(bool isWaiting) {
    constexpr auto kWaiting = "waiting";
    constexpr float kNoticed = 0.35f;
    // Cancels the timer of an earlier call. If the answer comes after 0.2 seconds, the cards never
    // turn gray, so short waits don't make the board flicker.
    unschedule(kWaiting);
    for (const auto& picture : pictures_) picture->setNoneColor();
    if (!isWaiting) return;
    scheduleOnce(
        kWaiting,
        [this](float) {
            for (const auto& picture : pictures_) picture->setGrayColor();
        },
        kNoticed);
}

// --- Touches.

RZTeamCardSprite* TeamBoard::pictureAt(Point location) const {
    for (const auto& picture : pictures_) {
        // The dragged picture lies under the finger and would otherwise be found as its own
        // target.
        if (picture != held_ && picture->containsPoint(location)) return picture.get();
    }
    return nullptr;
}

bool TeamBoard::onTouchBegan(Touch& touch) {
    if (!isEditable_ || actions_.isWaiting() || !touch.tryPress()) return false;
    putBack();
    held_ = pictureAt(touch.getLocation());
    heldFrom_ = held_->getPosition();
    // An empty place has nothing to drag, so it can be tapped however long the finger stays.
    if (held_->getDataSource()) {
        scheduleOnce(
            kHold, [this](float) { isDragged_ = true; }, kHoldSeconds);
    }
    return true;
}

void TeamBoard::onTouchMoved(Touch& touch) {
    if (!held_) return;
    const bool isLifted = held_->getZOrder() == kDraggedOrder;
    if (!isLifted && !touch.hasMoved()) return;
    // A movement that starts on an empty place ends the touch, which then counts as neither a tap
    // nor a drag.
    if (!held_->getDataSource()) {
        putBack();
        return;
    }
    unschedule(kHold);
    isDragged_ = true;
    held_->setScale(kLifted);
    held_->setZOrder(kDraggedOrder);
    held_->setPosition(heldFrom_ + convertToNodeSpace(touch.getLocation()) -
                       convertToNodeSpace(touch.getStartLocation()));
    aimAt(pictureAt(touch.getLocation()));
}

void TeamBoard::aimAt(RZTeamCardSprite* target) {
    if (target_ == target) return;
    if (target_) target_->setNoneColor();
    target_ = target;
    if (target) target->getHeroCard()->setColor({255, 0, 0});
}

// Ends the touch and returns the card that was held, or null if there was none.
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
    // The callbacks may lead to the board's removal, so this reference keeps it alive until the
    // method ends.
    const Ref<TeamBoard> keeper(this);
    const bool wasDragged = isDragged_;
    // `putBack` clears `isDragged_` and `target_`, so both are copied before it runs.
    const Ref<RZTeamCardSprite> target = target_, held = putBack();
    if (!held) return;
    const Place place{held->getPositionIndex(), held->getPositionIsReplace()};
    if (!wasDragged) return actions_.onTapped(place, held->getDataSource());
    // A drag that ends over no other picture, or a long hold without movement, changes nothing.
    if (!target) return;
    // Shows the move at once, before the server answers. `place` was read earlier, since the
    // exchange gives `held` the target's place.
    exchange(held.get(), target.get());
    actions_.onMoved(held->getDataSource(), place, {held->getPositionIndex(), held->getPositionIsReplace()});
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
