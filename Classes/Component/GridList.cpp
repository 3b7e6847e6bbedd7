#include "Component/GridList.h"

#include <algorithm>

using engine::Node;

namespace {
constexpr const char* kHold = "hold";
constexpr float kHoldSeconds = 1;
}  // namespace

GridList* GridList::create(engine::Size viewSize, int columns, float rowHeight, Fill fill) {
    return engine::createObject<GridList>(viewSize, columns, rowHeight, std::move(fill));
}

bool GridList::init(engine::Size viewSize, int columns, float rowHeight, Fill fill) {
    columns_ = columns;
    rowHeight_ = rowHeight;
    fillCell_ = std::move(fill);
    setRowTouched([this](int row) { onTouched_(row * columns_ + touchedColumn_); },
                  [this](int) { return onTouched_ && touchedColumn_ >= 0; });
    return RowList::init(viewSize, rowHeight, [this](const Layout& row, int index) { fillRow(row, index); });
}

void GridList::showAll(std::size_t count) {
    // A finger that is already down may be on a different thing after the change. Its tap is dropped, so that the
    // player doesn't tap the wrong thing.
    forgetAllTouched();
    thingCount_ = static_cast<int>(count);
    show((count + columns_ - 1) / columns_);
}

void GridList::fillRow(const Layout& row, int index) {
    const engine::Size size{getViewSize().width / static_cast<float>(columns_), rowHeight_};
    for (int column = 0; column < columns_ && index * columns_ + column < thingCount_; ++column) {
        Node* cell = Node::create();
        cell->setContentSize(size);
        row.add(cell, {static_cast<float>(column) / static_cast<float>(columns_), 0}, {0, 0});
        fillCell_(Layout(cell), index * columns_ + column);
    }
}

bool GridList::onTouchBegan(engine::Touch& touch) {
    touchedColumn_ = partUnder(touch);
    if (!isHolderThere()) {
        stopHolding();
        holder_ = touch;
    }
    return RowList::onTouchBegan(touch);
}

void GridList::onTouchEnded(engine::Touch& touch) {
    touchedColumn_ = partUnder(touch);
    RowList::onTouchEnded(touch);
}

void GridList::cellHighlight(engine::TableViewCell* cell) {
    const int index = cell->getIndex() * columns_ + touchedColumn_;
    // Only the first finger can hold a thing for `onHeld_`. Further fingers can only tap.
    if (touchedColumn_ < 0 || pressedIndex_ >= 0) return;
    pressedIndex_ = index;
    if (!onHeld_) return;
    scheduleOnce(
        kHold,
        [this, index](float) {
            dropTouch();
            onHeld_(index);
        },
        kHoldSeconds);
}

void GridList::cellUnhighlight(engine::TableViewCell*) {
    if (!isHolderThere()) stopHolding();
}

void GridList::stopHolding() {
    pressedIndex_ = -1;
    unschedule(kHold);
}

int GridList::partUnder(const engine::Touch& touch) const {
    const engine::TableViewCell* row = cellAtIndex(indexUnder(touch));
    if (!row) return -1;
    const int column = columnAt(touch.getLocation(), *row);
    // If a finger touched down on a thing and then rolled off its edge, it still taps this thing.
    return column >= 0 ? column : columnAt(touch.getStartLocation(), *row);
}

int GridList::columnAt(engine::Point location, const engine::TableViewCell& row) const {
    const auto& cells = row.getChildren();
    const auto isThere = [location](const auto& cell) {
        const auto& things = cell->getChildren();
        return !things.empty() && things.front()->containsPoint(location);
    };
    const auto found = std::ranges::find_if(cells, isThere);
    return found == cells.end() ? -1 : static_cast<int>(found - cells.begin());
}
