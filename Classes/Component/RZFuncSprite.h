#pragma once

#include "engine/controls/ControlButton.h"
#include "engine/controls/MenuItem.h"

#include <string>

/// A menu item with a count of messages at its top right corner. No screen uses it yet: the game's buttons
/// (`createButton`) can show a count, too, and keep it up to date.
class RZFuncSprite : public engine::MenuItemSprite {
public:
    static RZFuncSprite* createWithData(const std::string& frame, Handler onPressed, int msgCount);

    /// Changes only the stored count, not the visible one.
    void setMsgCount(int count) { msgCount_ = count; }
    int getMsgCount() const { return msgCount_; }

private:
    int msgCount_ = 0;
};

/// Enables a menu item or a button if the player has unlocked this function, and disables it otherwise. No screen uses
/// these functions yet: a button with a function id (`RZControlButton`) follows its function by itself.
void setMenuItemStatus(engine::MenuItem& item, int functionId);
void setControlButtonStatus(engine::ControlButton& button, int functionId);
