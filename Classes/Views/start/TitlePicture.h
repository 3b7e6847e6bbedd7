#pragma once

#include "engine/drawing/Sprite.h"

/// The picture that the game opens with: a dragon who blinks, and the game's name in its fire, seen through an opening
/// in the picture. Belongs to nobody yet; place it at the middle of the window.
engine::Sprite* createTitlePicture();
