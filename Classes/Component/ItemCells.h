#pragma once

#include "Component/PressAction.h"
#include "Data/ThingLook.h"
#include "engine/controls/ControlButton.h"
#include "engine/drawing/Sprite.h"

// The pictures of cards and items in lists, bags and rewards. Many records of the player's state derive from ThingLook,
// so they can be passed directly. To show the head of a card, pass {.resName = card->getHeadIco(), .icoType = 1}.

/// Creates the picture without a frame. A card's picture shows its rarity and stars.
engine::Sprite* createPicture(const ThingLook& thing);
/// Adds the rarity and the stars to a card's picture.
void addStarBar(engine::Node* picture, const ThingLook& card);

enum class CellBorder { Plain, Fine, None };

struct ItemCellStyle {
    CellBorder border = CellBorder::Plain;
    float scale = 1;
    int count = -1;  ///< shown in the corner; hidden if negative
};
/// Creates the picture in a frame that is twice as wide as the picture.
engine::Sprite* createItemCellByType(const ThingLook& thing, const ItemCellStyle& style = {});
/// Like `createItemCellByType`, but creates a button. The picture's scale is 0.6 times the cell's, and a count of 0 is
/// hidden.
engine::ControlButton* createItemCell(const ThingLook& thing, ItemCellStyle style, const PressAction& action);
