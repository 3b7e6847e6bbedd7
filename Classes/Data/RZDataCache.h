#pragma once

#include "Data/RZBaseData.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <unordered_map>
#include <utility>
#include <vector>

/// Gives access to the static tables. A table's alias is its name, such as "ItemInfo"; functions that take a `name`
/// also accept "ItemInfo.plist". Its file "data/ALIAS.plist" is read when the table is first needed. The cache owns all
/// rows that were requested, and one unbound row for each table. They all live as long as the cache.
class RZDataCache {
public:
    static RZDataCache* sharedRZDataCache();
    static void purgeSharedRZDataCache();

    /// The row, or null if the table doesn't contain the id. Use this where a row may be missing.
    template <class Row>
    Row* row(int id) {
        return static_cast<Row*>(findRow(Row::getAliasName(), id));
    }
    /// All rows of a table, ordered by their ids as texts: 1, 10, 2.
    template <class Row>
    std::vector<Row*> rows() {
        std::vector<Row*> result;
        for (RZBaseData* row : rzAllDatasByName(Row::getAliasName())) result.push_back(static_cast<Row*>(row));
        return result;
    }

    /// The rows that have this value in a column: `rowsWhere<&RZCardUnitedData::getCardD>(7)`. The first call builds an
    /// index of the column.
    template <auto kColumn>
    auto rowsWhere(int value) {
        return rowsWhere(kColumn, typeid(std::integral_constant<decltype(kColumn), kColumn>), value);
    }

    /// The row, never null: for a missing id, logs a line and returns the unbound row.
    RZBaseData* rzDataByName(const std::string& name, int id);
    /// Binds the caller's row to the record, and returns it. From now on, the cache owns this row. Other look-ups also
    /// return it, unless the record had a row already. For a missing id, logs a line and leaves the row unbound. Not
    /// called yet: the cache makes the rows itself.
    RZBaseData* rzDataByName(const std::string& name, int id, std::unique_ptr<RZBaseData> row);
    /// All rows of a table. Rows that don't exist yet are made of the named class. No caller names one yet: each table
    /// has its row class.
    std::vector<RZBaseData*> rzAllDatasByName(const std::string& name, const std::string& className = "");
    /// The table's records by their ids as texts; empty if the table can't be read.
    const engine::Dictionary& rzDatasByName(const std::string& name);
    /// The types of the table's columns. If the table hasn't been read, logs a line and returns null. Only tests call
    /// this: the game's rows know their columns.
    const TableColumns* rzMetadatasByName(const std::string& name) const;
    /// The table's unbound row: every column reads as zero or empty.
    RZBaseData* unboundRow(const std::string& alias);

    /// Reads a table; `name` may end in ".plist". False if the table has already been read or can't be read.
    bool addDatasWithFile(const std::string& name);
    /// Removes a table from memory. It is read again when it is next needed. Existing rows stay valid.
    void removeDatassFromFile(const std::string& name);
    /// Removes all tables and rows, so that everything is read again. Existing rows stay valid. Not called yet: the
    /// end of a session replaces the whole cache.
    void removeAllDatass();

    /// The name of a table's row class.
    static std::string getClassKey(const std::string& name);

private:
    struct Table {
        std::shared_ptr<const engine::Dictionary> records;
        std::shared_ptr<const TableColumns> columns;
    };
    using Index = std::unordered_map<int, std::vector<RZBaseData*>>;  // rows by the value in a column
    using Rows = std::unordered_map<int, std::unique_ptr<RZBaseData>>;

    template <class Row>
    std::vector<Row*> rowsWhere(int (Row::*column)() const, std::type_index key, int value) {
        if (!indexes_.contains(key)) {
            Index index;
            for (Row* row : rows<Row>()) index[(row->*column)()].push_back(row);
            if (index.empty()) return {};
            indexes_.emplace(key, std::move(index));
        }
        std::vector<Row*> result;
        const Index& index = indexes_.at(key);
        if (const auto found = index.find(value); found != index.end()) {
            for (RZBaseData* row : found->second) result.push_back(static_cast<Row*>(row));
        }
        return result;
    }

    /// Null for a missing id, without a line in the log. `className`: see `rzAllDatasByName`.
    RZBaseData* findRow(const std::string& alias, int id, const std::string& className = "");
    std::shared_ptr<const engine::Dictionary> findRecord(const std::string& alias, int id);
    void logMissing(const std::string& alias, int id) const;
    const Table* findTable(const std::string& alias);

    std::map<std::string, Table> tables_;
    std::set<std::string> missing_;  ///< tables whose absence has been logged
    std::map<std::string, Rows> rows_;
    std::vector<std::unique_ptr<RZBaseData>> retiredRows_;  ///< no look-up returns them, but they may be in use
    std::map<std::type_index, Index> indexes_;
    std::map<std::string, std::unique_ptr<RZBaseData>> unboundRows_;
};
