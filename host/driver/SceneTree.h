#pragma once

#include "engine/base/Geometry.h"

#include <functional>
#include <optional>
#include <ostream>
#include <string>
#include <vector>

namespace host {

/// Writes the visible nodes of the running scene, parents first, a line each: class, tag, bottom left corner and
/// size in screen points, text.
void printSceneTree(std::ostream& out);

/// The centre of the topmost label that the player sees and whose text is accepted.
std::optional<engine::Point> findLabel(const std::function<bool(const std::string& text)>& accepts);

/// Something that the player sees: a text, a picture or a button.
struct VisibleThing {
    std::string name;  ///< empty for a button: its text and its picture are listed by themselves
    engine::Point centre;
    bool canBePressed = false;
    bool isCovered = false;  ///< something above it takes the touches
};
/// Everything that the player sees, parents first.
std::vector<VisibleThing> listVisible();

}  // namespace host
