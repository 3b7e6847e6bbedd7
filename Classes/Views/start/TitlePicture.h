#pragma once

#include "engine/drawing/Sprite.h"

/// Creates the title picture: a dragon who blinks, and the game's name in its fire, behind an opening in the picture.
/// To be placed in the middle of the window.
engine::Sprite* createTitlePicture();
