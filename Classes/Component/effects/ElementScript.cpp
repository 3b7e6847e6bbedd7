#include "Component/effects/ElementScript.h"

#include "Utils/Json.h"
#include "Utils/Numbers.h"
#include "Utils/RZAction.h"
#include "Utils/Scales.h"
#include "engine/actions/Actions.h"
#include "engine/base/Log.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <vector>

using engine::Factor;
using engine::FiniteAction;
using engine::Point;

namespace {

/// The values that an action may need.
struct Step {
    float duration, value;
    Factor scale, currentScale;
    Point point;
    float height;
    int jumps;
    int range;
};

struct ActionKind {
    int code;
    const char* name;
    FiniteAction* (*make)(const Step& step);
};

template <class Action>
FiniteAction* instant(const Step&) {
    return Action::create();
}

template <class Action>
FiniteAction* lasting(const Step& step) {
    return Action::create(step.duration);
}

template <class Action>
FiniteAction* turning(const Step& step) {
    return Action::create(step.duration, step.value);
}

template <class Action>
FiniteAction* moving(const Step& step) {
    return Action::create(step.duration, step.point);
}

template <class Action>
FiniteAction* jumping(const Step& step) {
    return Action::create(step.duration, step.point, step.height, step.jumps);
}

bool isSame(Factor a, Factor b) {
    return a.x == b.x && a.y == b.y;
}

// A script gives the new scale as "Scalex" and "scaley", or as `value` for both. If a side is missing, `step.scale`
// holds the element's current scale for it. `scaleTo` uses `value` if `step.scale` equals the current scale; `scaleBy`
// uses it if both sides are 0.
FiniteAction* scaleBy(const Step& step) {
    return engine::ScaleBy::create(step.duration, isSame(step.scale, 0) ? step.value : step.scale);
}

FiniteAction* scaleTo(const Step& step) {
    return engine::ScaleTo::create(step.duration, isSame(step.scale, step.currentScale) ? step.value : step.scale);
}

/// Makes the picture move up and down by one point. Each wave is as long as the window is wide, and 20 of them run
/// through the picture.
FiniteAction* waves(const Step& step) {
    return engine::MeshAction::create(step.duration, [](Point place, float fraction) -> Point {
        return {0, std::sin(2 * std::numbers::pi_v<float> * (20 * fraction + place.x))};
    });
}

/// Makes the picture tremble: in each frame, every point of the mesh is moved by a random distance.
FiniteAction* shaky(const Step& step) {
    const auto range = static_cast<float>(step.range);
    return engine::MeshAction::create(step.duration, [range](Point, float) -> Point {
        static std::minstd_rand generator;
        std::uniform_real_distribution<float> shift(-1, 1);
        const float x = shift(generator);
        return {x * range, shift(generator) * range};
    });
}

constexpr ActionKind kActions[] = {
    {7, "place", [](const Step& step) -> FiniteAction* { return engine::Place::create(step.point); }},
    {8, "hide", instant<engine::Hide>},
    {9, "wait", lasting<engine::DelayTime>},
    {10, "show", instant<engine::Show>},
    {11, "scaleby", scaleBy},
    {12, "scaleto", scaleTo},
    {13, "fadein", lasting<engine::FadeIn>},
    {14, "fadeout", lasting<engine::FadeOut>},
    {15, "rotateby", turning<engine::RotateBy>},
    {16, "rotateto", turning<engine::RotateTo>},
    {17, "moveby", moving<engine::MoveBy>},
    {18, "moveto", moving<engine::MoveTo>},
    {19, "jumpby", jumping<engine::JumpBy>},
    {20, "jumpto", jumping<engine::JumpTo>},
    {21, "waves", waves},
    {22, "shaky", shaky},
    // hides the element instead of removing it, because the effect is kept for the next play
    {50, "remove", instant<engine::Hide>},
    {51, "zorder", instant<RZZorder>},
};

/// Null when the script names no action, or an unknown one.
const ActionKind* findAction(const Json::Value& action) {
    if (action.isString()) {
        const std::string name = action.asString();
        const auto* found = std::ranges::find(kActions, name, &ActionKind::name);
        if (found != std::end(kActions)) return found;
        engine::log("RZElement::covertActionType MISS: %s", name.c_str());
        return nullptr;
    }
    const auto* found =
        std::ranges::find(kActions, action.isNumeric() ? boundedNumber(action.asDouble()) : 0, &ActionKind::code);
    return found == std::end(kActions) ? nullptr : found;
}

}  // namespace

ElementScript::Part ElementScript::build(const Json::Value& item) const {
    const int type = jsonInt(item, "Type");
    return type > 0 ? buildGroup(type, item["Actions"]) : buildAction(item);
}

ElementScript::Part ElementScript::buildGroup(int type, const Json::Value& items) const {
    if (!items.isArray()) return {};
    std::vector<FiniteAction*> actions;
    int sum = 0, longest = 0;
    for (const Json::Value& item : items) {
        const Part part = build(item);
        actions.push_back(part.action);
        sum = boundedNumber(std::int64_t{sum} + part.seconds);
        longest = std::max(longest, part.seconds);
    }
    if (type == 1) return {engine::Sequence::create(actions), sum};
    if (type == 2) return {engine::Spawn::create(actions), longest};
    return {nullptr, sum};
}

ElementScript::Part ElementScript::buildAction(const Json::Value& item) const {
    if (!item.isObject()) return {};
    element_->setAnchorPoint(jsonPoint(item, "AnchorPoint", element_->getAnchorPoint()));
    const ActionKind* kind = findAction(item["Action"]);
    if (!kind) return {};

    const float duration = jsonFraction(item, "Duration", 0);
    const Factor currentScale{element_->getScaleX(), element_->getScaleY()};
    const Point point = jsonPoint(item, "Point", {});
    return {kind->make({
                .duration = duration * timeFactor_,
                .value = jsonFraction(item, "Value", 0),
                .scale = {jsonFraction(item, "Scalex", currentScale.x), jsonFraction(item, "scaley", currentScale.y)},
                .currentScale = currentScale,
                .point = {point.x * stage_.width, point.y * stage_.height},
                .height = jsonFraction(item, "Height", 0) * getResourceScale(),
                .jumps = static_cast<int>(jsonFraction(item, "Jumps", 1)),
                .range = static_cast<int>(jsonFraction(item, "Times", 4)),
            }),
            static_cast<int>(duration)};
}
