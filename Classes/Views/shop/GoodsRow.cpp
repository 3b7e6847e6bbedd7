/*
 * Lays out the plate, picture and name that rows of goods share, and adds an arrow to a list that
 * goes on below.
 */
#include "Views/shop/GoodsRow.h"

#include "Component/Follow.h"
#include "Component/ItemCells.h"

GoodsRow::GoodsRow(const Layout& row, const ThingLook& thing, int count)
    : Layout(row.plate("cellbg.png", {0.98f, 0.96f}, {0.5f, 0.5f})) {
    add(createItemCellByType(thing, {.count = count}), {0.13f, 0.56f});
    text(thing.name, {kTextStart, 0.93f}, {.font = kTitleFont, .color = {41, 14, 0}, .width = 0.45f, .anchor = {0, 1}});
}

void addDownArrow(RowList* list, const Layout& page) {
    constexpr int kOrder = 31;
    engine::Sprite* arrow = page.picture("ico_down_normal.png", page.on(list, {0.5f, 0}), {0.5f, 0.4f});
    arrow->setZOrder(kOrder);
    // The offset is negative while rows remain below. The margin keeps the arrow hidden for a tiny
    // rest: -0.5 hides it, -40 shows it.
    follow(
        arrow, [list] { return list->getContentOffset().y < -1; }, &engine::Node::setVisible);
}
