#pragma once

#include "Component/PressAction.h"
#include "engine/scene/Node.h"

/// Who the player is, on the main hub: his name and VIP level, both of them buttons, his level, and how much
/// experience, stamina and energy he has.
engine::Node* createRolePanel(const PressAction& namePressed, const PressAction& vipPressed);
