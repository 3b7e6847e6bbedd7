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

/// The way to the static tables. Reads "data/ALIAS.plist" when an alias is first asked for, and owns every row:
/// one for each record asked for, and one without a record for each table. None goes before the cache does.
class RZDataCache {
public:
    static RZDataCache* sharedRZDataCache();
    static void purgeSharedRZDataCache();

    /// The row, or null when the table has no such record. The form for most callers.
    template <class Row>
    Row* row(int id) {
        return static_cast<Row*>(findRow(Row::getAliasName(), id));
    }
    /// Every row of a table, in the order of the ids' texts: 1, 10, 2.
    template <class Row>
    std::vector<Row*> rows() {
        std::vector<Row*> result;
        for (RZBaseData* row : rzAllDatasByName(Row::getAliasName())) result.push_back(static_cast<Row*>(row));
        return result;
    }

    /// The rows of a table that have this number in a column: `rowsWhere<&RZCardUnitedData::getCardD>(7)`. The table is
    /// read through once.
    template <auto kColumn>
    auto rowsWhere(int value) {
        return rowsWhere(kColumn, typeid(std::integral_constant<decltype(kColumn), kColumn>), value);
    }

    /// The row; never null: a missing record is a log line and a row that reads as zero and empty.
    RZBaseData* rzDataByName(const std::string& alias, int id);
    std::vector<RZBaseData*> rzAllDatasByName(const std::string& alias);
    /// The table's records by the texts of their ids; empty when the table can't be had.
    const engine::Dictionary& rzDatasByName(const std::string& alias);
    /// The row without a record of the table's class.
    RZBaseData* unboundRow(const std::string& alias);

    /// Reads a table, named with or without ".plist"; false when it is loaded already or can't be read.
    bool addDatasWithFile(const std::string& name);
    /// Forgets a table until it is asked for again. Rows stay as they are.
    void removeDatassFromFile(const std::string& name);

    /// The name of the row class of an alias.
    static std::string getClassKey(const std::string& alias) { return "RZ" + alias + "Data"; }

private:
    struct Table {
        std::shared_ptr<const engine::Dictionary> records;
        std::shared_ptr<const TableColumns> columns;
    };
    using Index = std::unordered_map<int, std::vector<RZBaseData*>>;  // by the number in a column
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

    /// Null, without a log line, for a missing record.
    RZBaseData* findRow(const std::string& alias, int id);
    const Table* findTable(const std::string& alias);

    std::map<std::string, Table> tables_;
    std::set<std::string> missing_;  ///< told already
    std::map<std::string, Rows> rows_;
    std::map<std::type_index, Index> indexes_;
    std::map<std::string, std::unique_ptr<RZBaseData>> unboundRows_;
};
