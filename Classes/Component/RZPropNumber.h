#pragma once

#include "Component/RZNumberSprite.h"
#include "engine/drawing/ProgressTimer.h"
#include "engine/drawing/Sprite.h"

#include <string>
#include <vector>

enum RZPropNumberViewType {
    kPropNumberBar = 0,
    kPropNumberPips = 3,  ///< one for each point of the maximum; any other type only shows the bar's picture
};

enum RZPropNumberLabelType {
    kPropNumberNoLabel = 0,
    kPropNumberValue = 1,
    kPropNumberValueOfMax = 2,
    kPropNumberMissing = 3,  ///< what the value lacks to the maximum, at the right
};

/// A value against its maximum, such as hit points: a bar on a background, with a number on top.
class RZPropNumber : public engine::Sprite {
public:
    /// The frames of the bar and of the icon, which stands at the bar's left end, may be empty.
    static RZPropNumber* create(const std::string& backgroundFrame, const std::string& barFrame,
                                const std::string& iconFrame, RZPropNumberViewType viewType, int maxValue);

    void setValue(int value);
    void setValue(int value, int maxValue);
    int getValue() const { return value_; }
    /// Adds to the value while the number rolls.
    void changeCurValue(int delta);

    void setLabelType(RZPropNumberLabelType type);
    RZPropNumberLabelType getLabelType() const { return labelType_; }
    /// Until the next `setLabelType`.
    void visibleLabel(bool visible) { number_->setVisible(visible); }
    void scaleLabel(float scale) { number_->setScale(scale); }

private:
    void addBar(const std::string& frame, RZPropNumberViewType viewType);
    void addPips(const std::string& frame);
    void refreshBar();
    void refreshNumber();

    int maxValue_ = 0;
    int value_ = 0;
    RZPropNumberLabelType labelType_ = kPropNumberNoLabel;
    engine::Ref<RZNumberSprite> number_;
    engine::Ref<engine::ProgressTimer> bar_;
    std::vector<engine::Ref<engine::Sprite>> pips_;
};
