#pragma once

#include "Component/Layout.h"

// What the popups about one item are made of.

/// As a part of the panel's height: 3.4 letters of the usual size, which grow with it.
constexpr float kItemTextHeight = 3.4f * 40 / 960;
/// What it is or does, in the middle of a box that is so high. A long text moves up from the `floor`, where something
/// else begins.
void addItemText(const Layout& panel, const std::string& text, engine::Point at, int size = 30, float floor = 0);

/// An arrow from how many there were to how many there are, behind a picture of what is counted. The latter's label
/// comes back, for those that change.
engine::Label* addCounts(const Layout& row, const engine::Node* picture, int before, int after,
                         const char* font = kTextFont);
