#pragma once

#include "Component/PressAction.h"
#include "engine/scene/Node.h"

/// The panel on the main hub that shows the player's name and VIP level, both of them buttons, his level, experience,
/// stamina and energy.
engine::Node* createRolePanel(const PressAction& namePressed, const PressAction& vipPressed);
