/*
 * Keeps cell nodes only for the part of a list that shows in the window. `reloadData` turns the
 * cell sizes into running sums in `edges_`, and positions, hit tests and the visible range are
 * computed from these. When the container moves, `didScroll` leads to `fillWindow`, which moves
 * hidden cells to `spareCells_` and asks the data source for the missing ones. A touch remembers
 * the place where it began, and taps only if it ends there. Data source and hooks may call back
 * into the table, so `reloadCount_` tells a running method that its indices are outdated.
 */
#include "engine/controls/TableView.h"

#include "engine/controls/Control.h"

#include <algorithm>

namespace engine {

namespace {
bool hasControlUnder(const Touch& touch, const Node& node) {
    return std::ranges::any_of(node.getChildren(), [&](const Ref<Node>& child) {
        const auto* control = dynamic_cast<const Control*>(child.get());
        return (control && control->isTouchInside(touch)) || hasControlUnder(touch, *child);
    });
}
}  // namespace

TableViewCell* TableViewCell::create() {
    return createObject<TableViewCell>();
}

// The direction must be set before `reloadData`, which adds up widths or heights depending on it.
// The table keeps a plain pointer to the data source and doesn't own it.
bool TableView::init(TableViewDataSource* dataSource, Size viewSize, ScrollDirection direction) {
    if (!ScrollView::init(viewSize)) return false;
    setDirection(direction);
    dataSource_ = dataSource;
    reloadData();
    return true;
}

void TableView::reloadData() {
    const unsigned reloads = ++reloadCount_;
    const Ref<TableView> alive(this);
    while (!cells_.empty()) dropCell(cells_.begin()->first);

    // Heights of 40, 60 and 50 give the edges 0, 40, 100 and 150.
    edges_ = {0};
    const int count = dataSource_->numberOfCells(this);
    for (int index = 0; index < count; ++index) {
        const Size size = dataSource_->cellSizeForIndex(this, index);
        edges_.push_back(edges_.back() + (isHorizontal() ? size.width : size.height));
    }

    const Size window = getViewSize();
    Point offset = getContentOffset();
    // A longer container has a lower least offset, so the distance from the top is kept instead of
    // the offset. With a window of 300 and a content of 1000, an offset of -500 hides 200 above.
    // If the content grows to 1200, the offset becomes -900 + 200 = -700.
    const float hiddenAbove = offset.y - minContainerOffset().y;
    getContainer()->setContentSize(isHorizontal() ? Size{edges_.back(), window.height}
                                                  : Size{window.width, edges_.back()});
    if (!isHorizontal()) offset.y = minContainerOffset().y + hiddenAbove;
    setContentOffset(offset);
    // `setContentOffset` doesn't report a scroll if the offset stays the same, so the window is
    // filled here in any case.
    if (reloads == reloadCount_) fillWindow();
}

Point TableView::cellOffset(int index) const {
    if (index < 0 || index >= numberOfCells()) return {};
    if (isHorizontal()) return {edges_[index], 0};
    // The y axis points up, but the cells are counted from the top. With the edges 0, 40, 100 and
    // 150, cell 0 stands at 110 and cell 2 at 0.
    return {0, edges_.back() - edges_[index + 1]};
}

std::pair<int, int> TableView::visibleRange() const {
    const Point corner = getContentOffset() * -1;
    const Size window = getViewSize();
    float from = corner.x, to = corner.x + window.width;
    if (!isHorizontal()) {
        from = edges_.back() - corner.y - window.height;
        to = edges_.back() - corner.y;
    }
    // The first cell that ends after `from`, and the last that begins before `to`.
    const auto first = std::upper_bound(edges_.begin() + 1, edges_.end(), from) - (edges_.begin() + 1);
    // With the edges 0, 40, 100 and 150, a window 60 high and an offset of -50, `from` is 40 and
    // `to` is 100. Both results are then 1, since a cell that only touches the window's border
    // doesn't count. An empty table gives 0 and -1.
    const auto last = std::lower_bound(edges_.begin(), edges_.end() - 1, to) - edges_.begin() - 1;
    return {static_cast<int>(first), static_cast<int>(last)};
}

void TableView::fillWindow() {
    const unsigned reloads = reloadCount_;
    const auto [first, last] = visibleRange();
    // Collected first, because `dropCell` erases from the map that this loop walks through.
    std::vector<int> leaving;
    for (const auto& [index, cell] : cells_) {
        if (index < first || index > last) leaving.push_back(index);
    }
    // Removing or filling a cell may run code that reloads or scrolls the table. That calls `fillWindow` again, so
    // these loops skip the cells that the inner call has already handled.
    for (const int index : leaving) {
        if (reloads != reloadCount_ || !cells_.contains(index)) continue;
        // The finger that has scrolled the cell away may still highlight it.
        const auto isOnIt = [index](const auto& touched) { return touched.second.cell == index; };
        if (std::ranges::any_of(touched_.all(), isOnIt)) unhighlight(index);
        dropCell(index);
    }
    for (int index = first; index <= last && reloads == reloadCount_; ++index) {
        if (!cells_.contains(index)) placeCell(index);
    }
}

void TableView::placeCell(int index) {
    const unsigned reloads = reloadCount_;
    const Ref<TableViewCell> cell(dataSource_->cellAtIndex(this, index));
    // Checked after the call, since the data source may have reloaded the table or caused this
    // index to be filled. A null cell leaves a gap.
    if (!cell || reloads != reloadCount_ || cells_.contains(index)) return;
    cell->index_ = index;
    cell->setAnchorPoint(0, 0);
    cell->setPosition(cellOffset(index));
    cells_[index] = cell;
    getContainer()->addChild(cell.get());
}

// The index must be in `cells_`. The cell becomes a spare only after it has left the container, so
// `dequeueCell` can't hand it out while it still has a parent.
void TableView::dropCell(int index) {
    const Ref<TableViewCell> cell = cells_.extract(index).mapped();
    getContainer()->removeChild(cell.get());
    spareCells_.push_back(cell);
}

void TableView::updateCellAtIndex(int index) {
    if (!cells_.contains(index)) return;
    const unsigned reloads = reloadCount_;
    dropCell(index);
    if (reloads == reloadCount_) placeCell(index);
}

TableViewCell* TableView::dequeueCell() {
    if (spareCells_.empty()) return nullptr;
    const Ref<TableViewCell> cell = spareCells_.back();
    spareCells_.pop_back();
    // The local reference ends with this method. The autorelease keeps the cell alive until the
    // data source has returned it and `placeCell` holds it.
    cell->retain();
    cell->autorelease();
    return cell.get();
}

TableViewCell* TableView::cellAtIndex(int index) const {
    const auto found = cells_.find(index);
    return found == cells_.end() ? nullptr : found->second.get();
}

int TableView::indexUnder(const Touch& touch) const {
    const Point point = getContainer()->convertToNodeSpace(touch.getLocation());
    for (const auto& [index, cell] : cells_) {
        const Point way = point - cellOffset(index);
        const float along = isHorizontal() ? way.x : way.y;
        // A border between two cells belongs to just one of them, because the start counts and the
        // end doesn't.
        if (along < 0 || along >= edges_[index + 1] - edges_[index]) continue;
        return hasControlUnder(touch, *cell) ? -1 : index;
    }
    return -1;
}

TableViewCell* TableView::tappedCell(const Touch& touch) const {
    const auto touched = touched_.all().find(touch.serial());
    if (touched == touched_.all().end() || !isTap(touch)) return nullptr;
    // The cell may have scrolled away from under the finger.
    return touched->second == placeUnder(touch) ? cellAtIndex(touched->second.cell) : nullptr;
}

void TableView::forgetTouched(const Touch& touch) {
    if (const auto touched = touched_.end(touch)) unhighlight(touched->cell);
}

void TableView::forgetAllTouched() {
    // Emptied before the hooks run, so that a hook that calls back in here doesn't unhighlight the
    // same cells again.
    const Presses<Place> touched = std::exchange(touched_, {});
    for (const auto& [touch, place] : touched.all()) unhighlight(place.cell);
}

void TableView::unhighlight(int index) {
    const Ref<TableViewCell> cell(cellAtIndex(index));
    if (cell) cellUnhighlight(cell.get());
}

bool TableView::onTouchBegan(Touch& touch) {
    if (!ScrollView::onTouchBegan(touch)) return false;
    // The base class must have seen the touch first, because it records whether this touch stopped
    // the view. The result is still true, since the finger may scroll without pressing a cell.
    if (isStoppedBy(touch) || !touch.isMeant()) return true;
    const Place place = placeUnder(touch);
    const Ref<TableViewCell> cell(cellAtIndex(place.cell));
    if (!cell || !touched_.begin(touch, place)) return true;
    if (takesTaps(cell.get())) touch.tryPress();
    cellHighlight(cell.get());
    return true;
}

void TableView::onTouchMoved(Touch& touch) {
    ScrollView::onTouchMoved(touch);
    if (isScrolling()) {
        // A scrolling finger takes the tap from all fingers on the table, but one that has merely
        // moved too far loses only its own.
        forgetAllTouched();
    } else if (!isTap(touch)) {
        forgetTouched(touch);
    }
}

void TableView::onTouchEnded(Touch& touch) {
    if (!isHeldBy(touch)) return;
    const Ref<TableView> alive(this);
    // Found before the next two calls, which forget the touch's place and end the scrolling that
    // would rule out a tap. `cellTouched` comes last, because it may reload the table.
    const Ref<TableViewCell> cell(tappedCell(touch));
    forgetTouched(touch);
    ScrollView::onTouchEnded(touch);
    if (cell && takesTaps(cell.get())) cellTouched(cell.get());
}

void TableView::onTouchCancelled(Touch& touch) {
    const Ref<TableView> alive(this);
    forgetTouched(touch);
    ScrollView::onTouchCancelled(touch);
}

void TableView::dropTouch() {
    const Ref<TableView> alive(this);
    forgetAllTouched();
    ScrollView::dropTouch();
}

}  // namespace engine
