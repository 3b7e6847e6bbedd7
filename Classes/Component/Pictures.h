#pragma once

#include "Component/Layout.h"
#include "engine/drawing/Sprite.h"

#include <string>

/// A rectangle in one colour. With an opacity of 0 it is an invisible parent for other nodes, which stay visible.
engine::Sprite* createColorRect(engine::Size size, engine::Color color, std::uint8_t opacity);

enum class Shade { Lighter, Grey };
/// Draws a node into a new sprite, in grey or in lighter colours. The node's own rotation and scale are ignored. Menu
/// items use such sprites for their pressed and disabled states.
engine::Sprite* renderToSprite(engine::Node* node, Shade shade);

/// Adds a horizontal strip, as a background for a row of cards or words. `width` is a fraction of the panel's width.
/// The strip keeps the height of its picture, and stretches only the picture's leftmost column of pixels.
engine::NineSliceSprite* addStrip(const Layout& panel, float width, engine::Point at,
                                  engine::Point anchor = {0.5f, 0.5f});

/// Adds an ornament to each corner of a panel. `frame` is the picture for the top left corner; the other corners show
/// it rotated.
void addCorners(const Layout& panel, const std::string& frame);

/// Creates the picture of a menu item: `title` in the middle of `frame`.
engine::Sprite* createLabelFrame(const std::string& title, const std::string& frame, bool isGrey);
