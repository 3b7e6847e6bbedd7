#pragma once

#include "Data/RZDataCache.h"

#include <initializer_list>

/// For tables with a column for each class of things: Cost1, Cost2 and so on. Returns the value of the column with this
/// number, counted from 1. Returns 0 if there is no such column or no row.
template <class Row>
int numberedColumn(const Row* row, int number, std::initializer_list<int (Row::*)() const> columns) {
    if (!row || number < 1 || number > static_cast<int>(columns.size())) return 0;
    return (row->*columns.begin()[number - 1])();
}

/// The value of a numbered column, for the row with this id. 0 if the row is missing.
template <class Row>
int numberedColumn(int id, int number, std::initializer_list<int (Row::*)() const> columns) {
    return numberedColumn(RZDataCache::sharedRZDataCache()->row<Row>(id), number, columns);
}
