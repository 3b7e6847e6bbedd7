#pragma once

#include "engine/base/Geometry.h"

#include <functional>
#include <optional>
#include <ostream>
#include <string>
#include <vector>

namespace host {

/// Writes one line for each visible node of the running scene, parents first: its class, tag, bottom left corner, size
/// and name, and whether it can be pressed. Lengths are in screen points.
void printSceneTree(std::ostream& out);

/// Finds the labels that the player sees and for whose text `accepts` returns true. Returns the centre of the topmost
/// one.
std::optional<engine::Point> findLabel(const std::function<bool(const std::string& text)>& accepts);

/// Something that the player sees: a text, a picture or a button.
struct VisibleThing {
    std::string name;  ///< empty for a button, because its text and its picture have entries of their own
    engine::Point centre;
    bool canBePressed = false;
    bool isCovered = false;  ///< another node in front of it takes the touches
};
/// Everything that the player sees, parents first.
std::vector<VisibleThing> listVisible();

}  // namespace host
