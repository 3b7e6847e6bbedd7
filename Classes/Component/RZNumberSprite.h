#pragma once

#include "engine/text/BitmapLabel.h"

#include <string>

/// A number in letters of art, alone or with its maximum ("35/120"). It can roll from its value to another.
class RZNumberSprite : public engine::BitmapLabel {
public:
    static RZNumberSprite* create(int value);
    static RZNumberSprite* create(int value, const std::string& fontFile, float scale);

    /// Shows the value at once. The maximum only shows above 0.
    void setValue(int value, int maxValue = 0);
    int getValue() const { return value_; }
    int getMaxValue() const { return maxValue_; }
    /// Rolls on by `delta`, without the maximum. A roll that is under way ends at once.
    void changeCurValue(int delta);
    /// How long a roll takes.
    void setDuration(float seconds) { duration_ = seconds; }

private:
    void show(int value, int maxValue);
    void roll(int step);

    int value_ = 0;
    int maxValue_ = 0;
    int target_ = 0;  ///< of the roll
    float duration_ = 0.5f;
};
