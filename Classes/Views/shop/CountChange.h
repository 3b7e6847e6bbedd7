#pragma once

#include "Component/Follow.h"
#include "Component/Layout.h"

/// How many of a thing the player has, and how many he would have after what he is about to do. `after` is asked in
/// each frame.
template <class Read>
engine::Node* addCountChange(const Layout& panel, engine::Point at, int before, Read after) {
    engine::Node* plate = panel.plate("prop_border.png", {0.56f, 0.06f}, at);
    const Layout row(plate);
    row.picture("item_numico.png", {0.12f, 0.5f});
    row.picture("item_numarrow.png", {0.57f, 0.5f});
    row.text(std::to_string(before), {0.46f, 0.5f}, {.font = kNumberFont, .anchor = {1, 0.5f}});
    follow(row.text("", {0.68f, 0.5f}, {.font = kNumberFont, .anchor = {0, 0.5f}}), std::move(after));
    return plate;
}
