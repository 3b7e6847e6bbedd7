#pragma once

#include "UserData/RZWareUserData.h"
#include "engine/drawing/Sprite.h"

#include <string>

/// A reward on a card that lies face down, and turns over once.
class RZTurnCardSprite : public engine::Sprite {
public:
    static RZTurnCardSprite* createWithSpriteFileName(const std::string& backFrame, const RZWareUserData& reward);

    /// The card that the player picked turns in a light, the others in the shade.
    void openCard(bool highlight);
    bool getIsOpen() const { return isOpen_; }

private:
    engine::Ref<engine::Sprite> back_, face_, light_, shade_;
    bool isOpen_ = false;
};
