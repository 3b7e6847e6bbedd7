#pragma once

#include "Component/Layout.h"
#include "Component/RZControlButton.h"

#include <string>

/// The picture of a VIP level. If the level has none, the picture of the next lower level that has one.
std::string vipFrame(int level);

/// The next VIP level, or the player's own if there is no higher one.
int vipLevelInSight();

/// Lets a button show the picture of the player's own VIP level. Hides it below level 1.
void followOwnVip(RZControlButton* badge);
/// Lets a button show the picture of the level that `read` returns.
void followVipLevel(RZControlButton* badge, int (*read)());
