#pragma once

#include "Utils/UObject.h"
#include "engine/files/Value.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// How the values of a column are read. Whole: an integer; Truncated: a number whose decimals are cut off.
enum class ColumnType { Text, Whole, Truncated, Flag };

/// The types of a table's columns. A column that isn't listed reads as zero, false or empty.
using TableColumns = std::map<std::string, ColumnType, std::less<>>;

/// Reads the "fields" of a table file.
TableColumns readColumns(const engine::Value& fields);

/// One row of a static table. RZDataCache owns all rows, and deletes them only when it is deleted itself. For an
/// unknown id, `RZDataCache::rzDataByName` returns an unbound row, in which every column reads as zero, false or empty.
class RZBaseData : public Registered<RZBaseData> {
public:
    static std::string getAliasName() { return "RZBaseData"; }

    void initWithDict(std::shared_ptr<const engine::Dictionary> record, std::shared_ptr<const TableColumns> columns);
    bool isBound() const { return record_ != nullptr; }

    /// The row's id; 0 for an unbound row.
    int getFID() const { return id_; }
    std::string getIdKey() const { return std::to_string(id_); }
    std::vector<std::string> getAllKeys() const;

    /// Reads a column into `out`. Leaves `out` unchanged if the table has no such column.
    void getValue(std::string_view column, int& out) const;
    void getValue(std::string_view column, bool& out) const;
    void getValue(std::string_view column, std::string& out) const;

protected:
    template <class T>
    T read(std::string_view column) const {
        T value{};
        getValue(column, value);
        return value;
    }

private:
    /// Null if the table has no such column.
    const ColumnType* typeOf(std::string_view column) const;
    const engine::Value& valueOf(std::string_view column) const;

    std::shared_ptr<const engine::Dictionary> record_;
    std::shared_ptr<const TableColumns> columns_;
    int id_ = 0;
};

/// Base of the row class of a table: `class RZItemInfoData : public TableRow<RZItemInfoData>` reads
/// "data/ItemInfo.plist". Its body lists the columns that the game uses, each with COLUMN.
///
/// A new table gets its own header with a name that ends in Tables.h: a change to a shared header would rebuild up to
/// half of the game. If its rows name pictures, add their column to DRAWN in sample/tables/make_tables.py, which checks
/// that the pictures exist.
template <class Self>
class TableRow : public Registered<Self, RZBaseData> {
public:
    /// The class name without "RZ" and "Data".
    static std::string getAliasName() {
        constexpr auto name = bareClassName<Self>();
        return std::string(name.substr(2, name.size() - 6));
    }
};

/// Declares a column with its getter: COLUMN(int, Price) adds `int getPrice()`. The sample world's tables also take
/// their columns from these lines.
#define COLUMN(type, name)                       \
    type get##name() const {                     \
        return this->template read<type>(#name); \
    }
