/*
 * Gives typed access to the rows of the static tables. `readColumns` turns a table's field
 * descriptions into column types, and `initWithDict` binds a row to its record and these types.
 * Each `getValue` asks `typeOf` first and reads the record only if the column is known.
 */
#include "Data/RZBaseData.h"

#include <algorithm>
#include <limits>

namespace {

ColumnType columnType(int code) {
    switch (code) {
        case 12:
        case 13:
            return ColumnType::Whole;
        case 14:
        case 16:
        case 17:
        case 18:
        case 19:
        case 20:
            return ColumnType::Truncated;
        case 15:
            return ColumnType::Flag;
        // Codes that aren't listed count as text.
        default:
            return ColumnType::Text;
    }
}

int truncate(double value) {
    constexpr double lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();
    // NaN is the only value that differs from itself, and gives 0. Clamping comes before the cast,
    // which is undefined outside int's range: 3e9 becomes 2147483647, and -2.7 becomes -2.
    return value == value ? static_cast<int>(std::clamp(value, lowest, highest)) : 0;
}

}  // namespace

TableColumns readColumns(const engine::Value& fields) {
    TableColumns columns;
    if (const auto descriptors = fields.asDictionary()) {
        for (const auto& [name, descriptor] : *descriptors) {
            columns.emplace(name, columnType(descriptor["DataType"].asInt()));
        }
    }
    return columns;
}

void RZBaseData::initWithDict(std::shared_ptr<const engine::Dictionary> record,
                              std::shared_ptr<const TableColumns> columns) {
    record_ = std::move(record);
    columns_ = std::move(columns);
    // The id is read directly from the record, so FID needs no entry in the columns. `record_`
    // must be set by now and can't be null.
    id_ = valueOf("FID").asInt();
}

std::vector<std::string> RZBaseData::getAllKeys() const {
    std::vector<std::string> keys;
    if (record_) {
        for (const auto& [key, value] : *record_) keys.push_back(key);
    }
    return keys;
}

void RZBaseData::getValue(std::string_view column, int& out) const {
    const ColumnType* type = typeOf(column);
    // This return also protects unbound rows: they have no columns, so `valueOf` never touches
    // their null record.
    if (!type) return;
    const engine::Value& value = valueOf(column);
    // Only the integer overload looks at the type itself; for bool and text it matters only that
    // the column exists.
    out = *type == ColumnType::Truncated ? truncate(value.asDouble()) : value.asInt();
}

void RZBaseData::getValue(std::string_view column, bool& out) const {
    if (typeOf(column)) out = valueOf(column).asBool();
}

void RZBaseData::getValue(std::string_view column, std::string& out) const {
    if (typeOf(column)) out = valueOf(column).asText();
}

const ColumnType* RZBaseData::typeOf(std::string_view column) const {
    if (!columns_) return nullptr;
    const auto found = columns_->find(column);
    return found == columns_->end() ? nullptr : &found->second;
}

const engine::Value& RZBaseData::valueOf(std::string_view column) const {
    // Static, because a reference to it is returned and must outlive the call.
    static const engine::Value missing;
    const auto found = record_->find(column);
    return found == record_->end() ? missing : found->second;
}
