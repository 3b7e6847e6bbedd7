#pragma once

#include "engine/actions/Action.h"
#include "engine/base/Geometry.h"

#include <json/value.h>

/// What an element of a drawn effect does: one action, or "Actions" one after another ("Type" 1) or together (2), which
/// may be groups themselves.
///
///     {"Type": 1, "Actions": [{"Action": "fadein", "Duration": 0.5}, {"Action": "rotateby", "Duration": 2, "Value":
///     90}]}
///
/// An action is named, or has the number that stands for its name.
class ElementScript {
public:
    struct Part {
        engine::FiniteAction* action = nullptr;  ///< null where the script asks for nothing that can be done
        /// Its length before the time factor, rounded down action by action.
        int seconds = 0;
    };

    /// Points of the script are fractions of `stage`.
    ElementScript(engine::Node* element, engine::Size stage, float timeFactor)
        : element_(element), stage_(stage), timeFactor_(timeFactor) {}

    /// Building already moves the element's anchor where an action wants it.
    Part build(const Json::Value& item) const;

private:
    Part buildGroup(int type, const Json::Value& items) const;
    Part buildAction(const Json::Value& item) const;

    engine::Node* element_;
    engine::Size stage_;
    float timeFactor_;
};
