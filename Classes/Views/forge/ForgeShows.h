#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <string>

/// Shows a new card or item in the light over the ring, where it trembles and fades. Plays on the veil that covers the
/// page.
void playArrival(engine::Node* veil, engine::Sprite* picture, const std::string& effect, std::function<void()> onEnd);
/// Shows how two cards evolve into one: they swing past each other, the page flashes white, and the evolved card
/// appears before a portal.
void playEvolution(engine::ColorLayer* veil, engine::Sprite* card, engine::Sprite* material, engine::Sprite* evolved,
                   std::function<void()> onEnd);
