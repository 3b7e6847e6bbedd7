#pragma once

#include "UserData/RZWareUserData.h"
#include "engine/drawing/Sprite.h"

#include <string>

/// A reward on a card that lies face down and can be turned over once.
class RZTurnCardSprite : public engine::Sprite {
public:
    static RZTurnCardSprite* createWithSpriteFileName(const std::string& backFrame, const RZWareUserData& reward);

    /// Turns the card over. The card that the player picked gets `highlight` and shines; the other cards are darkened.
    void openCard(bool highlight);
    bool getIsOpen() const { return isOpen_; }

private:
    engine::Ref<engine::Sprite> back_, face_, light_, shade_;
    bool isOpen_ = false;
};
