/*
 * Places an item's description and its change of count, fitted to the space around them.
 */
#include "Views/shop/ItemParts.h"

#include <algorithm>

void addItemText(const Layout& panel, const std::string& text, engine::Point at, int size, float floor) {
    engine::Label* label = panel.text(
        text, at, {.size = size, .box = {0.86f, kItemTextHeight}, .vertical = engine::VerticalAlignment::Center});
    const auto [width, boxHeight] = label->getContentSize();
    // The share of the box that the text fills, not a number of lines. A full box with a floor of
    // 0.1 needs its centre at 0.1 + 0.142 / 2 = 0.171 or higher, so a text placed at 0.15 moves
    // up.
    const float lines = measureText(kTextFont, label->getFontSize(), text, width).height / boxHeight;
    panel.move(label, {at.x, std::max(at.y, floor + lines * kItemTextHeight / 2)});
}

engine::Label* addCounts(const Layout& row, const engine::Node* picture, int before, int after, const char* font) {
    const engine::Node* arrow = row.picture("item_numarrow.png", {0.55f, 0.5f});
    const engine::Point from = row.on(arrow, {0, 0.5f}), to = row.on(arrow, {1, 0.5f});
    row.text(std::to_string(before), from,
             {.font = font, .width = from.x - row.on(picture, {1, 0.5f}).x, .anchor = {1, 0.5f}});
    return row.text(std::to_string(after), to, {.font = font, .width = 0.97f - to.x, .anchor = {0, 0.5f}});
}
