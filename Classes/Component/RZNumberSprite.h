#pragma once

#include "engine/text/BitmapLabel.h"

#include <string>

/// A number in a bitmap font, alone or with its maximum ("35/120"). It can roll to a new value.
class RZNumberSprite : public engine::BitmapLabel {
public:
    static RZNumberSprite* create(int value);
    static RZNumberSprite* create(int value, const std::string& fontFile, float scale);

    /// Shows the value at once. The maximum is hidden if it is 0.
    void setValue(int value, int maxValue = 0);
    int getValue() const { return value_; }
    int getMaxValue() const { return maxValue_; }
    /// Adds `delta`, and lets the number roll to the new value, without the maximum. Ends a roll that is still running.
    void changeCurValue(int delta);
    /// Duration of a roll. A roll with only a few steps is shorter, since no step takes more than 0.1 s.
    void setDuration(float seconds) { duration_ = seconds; }

private:
    void show(int value, int maxValue);
    void roll(int step);

    int value_ = 0;
    int maxValue_ = 0;
    int target_ = 0;  ///< the value at the end of the roll
    float duration_ = 0.5f;
};
