#pragma once

#include "Component/rzEllipseConfig.h"
#include "UserData/RZCardUserData.h"
#include "engine/drawing/Sprite.h"

/// One card on the ring of a carousel, which makes, keeps and moves it. Its place is its round, a fraction of a whole
/// turn in [0, 1): 0 is the far end of the ring, 0.25 the right, 0.5 the near end. The nearer it stands, the later
/// it is drawn.
class RZSelCard : public engine::Node {
public:
    /// Around a picture, which leaves its parent for the card and gives it its tag.
    static RZSelCard* createWithSprite(const rzEllipseConfig& ring, engine::Sprite* picture, float scale, float anchorY,
                                       float round);
    /// A card by its table id. An id below 1 gives an empty base without a record.
    static RZSelCard* createWithID(const rzEllipseConfig& ring, int id, float round);
    static RZSelCard* createWithData(const rzEllipseConfig& ring, RZCardUserData* record, float round);
    bool init(const rzEllipseConfig& ring, engine::Sprite* picture, float scale, float anchorY, float round);

    float getRound() const { return round_; }
    /// Puts it there at once, and ends its glide.
    void gotoRound(float round);
    /// Takes it along while the ring turns. A glide goes on meanwhile.
    void roundWithRound(float amount);

    enum class Way { Falling, Shorter };
    /// Glides to a round, through smaller ones unless the shorter way is asked for.
    void roundToRound(float round, Way way);
    /// Where it will stand once it has glided there.
    float getTargetRound() const { return targetRound_; }
    /// Into the middle of the ring, where it is twice as large, or back to its place.
    void moveToCenter(bool inside);

    /// The picture it was made around; null for one made from an id or a record.
    engine::Sprite* getChildSprite() const { return childSprite_.get(); }
    /// Null for none.
    RZCardUserData* getDataSource() const { return dataSource_.get(); }
    void setDataSource(RZCardUserData* record) { dataSource_ = record; }
    /// The unknown card whose place it has taken, or null.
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
