#pragma once

#include "Component/Layout.h"

// Parts that the popups about one item share.

/// Height of an item's description, as a fraction of the panel's height: 3.4 lines of size 40 on a panel that is 960
/// high.
constexpr float kItemTextHeight = 3.4f * 40 / 960;
/// Adds an item's description, centred in a box of the height `kItemTextHeight`. A long text moves up to stay above
/// `floor`.
void addItemText(const Layout& panel, const std::string& text, engine::Point at, int size = 30, float floor = 0);

/// Adds "before, arrow, after" to the right of a picture. Returns the label of `after`, for counts that change.
engine::Label* addCounts(const Layout& row, const engine::Node* picture, int before, int after,
                         const char* font = kTextFont);
