#pragma once

#include "Component/Layout.h"
#include "engine/drawing/Sprite.h"

#include <string>

/// A plain rectangle. With an opacity of 0 it holds other things, which show all the same.
engine::Sprite* createColorRect(engine::Size size, engine::Color color, std::uint8_t opacity);

enum class Shade { Lighter, Grey };
/// A picture of a node as it looks now, without its own turns and scale, in another shade: for how it looks pressed or
/// out of use.
engine::Sprite* renderToSprite(engine::Node* node, Shade shade);

/// The strip behind a row of cards or words, in its own height and so wide as a share of the panel. Only one line and
/// one column of its picture stretch.
engine::NineSliceSprite* addStrip(const Layout& panel, float width, engine::Point at,
                                  engine::Point anchor = {0.5f, 0.5f});

/// An ornament in each corner of a panel, as far from both edges as it is wide. Its picture is that of the top left.
void addCorners(const Layout& panel, const std::string& frame);

/// A frame with a title in its middle, for menus.
engine::Sprite* createLabelFrame(const std::string& title, const std::string& frame, bool isGrey);
