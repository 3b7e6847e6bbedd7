#pragma once

#include "engine/scene/Node.h"

#include <string>

namespace host {

/// The name of the picture that a sprite shows now, such as "menu_set.png". If the picture is a part of a sheet, this
/// is the name of its frame, otherwise the name of its file. Empty if the node isn't a sprite, or if it shows nothing.
std::string pictureNameOf(const engine::Node& node);

}  // namespace host
