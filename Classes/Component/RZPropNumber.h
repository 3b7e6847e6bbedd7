#pragma once

#include "Component/RZNumberSprite.h"
#include "engine/drawing/ProgressTimer.h"
#include "engine/drawing/Sprite.h"

#include <string>
#include <vector>

enum RZPropNumberViewType {
    kPropNumberBar = 0,
    /// one picture for each point of the value; the types 1 and 2 show a single picture that never changes
    kPropNumberPips = 3,
};

enum RZPropNumberLabelType {
    kPropNumberNoLabel = 0,
    kPropNumberValue = 1,
    kPropNumberValueOfMax = 2,
    kPropNumberMissing = 3,  ///< how much is missing to reach the maximum, right-aligned
};

/// A value and its maximum, such as hit points: a bar with a number on top.
class RZPropNumber : public engine::Sprite {
public:
    /// `barFrame` and `iconFrame` may be empty. The icon stands at the left end.
    static RZPropNumber* create(const std::string& backgroundFrame, const std::string& barFrame,
                                const std::string& iconFrame, RZPropNumberViewType viewType, int maxValue);

    void setValue(int value);
    void setValue(int value, int maxValue);
    int getValue() const { return value_; }
    /// Adds `delta` to the value. The displayed number rolls to the new value.
    void changeCurValue(int delta);

    void setLabelType(RZPropNumberLabelType type);
    RZPropNumberLabelType getLabelType() const { return labelType_; }
    /// Shows or hides the number, until the next `setLabelType` decides about it again.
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
