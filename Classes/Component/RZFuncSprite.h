#pragma once

#include "engine/controls/MenuItem.h"

#include <string>

/// A menu item with a number at its top right corner, for how many messages wait behind it. Lights up while pressed.
/// No screen uses it yet: the game's buttons (`createButton`) have such a number too, which follows the player's state.
class RZFuncSprite : public engine::MenuItemSprite {
public:
    static RZFuncSprite* createWithData(const std::string& frame, Handler onPressed, int msgCount);

    /// The number on the item stays as it was made.
    void setMsgCount(int count) { msgCount_ = count; }
    int getMsgCount() const { return msgCount_; }

private:
    int msgCount_ = 0;
};
