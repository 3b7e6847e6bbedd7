#pragma once

#include "engine/scene/Node.h"

#include <string>

namespace host {

/// The name of the picture that a sprite shows now: that of its frame in a sheet, such as "menu_set.png", or that of a
/// file with this picture alone. Empty if the node is no sprite.
std::string pictureNameOf(engine::Node& node);

}  // namespace host
