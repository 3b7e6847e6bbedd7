#pragma once

#include "Component/Layout.h"
#include "Component/RZControlButton.h"

#include <string>

/// The picture of a VIP level; for those without one, that of the highest below.
std::string vipFrame(int level);

/// The next VIP level, or the player's own when nothing is missing to another one.
int vipLevelInSight();

/// Lets a button with such a picture show the player's own level. Below the first one it hides.
void followOwnVip(RZControlButton* badge);
/// Lets a button with such a picture follow a level: `read` is asked for it in each frame.
void followVipLevel(RZControlButton* badge, int (*read)());
