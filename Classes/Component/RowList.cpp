#include "Component/RowList.h"

using engine::TableViewCell;

RowList* RowList::create(engine::Size viewSize, float rowHeight, Fill fill) {
    return engine::createObject<RowList>(viewSize, rowHeight, std::move(fill));
}

bool RowList::init(engine::Size viewSize, float rowHeight, Fill fill) {
    rowHeight_ = rowHeight;
    fill_ = std::move(fill);
    if (!TableView::init(this, viewSize)) return false;
    setFillOrder(FillOrder::TopDown);
    setTableDelegate(this);
    return true;
}

void RowList::show(std::size_t count) {
    count_ = static_cast<int>(count);
    reloadData();
}

TableViewCell* RowList::cellAtIndex(TableView* table, int index) {
    TableViewCell* cell = dequeueCell();
    if (!cell) cell = TableViewCell::create();
    cell->removeAllChildren();
    cell->setContentSize(cellSizeForIndex(table, index));
    fill_(Layout(cell), index);
    return cell;
}

void RowList::cellTouched(TableView*, TableViewCell* cell) {
    if (rowTouched_) rowTouched_(cell->getIndex());
}
