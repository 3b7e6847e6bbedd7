#pragma once

#include "Component/cards/RZSelCard.h"
#include "engine/actions/Action.h"
#include "engine/input/Presses.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <string>
#include <vector>

/// A ring of cards that the player turns with a finger, and taps to choose one. One card may stand enlarged in its
/// middle. A base without a card, the "none card", marks a free place.
///
///     auto* ring = RZEllipseSprite::create({{w / 2, h * 0.54f}, w * 0.4f, w * 0.125f});
///     ring->addNewObject(12010001, 0.2f);
///     ring->setSelectFunc([this](RZSelCard* card) { show(card); });
///     content->addChild(ring);
///
/// Unknown cards (`Card::Unknown`) hold places until real ones take them.
class RZEllipseSprite : public engine::Node, public engine::TouchDelegate {
public:
    /// It stands at the ellipse's centre.
    static RZEllipseSprite* create(const rzEllipseConfig& ellipse);
    bool init(const rzEllipseConfig& ellipse);

    // --- Cards on the ring. A new one takes the free place, or that of an unknown card when the ring is full; then all
    // make room for each other.
    RZSelCard* addNewObject(RZCardUserData* card);
    RZSelCard* addNewObject(int cardId);
    /// A picture with the unknown card's id as its tag becomes an unknown card. `anchorY` is the height of the picture
    /// that stands on the ring.
    RZSelCard* addNewObject(engine::Sprite* picture, float scale, float anchorY);
    /// This one takes no place from another, and nobody moves.
    RZSelCard* addNewObject(int cardId, float round);
    /// Also takes the card in the middle away.
    void removeObject(RZSelCard* card);
    void clearObject();
    /// Spaces all cards evenly, each one place further.
    void resetObjects();
    /// Null behind the last one.
    RZSelCard* getObject(int index) const;
    /// How many the ring has room for; 8 unless told otherwise.
    void setMaxCount(int count) { maxCount_ = count; }
    /// Marks a free place.
    RZSelCard* getNoneCard() const { return noneCard_.get(); }

    // --- The card in the middle.
    RZSelCard* addNewCenterObject(engine::Sprite* picture);
    /// Takes a card of the ring there. One that stands there goes back.
    void centerObject(RZSelCard* card);
    void centerRemoveObject();
    /// Null for none.
    RZSelCard* getCenterCard() const { return centerCard_.get(); }

    // --- Unknown cards.
    /// Marks the next one as used up, and greys it.
    void selectUnknowCard();
    /// Brings all of them back, fresh, for the cards that took their places.
    void resetUnknowCard();

    // --- The player's choice. Gets null when he taps the card in the middle.
    void setSelectFunc(std::function<void(RZSelCard* card)> select) { select_ = std::move(select); }
    /// Whether such a tap sends that card back to the ring.
    void setIsCanselected(bool allowed) { canSelect_ = allowed; }

    // --- Shows.
    /// Runs once, at the end of the next automatic roll or merge.
    void setCallFunc(std::function<void()> atEnd) { atEnd_ = std::move(atEnd); }
    /// Whirls around for about so many quarters of a second.
    void autoRolling(int quarters);
    /// Drifts on by a little more than the amount of a turn, unless a finger holds the ring.
    void manualRolling(float amount);
    /// A roll runs, and touches have no effect.
    bool getIsAutoRolling() const;
    /// Burns every card of the ring, and lets its fire fly into the one in the middle. Afterwards only the none card is
    /// left.
    void elfsFlying();
    /// The effect on the card in the middle with which that ends, such as "effect5003".
    void setAnimateFile(std::string effect) { mergeEffect_ = std::move(effect); }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;
    engine::Node* touchNode() override { return this; }
    void onEnter() override;
    void onExit() override;

private:
    struct Turn;
    struct Roll;

    RZSelCard* addNewCard(RZSelCard* card);
    /// On the ring.
    bool holds(const RZSelCard* card) const { return indexOf(card) < cards_.size(); }
    int getCount() const { return static_cast<int>(cards_.size()); }
    /// The number of cards when it isn't on the ring.
    std::size_t indexOf(const RZSelCard* card) const;
    /// `next` takes the place of a card that leaves the ring.
    void replace(RZSelCard* card, RZSelCard* next);
    /// To its unknown card, to the none card, or to all others.
    void giveUpPlace(RZSelCard* card);
    /// Those from `start` on make room, up to the one before it, which stays.
    void makeRoom(std::size_t start);

    void turn(float amount);
    /// Ends whatever else turns the ring.
    void startRoll(engine::Action* roll);
    /// On its way after a flick, until another finger comes.
    void coast();
    void endShow();

    RZSelCard* cardUnder(const engine::Touch& touch) const;
    float turnFor(engine::Point way) const;
    void letGo();

    rzEllipseConfig ring_;
    std::vector<engine::Ref<RZSelCard>> cards_;  ///< by falling round
    engine::Ref<RZSelCard> noneCard_, centerCard_;
    int maxCount_ = 8;
    float turned_ = 0;  ///< how far in all

    engine::Presses<engine::Ref<RZSelCard>> pressed_;
    unsigned touch_ = 0;  ///< serial of the touch that holds the ring
    engine::Ref<RZSelCard> touchedCard_;
    bool isDragged_ = false;
    engine::Point finger_;
    engine::Point grip_;  ///< where the finger holds the ring, at the height of the cards' feet
    std::int64_t touchedAt_ = 0;
    engine::Point way_;       ///< of the finger, since it last turned back
    bool isFalling_ = false;  ///< the rounds, with the last turn
    float rolled_ = 0;        ///< of an automatic roll, in ticks

    bool canSelect_ = false;
    std::function<void(RZSelCard*)> select_;
    std::function<void()> atEnd_;
    std::string mergeEffect_;
};
