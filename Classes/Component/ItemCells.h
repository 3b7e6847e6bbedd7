#pragma once

#include "Component/PressAction.h"
#include "Data/ThingLook.h"
#include "engine/controls/ControlButton.h"
#include "engine/drawing/Sprite.h"

// How cards and items show in lists, bags and rewards. The records of the player's state are ThingLooks; for the head
// of a card write {.resName = card->getHeadIco(), .icoType = 1}.

/// The picture alone, of a card with its rarity and its stars.
engine::Sprite* createPicture(const ThingLook& thing);
/// The rarity and the stars, on a card's picture.
void addStarBar(engine::Node* picture, const ThingLook& card);

enum class CellBorder { Plain, Fine, None };

struct ItemCellStyle {
    CellBorder border = CellBorder::Plain;
    float scale = 1;
    int count = -1;  ///< how many there are; negative: doesn't say
};
/// The picture in a frame, half as wide as that.
engine::Sprite* createItemCellByType(const ThingLook& thing, const ItemCellStyle& style = {});
/// A button with the picture in 0.6 of its own size, times the cell's scale. It says only a count above 0.
engine::ControlButton* createItemCell(const ThingLook& thing, ItemCellStyle style, const PressAction& action);
