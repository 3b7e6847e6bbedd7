#pragma once

#include "Component/rzEllipseConfig.h"
#include "UserData/RZCardUserData.h"
#include "engine/drawing/Sprite.h"

/// One card on an RZEllipseSprite, which creates, owns and moves it. The card's position is its round, a fraction of a
/// whole turn in [0, 1): 0 is the far end of the ring, 0.25 the right, 0.5 the near end. Nearer cards are drawn in
/// front.
class RZSelCard : public engine::Node {
public:
    /// Makes a card that shows `picture` and takes over its tag.
    static RZSelCard* createWithSprite(const rzEllipseConfig& ring, engine::Sprite* picture, float scale, float anchorY,
                                       float round);
    /// Makes a card by its table id. An id below 1 gives an empty base without a record.
    static RZSelCard* createWithID(const rzEllipseConfig& ring, int id, float round);
    static RZSelCard* createWithData(const rzEllipseConfig& ring, RZCardUserData* record, float round);
    bool init(const rzEllipseConfig& ring, engine::Sprite* picture, float scale, float anchorY, float round);

    float getRound() const { return round_; }
    /// Places the card at once, and ends its glide.
    void gotoRound(float round);
    /// Turns the card together with the ring. A glide that is running continues.
    void roundWithRound(float amount);

    enum class Way { Falling, Shorter };
    /// Moves the card along the ring to the position `round`. `Falling` always moves it towards smaller values (from 0
    /// on to 1), `Shorter` takes the shorter way.
    void roundToRound(float round, Way way);
    /// The round at which the current glide will end.
    float getTargetRound() const { return targetRound_; }
    /// Moves the card into the middle of the ring, where it is twice as large, or back to its place on the ring.
    void moveToCenter(bool inside);

    /// The picture given to `createWithSprite`; null for a card made from an id or a record.
    engine::Sprite* getChildSprite() const { return childSprite_.get(); }
    /// Null for a card without a record.
    RZCardUserData* getDataSource() const { return dataSource_.get(); }
    void setDataSource(RZCardUserData* record) { dataSource_ = record; }
    /// The unknown card that this card replaced, or null.
    RZSelCard* getUnknowCard() const { return unknowCard_.get(); }
    void setUnknowCard(RZSelCard* card) { unknowCard_ = card; }

private:
    struct Round;

    void stand();

    rzEllipseConfig ring_;
    float round_ = 0;
    float targetRound_ = 0;
    bool isInMiddle_ = false;
    engine::Ref<engine::Sprite> childSprite_;
    engine::Ref<RZCardUserData> dataSource_;
    engine::Ref<RZSelCard> unknowCard_;
};
