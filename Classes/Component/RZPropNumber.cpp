/*
 * Shows a value against its maximum as a bar, a row of pips or a fixed picture, with a number on
 * top. `create` stores the maximum before it calls `addBar`, because the count and spacing of the
 * pips come from it. Later changes are kept in `value_` and `maxValue_`, from which `refreshBar`
 * and `refreshNumber` set what is displayed. `changeCurValue` passes only the difference to the
 * number, so that it can roll.
 */
#include "Component/RZPropNumber.h"

#include "Component/Layout.h"

#include <algorithm>

using engine::ProgressTimer;
using engine::Sprite;

namespace {
// Multiplies in 64 bits, since a large value times 100 would overflow an int. The division drops
// the fraction: 2 of 3 gives 66. A maximum below 1 gives an empty bar instead of a division by
// zero.
float percentage(long long value, int maxValue) {
    return maxValue < 1 ? 0 : static_cast<float>(std::clamp(value * 100 / maxValue, 0LL, 100LL));
}
}  // namespace

RZPropNumber* RZPropNumber::create(const std::string& backgroundFrame, const std::string& barFrame,
                                   const std::string& iconFrame, RZPropNumberViewType viewType, int maxValue) {
    auto* made = engine::createObject<RZPropNumber>();
    made->initWithSpriteFrameName(backgroundFrame);
    made->maxValue_ = maxValue;
    if (!barFrame.empty()) made->addBar(barFrame, viewType);

    const Layout panel(made);
    made->number_ = panel.add(RZNumberSprite::create(0), {0.5f, 0.5f});
    made->number_->setZOrder(10);
    if (!iconFrame.empty()) panel.picture(iconFrame, {0, 0.5f});
    return made;
}

void RZPropNumber::addBar(const std::string& frame, RZPropNumberViewType viewType) {
    if (viewType == kPropNumberPips) return addPips(frame);
    Sprite* picture = Sprite::createWithSpriteFrameName(frame);
    if (viewType != kPropNumberBar) return addChild(picture);
    bar_ = Layout(this).add(ProgressTimer::createBar(picture), {0.5f, 0.5f});
}

void RZPropNumber::addPips(const std::string& frame) {
    const engine::Size size = getContentSize();
    for (int i = 1; i <= maxValue_; ++i) {
        // Half of one pip's share of the width, cut to whole points. At width 100 and maximum 5 it
        // is 10, and the pips stand at 10, 30, 50, 70 and 90.
        const int step = static_cast<int>(size.width * 0.5f / static_cast<float>(maxValue_));
        Sprite* pip = Sprite::createWithSpriteFrameName(frame);
        pip->setPosition(static_cast<float>(step * (2 * i - 1)), size.height / 2);
        addChild(pip);
        pips_.emplace_back(pip);
    }
}

void RZPropNumber::setValue(int value) {
    value_ = value;
    refreshNumber();
    refreshBar();
}

void RZPropNumber::setValue(int value, int maxValue) {
    maxValue_ = maxValue;
    setValue(value);
}

void RZPropNumber::changeCurValue(int delta) {
    // The missing amount shrinks as the value grows, so the number rolls the other way.
    number_->changeCurValue(labelType_ == kPropNumberMissing ? -delta : delta);
    value_ += delta;
    refreshBar();
}

void RZPropNumber::refreshBar() {
    if (bar_) bar_->setPercentage(percentage(value_, maxValue_));
    for (std::size_t i = 0; i < pips_.size(); ++i) pips_[i]->setVisible(value_ > static_cast<int>(i));
}

void RZPropNumber::setLabelType(RZPropNumberLabelType type) {
    labelType_ = type;
    if (type == kPropNumberMissing) {
        Layout(this).move(number_.get(), {0.95f, 0.5f}, {1, 0.5f});
    } else {
        Layout(this).move(number_.get(), {0.5f, 0.5f});
    }
    // Must come before `refreshNumber`, which hides the number again if the type is
    // `kPropNumberNoLabel`.
    number_->setVisible(true);
    refreshNumber();
}

void RZPropNumber::refreshNumber() {
    switch (labelType_) {
        case kPropNumberNoLabel:
            return number_->setVisible(false);
        case kPropNumberValue:
            return number_->setValue(value_);
        case kPropNumberValueOfMax:
            return number_->setValue(value_, maxValue_);
        case kPropNumberMissing:
            return number_->setValue(std::max(maxValue_ - value_, 0));
    }
}
