#pragma once

#include "Utils/UObject.h"
#include "engine/files/Value.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// How the values of a column are meant.
enum class ColumnType { Text, Whole, Truncated, Flag };

/// What a table file says about its columns. A column that isn't in it reads as zero, false or empty.
using TableColumns = std::map<std::string, ColumnType, std::less<>>;

/// Reads the "fields" of a table file.
TableColumns readColumns(const engine::Value& fields);

/// One record of a static table. Rows belong to RZDataCache, which makes one for each record that is asked for and
/// keeps it until the process ends; everybody else borrows them. A row without a record, as the cache gives for an
/// unknown id, reads as zero, false and empty throughout.
class RZBaseData : public Registered<RZBaseData> {
public:
    static std::string getAliasName() { return "RZBaseData"; }

    void initWithDict(std::shared_ptr<const engine::Dictionary> record, std::shared_ptr<const TableColumns> columns);
    bool isBound() const { return record_ != nullptr; }

    /// The record's id; 0 for a row without a record.
    int getFID() const { return id_; }
    std::string getIdKey() const { return std::to_string(id_); }
    std::vector<std::string> getAllKeys() const;

    /// Read a column into `out`, which stays as it is when the table has no such column.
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
    /// Null when the table has no such column.
    const ColumnType* typeOf(std::string_view column) const;
    const engine::Value& valueOf(std::string_view column) const;

    std::shared_ptr<const engine::Dictionary> record_;
    std::shared_ptr<const TableColumns> columns_;
    int id_ = 0;
};

/// Base of the row class of one table: `class RZItemInfoData : public TableRow<RZItemInfoData>` reads
/// "data/ItemInfo.plist". Its body lists the columns that the game uses, each with COLUMN.
///
/// A new one gets a header of its own, whose name ends in Tables.h: with the others, up to half the game builds anew.
/// The pictures that its rows name are checked once DRAWN in sample/tables/make_tables.py lists their column.
template <class Self>
class TableRow : public Registered<Self, RZBaseData> {
public:
    /// The class name without its "RZ" and its "Data".
    static std::string getAliasName() {
        constexpr auto name = bareClassName<Self>();
        return std::string(name.substr(2, name.size() - 6));
    }
};

/// Declares a column with its getter: COLUMN(int, Price) gives `int getPrice()`. The sample world's tables take
/// their columns from these lines too.
#define COLUMN(type, name)                       \
    type get##name() const {                     \
        return this->template read<type>(#name); \
    }
