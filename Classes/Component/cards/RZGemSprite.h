#pragma once

#include "UserData/RZItemUserData.h"
#include "engine/drawing/Sprite.h"
#include "engine/text/Label.h"

#include <string>

/// One of the forge's five slots for gems: how many gems of its colour the player has left, while he sets them into a
/// card. A touch on it is the forge's matter.
class RZGemSprite : public engine::Sprite {
public:
    /// For the frame around a slot that is touched; the forge shows and hides it.
    static constexpr int kHighlightTag = 10;

    /// `slotIndex` goes from 0 to 4.
    static RZGemSprite* create(int slotIndex);

    /// Shows how far the card has come: its own gem of this colour, or null for no card, and how many more are about to
    /// be set, here and in all five slots. There is an end to both.
    void show(RZItemUserData* gem, int placed, int placedInAll);
    /// Another gem can be set here.
    bool getIsEnable() const { return gem_ && hasRoom(); }

    /// A label of the forge's, which says what the card's gem is worth.
    void setLabelValue(engine::Label* label) { valueLabel_ = label; }

private:
    RZItemUserData* stock() const;
    bool hasRoom() const;
    void refresh();

    int resIDC_ = 0;
    int placed_ = 0;
    int placedInAll_ = 0;
    engine::Ref<RZItemUserData> gem_;
    engine::Ref<engine::Label> caption_, countLabel_, valueLabel_;
    engine::Ref<engine::Sprite> shade_;
};
