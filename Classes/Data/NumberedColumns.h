#pragma once

#include "Data/RZDataCache.h"

#include <initializer_list>

/// Picks the column number `number`, from 1, out of those that a row has for the classes of a thing. 0 for a number
/// without a column, and without a row.
template <class Row>
int numberedColumn(const Row* row, int number, std::initializer_list<int (Row::*)() const> columns) {
    if (!row || number < 1 || number > static_cast<int>(columns.size())) return 0;
    return (row->*columns.begin()[number - 1])();
}

/// The same for the row of an id, where a missing row is nothing unusual.
template <class Row>
int numberedColumn(int id, int number, std::initializer_list<int (Row::*)() const> columns) {
    return numberedColumn(RZDataCache::sharedRZDataCache()->row<Row>(id), number, columns);
}
