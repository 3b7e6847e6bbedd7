#pragma once

#include "Component/cards/RZSelCard.h"
#include "engine/actions/Action.h"
#include "engine/input/Presses.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <string>
#include <vector>

/// A ring of cards that the player turns with a finger. A tap chooses a card. One card may stand enlarged in the
/// middle. An empty base, the "none card", marks a free place.
///
///     auto* ring = RZEllipseSprite::create({{w / 2, h * 0.54f}, w * 0.4f, w * 0.125f});
///     ring->addNewObject(12010001, 0.2f);
///     ring->setSelectFunc([this](RZSelCard* card) { show(card); });
///     content->addChild(ring);
///
/// Unknown cards (`Card::Unknown`) are placeholders that real cards replace.
class RZEllipseSprite : public engine::Node, public engine::TouchDelegate {
public:
    /// The ring is placed at the centre of `ellipse`.
    static RZEllipseSprite* create(const rzEllipseConfig& ellipse);
    bool init(const rzEllipseConfig& ellipse);

    // --- Cards on the ring. A new card takes the free place, and the cards are spaced evenly. If the ring is full, the
    // new card replaces an unknown card.
    RZSelCard* addNewObject(RZCardUserData* card);
    RZSelCard* addNewObject(int cardId);
    /// The picture's tag is the card's id, so a picture tagged `Card::Unknown` becomes an unknown card. `anchorY` is
    /// the card's vertical anchor: the point of the picture that stands on the ring.
    RZSelCard* addNewObject(engine::Sprite* picture, float scale, float anchorY);
    /// Adds a card at the position `round` (see RZSelCard). All other cards stay where they are.
    RZSelCard* addNewObject(int cardId, float round);
    /// Removes a card from the ring or from the middle.
    void removeObject(RZSelCard* card);
    void clearObject();
    /// Spaces all cards evenly, and moves each card on by one place.
    void resetObjects();
    /// Null when `index` is out of range.
    RZSelCard* getObject(int index) const;
    /// How many cards fit on the ring; 8 by default.
    void setMaxCount(int count) { maxCount_ = count; }
    /// The empty base that marks a free place.
    RZSelCard* getNoneCard() const { return noneCard_.get(); }

    // --- The card in the middle.
    RZSelCard* addNewCenterObject(engine::Sprite* picture);
    /// Moves a card from the ring to the middle. The card that stood there returns to the ring.
    void centerObject(RZSelCard* card);
    void centerRemoveObject();
    /// Null when no card stands in the middle.
    RZSelCard* getCenterCard() const { return centerCard_.get(); }

    // --- Unknown cards.
    /// Marks the next unknown card as used up, and shows it in grey.
    void selectUnknowCard();
    /// Puts the unknown cards back in place of the real cards that replaced them. None of them is marked as used up any
    /// more.
    void resetUnknowCard();

    // --- The player's choice. `select` gets null when he taps the card in the middle.
    void setSelectFunc(std::function<void(RZSelCard* card)> select) { select_ = std::move(select); }
    /// Whether a tap on the card in the middle sends it back to the ring. `select` is called in either case.
    void setIsCanselected(bool allowed) { canSelect_ = allowed; }

    // --- Animations.
    /// `onEnd` runs once, at the end of the next `autoRolling` or `elfsFlying`.
    void setCallFunc(std::function<void()> onEnd) { onEnd_ = std::move(onEnd); }
    /// Spins the ring fast for about `quarterSeconds` quarters of a second.
    void autoRolling(int quarterSeconds);
    /// Slowly turns the ring by 2.5 * `amount` whole turns, unless a finger holds the ring.
    void manualRolling(float amount);
    /// Whether the ring is rolling by itself, so that touches have no effect.
    bool getIsAutoRolling() const;
    /// Burns every card of the ring and lets their fire fly into the card in the middle. Afterwards only the none card
    /// is left.
    void elfsFlying();
    /// The effect that `elfsFlying` plays on the card in the middle at the end, such as "effect5003".
    void setAnimateFile(std::string effect) { mergeEffect_ = std::move(effect); }
    /// The forge's mode, which decides how that effect is found. In the modes 3, 4 and above 7, none of which has a
    /// ring yet, it is a drawn effect by the name of its file, such as "effect0002". In all others, it is in the effect
    /// table.
    void setViewType(int viewType) { viewType_ = viewType; }

    engine::TouchDelegate* touchDelegate() override { return this; }
    /// Shares all touches of the page, since a touch anywhere stops the ring.
    bool coversPoint(engine::Point) override { return true; }
    bool sharesTouches() const override { return true; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;
    void onExit() override;

private:
    struct Turn;
    struct Roll;

    RZSelCard* addNewCard(RZSelCard* card);
    /// Whether a card is on the ring, not in the middle.
    bool holds(const RZSelCard* card) const { return indexOf(card) < cards_.size(); }
    int getCount() const { return static_cast<int>(cards_.size()); }
    /// The card's index in `cards_`; `cards_.size()` when the card isn't on the ring.
    std::size_t indexOf(const RZSelCard* card) const;
    /// Puts `next` in the place of `card`, which leaves the ring.
    void replace(RZSelCard* card, RZSelCard* next);
    /// Takes a card off the ring. Its place goes to the unknown card that it had replaced, or else to the none card. If
    /// the none card is already on the ring, the remaining cards are spaced evenly.
    void giveUpPlace(RZSelCard* card);
    /// Spaces all cards evenly around the ring. Only the card before `start` keeps its place.
    void makeRoom(std::size_t start);

    void turn(float amount);
    /// Runs `roll`, and stops all other movements of the ring.
    void startRoll(engine::Action* roll);
    /// After a flick, lets the ring turn on for a moment, until a finger touches it.
    void coast();
    void endShow();

    RZSelCard* cardUnder(engine::Point location) const;
    float turnFor(engine::Point way) const;
    void letGo();

    rzEllipseConfig ring_;
    /// in their order around the ring, in the direction in which a card's position falls
    std::vector<engine::Ref<RZSelCard>> cards_;
    engine::Ref<RZSelCard> noneCard_, centerCard_;
    int maxCount_ = 8;
    float totalTurn_ = 0;  ///< sum of all turns so far

    engine::Presses<engine::Ref<RZSelCard>> pressed_;
    unsigned touchSerial_ = 0;  ///< serial of the touch that holds the ring
    engine::Ref<RZSelCard> touchedCard_;
    bool isDragged_ = false;
    engine::Point finger_;
    /// a point that starts at the touched card's position and moves with the finger; its side of the ring decides in
    /// which direction a movement turns the ring
    engine::Point grip_;
    std::int64_t touchedAt_ = 0;
    engine::Point swing_;       ///< the finger's movement since it last changed direction
    bool isBackwards_ = false;  ///< the last turn made the cards' rounds smaller
    float rollTicks_ = 0;       ///< ticks of the current automatic roll that are done

    bool canSelect_ = false;
    std::function<void(RZSelCard*)> select_;
    std::function<void()> onEnd_;
    std::string mergeEffect_;
    int viewType_ = 0;
};
