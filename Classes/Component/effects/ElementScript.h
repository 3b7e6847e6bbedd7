#pragma once

#include "engine/actions/Action.h"
#include "engine/base/Geometry.h"

#include <json/value.h>

/// Builds the engine's action from the script of an element of a drawn effect. A script is a single action, or a group
/// whose "Actions" run one after another ("Type" 1) or together ("Type" 2). A group may contain groups.
///
///     {"Type": 1, "Actions": [{"Action": "fadein", "Duration": 0.5},
///                             {"Action": "rotateby", "Duration": 2, "Value": 90}]}
///
/// "Action" is the action's name, or its numeric code.
class ElementScript {
public:
    struct Part {
        engine::FiniteAction* action = nullptr;  ///< null when the script has no action that can be run
        /// The duration without the time factor. Each action's duration is rounded down to whole seconds.
        int seconds = 0;
    };

    /// Points in the script are fractions of `stage`.
    ElementScript(engine::Node* element, engine::Size stage, float timeFactor)
        : element_(element), stage_(stage), timeFactor_(timeFactor) {}

    /// Builds the action of a script. If an action sets "AnchorPoint", the element gets this anchor at once, not when
    /// the action runs.
    Part build(const Json::Value& item) const;

private:
    Part buildGroup(int type, const Json::Value& items) const;
    Part buildAction(const Json::Value& item) const;

    engine::Node* element_;
    engine::Size stage_;
    float timeFactor_;
};
