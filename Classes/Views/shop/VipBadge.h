#pragma once

#include "Component/Layout.h"
#include "Component/RZControlButton.h"

#include <string>

/// The picture of a VIP level; the highest there is for those above.
std::string vipFrame(int level);

/// Lets a button with such a picture follow the player's level.
void followVipLevel(RZControlButton* badge);

/// What the player still has to pay for the next VIP level, or an empty text when nothing is missing.
std::string vipNotice();
/// The level that it speaks of: the next one, or else the player's own.
int vipLevelInSight();
