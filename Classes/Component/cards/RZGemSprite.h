#pragma once

#include "UserData/RZItemUserData.h"
#include "engine/drawing/Sprite.h"
#include "engine/text/Label.h"

#include <string>

/// One of the forge's five slots for gems. It shows how many gems of its colour the player has left while he sets them
/// into a card. The forge handles the touches.
class RZGemSprite : public engine::Sprite {
public:
    /// The tag of the frame around a touched slot, which the forge shows and hides.
    static constexpr int kHighlightTag = 10;

    /// `slotIndex` goes from 0 to 4.
    static RZGemSprite* create(int slotIndex);

    /// Shows the state of the chosen card. `gem` is the card's own gem of this colour, or null when no card is chosen;
    /// `placed` and `placedInAll` say how many gems the player is about to add, in this slot and in all five. Both the
    /// gem's value and `placedInAll` have a limit.
    void show(RZItemUserData* gem, int placed, int placedInAll);
    /// Whether another gem can be set here.
    bool getIsEnable() const { return gem_ && hasRoom(); }

    /// A label of the forge that shows the value of the card's gem. The slot updates it.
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
