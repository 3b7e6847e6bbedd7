#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <string>

/// Something new stands in the light over the ring, trembles, and fades. It plays on the veil that covers the page.
void playArrival(engine::Node* veil, engine::Sprite* picture, const std::string& effect, std::function<void()> atEnd);
/// Two cards whirl into one: they swing around each other, and a portal opens in a flash, through which the new one
/// comes.
void playEvolution(engine::ColorLayer* veil, engine::Sprite* card, engine::Sprite* material, engine::Sprite* evolved,
                   std::function<void()> atEnd);
