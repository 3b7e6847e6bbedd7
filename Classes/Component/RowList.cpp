/*
 * Fills table cells on demand from a callback and reloads them when the rows change. `cellAtIndex`
 * takes a used cell if there is one, empties it and hands it to `fill_` as a `Layout`. Both `show`
 * methods end in the same reload; the one with `placeNow` first measures the scrolling position
 * and restores it afterwards. Until the first `show`, `count_` is 0.
 */
#include "Component/RowList.h"

#include "engine/scene/Director.h"

#include <algorithm>

using engine::TableViewCell;

RowList* RowList::create(engine::Size viewSize, float rowHeight, Fill fill) {
    return engine::createObject<RowList>(viewSize, rowHeight, std::move(fill));
}

bool RowList::init(engine::Size viewSize, float rowHeight, Fill fill) {
    rowHeight_ = rowHeight;
    fill_ = std::move(fill);
    return TableView::init(this, viewSize, engine::ScrollDirection::Vertical);
}

void RowList::show(std::size_t count) {
    count_ = static_cast<int>(count);
    reloadData();
    if (emptyText_) emptyText_->setVisible(count_ == 0);
}

void RowList::show(std::size_t count, const std::function<int(int index)>& placeNow) {
    // The height scrolled away above the window, or 0 if the list is pulled past its top. With
    // rows 100 high and 250 hidden, the search starts at old row 2. If that is now row 4, `hidden`
    // becomes 450, and the row is still cut off by 50.
    float hidden = std::max(getContentOffset().y - minContainerOffset().y, 0.0f);
    bool isMoved = false, isAnyLeft = false;
    // Finds the first visible row that still exists.
    for (int row = static_cast<int>(hidden / rowHeight_); row < count_; ++row) {
        // `count_` is still the old count, as `placeNow` expects old indexes.
        const int place = placeNow(row);
        if (place < 0) continue;
        hidden += static_cast<float>(place - row) * rowHeight_;
        isMoved = place != row;
        isAnyLeft = true;
        break;
    }
    // The player may have aimed at an old row.
    if (!isAnyLeft && isRunning()) engine::Director::shared().touchDispatcher().noteChange();
    show(count);
    // If the first visible row has kept its index, `show` has already set the right position.
    if (isMoved) setContentOffset({getContentOffset().x, minContainerOffset().y + hidden});
}

void RowList::setEmptyText(const std::string& text, engine::Color color) {
    if (!emptyText_) {
        const engine::Size window = getViewSize();
        emptyText_ = engine::Label::create("", kTextFont, scaledFontSize(30), {window.width * 0.9f, 0});
        emptyText_->setPosition(window.width / 2, window.height / 2);
        // Added to the layer itself, since children of the list scroll.
        Layer::addChild(emptyText_.get(), 0, kNoTag);
    }
    emptyText_->setString(text);
    emptyText_->setColor(color);
    emptyText_->setVisible(count_ == 0);
}

TableViewCell* RowList::cellAtIndex(TableView* table, int index) {
    TableViewCell* cell = dequeueCell();
    if (!cell) cell = TableViewCell::create();
    // A used cell still holds the nodes of the row it showed before.
    cell->removeAllChildren();
    cell->setContentSize(cellSizeForIndex(table, index));
    fill_(Layout(cell), index);
    return cell;
}

void RowList::cellTouched(TableViewCell* cell) {
    onRowTouched_(cell->getIndex());
}

bool RowList::takesTaps(TableViewCell* cell) {
    // `cellTouched` calls `onRowTouched_` unchecked, so the answer must be false without a
    // callback.
    return onRowTouched_ && (!canBeTouched_ || canBeTouched_(cell->getIndex()));
}
