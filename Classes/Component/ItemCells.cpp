/*
 * Creates the pictures of cards and items, and the framed cells around them. Plain cells and
 * buttons share one builder, in which the picture scale that is passed in decides between the two:
 * it changes the cell's size, the drawing order and how the picture is scaled. The button version
 * then wraps the finished cell in a control that carries the press action.
 */
#include "Component/ItemCells.h"

#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/RZStarSprite.h"
#include "Utils/Resources.h"
#include "engine/text/BitmapLabel.h"

#include <algorithm>

using engine::Node;
using engine::Size;
using engine::Sprite;

namespace {

struct Frames {
    const char* back;
    const char* border;  ///< null for a cell without a border
};

Frames framesOf(CellBorder border) {
    switch (border) {
        case CellBorder::Fine:
            return {"ico_sborder2_bg.png", "ico_sborder2.png"};
        case CellBorder::None:
            return {"ico_sborder3_bg.png", nullptr};
        default:
            return {"ico_sborder_bg.png", "ico_sborder.png"};
    }
}

void addInMiddle(Node* cell, Node* part, float scale) {
    part->setScale(scale);
    Layout(cell).add(part, {0.5f, 0.5f});
}

}  // namespace

Sprite* createPicture(const ThingLook& thing) {
    // Only type 1 is loaded as a picture file. For other types the name is that of a sprite frame,
    // and neither the fragment mark nor the stars are added, whatever `isChip` and `rank` say.
    if (thing.icoType != 1) return Sprite::createWithSpriteFrameName(thing.resName);
    Sprite* picture = Sprite::create(thing.resName);
    if (thing.isChip) Layout(picture).picture("fragment_log.png", {0, 1}, {0, 1});
    if (thing.rank > 0) addStarBar(picture, thing);
    return picture;
}

void addStarBar(Node* picture, const ThingLook& card) {
    const Layout panel(picture);
    // A card without a rarity picture still gets its stars.
    if (!card.raritypng.empty()) panel.picture(card.raritypng, {0.98f, 0.98f}, {1, 1})->setScale(0.3f);
    auto* stars = RZStarSprite::create("star_normal.png", card.rank, card.rankMax);
    stars->setScale(0.47f);
    panel.add(stars, {0.05f, 0.1f}, {0, 0});
}

namespace {

/// Creates a cell: a background, a border and the picture. On a button, the picture is scaled by `pictureScale` and is
/// in front of the border. In all other cells `pictureScale` is 0: the picture gets half of the cell's width and is
/// behind the border.
Sprite* createCell(const ThingLook& thing, const ItemCellStyle& style, float pictureScale) {
    const Frames frames = framesOf(style.border);
    const bool isOnButton = pictureScale > 0;
    Sprite* back = Sprite::createWithSpriteFrameName(frames.back);
    Sprite* border = frames.border ? Sprite::createWithSpriteFrameName(frames.border) : nullptr;
    // A button with a border is as large as the border; other cells are as large as the
    // background.
    const Size size = (isOnButton && border ? border : back)->getContentSize() * style.scale;
    // The cell itself stays unscaled and has the final size, so callers can read its content size
    // directly. That is why each part is scaled on its own.
    Sprite* cell = createColorRect(size, {50, 50, 50}, 0);
    // Parts with the same z-order are drawn in the order in which they are added, so the border is
    // added at one of two places, before or after the picture.
    addInMiddle(cell, back, style.scale);
    if (border && isOnButton) addInMiddle(cell, border, style.scale);
    Sprite* picture = createPicture(thing);
    const float width = picture->getContentSize().width;
    // In a cell 120 wide, a picture 80 wide is scaled by 60 / 80 = 0.75. The check for 0 avoids a
    // division by zero for a picture without a width.
    if (!isOnButton) pictureScale = width > 0 ? size.width / 2 / width : 1;
    addInMiddle(cell, picture, pictureScale);
    if (border && !isOnButton) addInMiddle(cell, border, style.scale);
    // A count of 0 passes this check and is shown as "x 0"; `createItemCell` turns it into -1
    // beforehand.
    if (style.count < 0) return cell;
    auto* count =
        engine::BitmapLabel::create("x " + std::to_string(style.count), getResourcePath("fonts/maintime.fnt"));
    // A long count gets smaller to fit into the cell.
    count->setScale(std::min(1.0f, size.width * 0.9f / count->getContentSize().width));
    // The anchor is the lower right corner, so longer counts grow to the left, into the cell.
    Layout(cell).add(count, {0.95f, 0}, {1, 0});
    return cell;
}

}  // namespace

Sprite* createItemCellByType(const ThingLook& thing, const ItemCellStyle& style) {
    return createCell(thing, style, 0);
}

engine::ControlButton* createItemCell(const ThingLook& thing, ItemCellStyle style, const PressAction& action) {
    if (style.count == 0) style.count = -1;
    constexpr float kPictureScale = 0.6f;
    // The scale must be above 0, since `createCell` recognises a button by it. A cell scale of 0.5
    // gives 0.3, whatever the width of the picture.
    Sprite* cell = createCell(thing, style, style.scale * kPictureScale);
    auto* button = engine::ControlButton::create();
    button->setContentSize(cell->getContentSize());
    addInMiddle(button, cell, 1);
    action.addTo(button);
    return button;
}
