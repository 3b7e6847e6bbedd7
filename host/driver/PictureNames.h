#pragma once

#include "engine/scene/Node.h"

#include <string>

namespace host {

/// What the picture is called that a sprite shows at the moment: its frame in a sheet, such as "menu_set.png", or the
/// file that holds it alone. Empty for what is no sprite.
std::string pictureNameOf(engine::Node& node);

}  // namespace host
