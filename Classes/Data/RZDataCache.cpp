/*
 * Turns table names and ids into row objects. A look-up strips the name to its alias, loads the
 * table when first needed, finds the record under the id's text, makes an object of the row class
 * by name and binds it to the record and the column types. Rows are kept by alias and id, so a
 * repeated look-up returns the same pointer. Tables, rows and column indexes are stored
 * separately, so a table can go while its rows stay.
 */
#include "Data/RZDataCache.h"

// Including the row classes registers them.
#include "Data/AwardTables.h"
#include "Data/CardTables.h"
#include "Data/ItemTables.h"
#include "Data/TablesAhead.h"
#include "Data/WorldTables.h"
#include "engine/base/Log.h"

namespace {

std::unique_ptr<RZDataCache> sharedCache;

// Cuts at the last ".plist", so "ItemInfo.plist" gives "ItemInfo". A name that begins with its
// last ".plist" is kept whole, so that cutting can't leave an empty alias.
std::string withoutSuffix(const std::string& name) {
    const auto suffix = name.rfind(".plist");
    return suffix == name.npos || suffix == 0 ? name : name.substr(0, suffix);
}

std::unique_ptr<RZBaseData> makeRow(const std::string& className) {
    std::unique_ptr<UObject> object(UObject::CreateObject(className));
    if (auto* row = dynamic_cast<RZBaseData*>(object.get())) {
        // `row` points to the same object, so `object` must give it up first. Otherwise two owners
        // would delete it.
        object.release();
        return std::unique_ptr<RZBaseData>(row);
    }
    // Reached if no object was made or it isn't a row. The plain row below keeps the result from
    // being null.
    engine::assertFailed("plist Class should not be nil.");
    return std::make_unique<RZBaseData>();
}

}  // namespace

RZDataCache* RZDataCache::sharedRZDataCache() {
    if (!sharedCache) sharedCache = std::make_unique<RZDataCache>();
    return sharedCache.get();
}

// The rows are deleted with the cache, so no row pointer may be used after this call. The tables
// read in advance go too, or the next cache could still be filled from them.
void RZDataCache::purgeSharedRZDataCache() {
    sharedCache.reset();
    forgetTablesAhead();
}

RZBaseData* RZDataCache::rzDataByName(const std::string& name, int id) {
    const std::string alias = withoutSuffix(name);
    if (RZBaseData* row = findRow(alias, id)) return row;
    logMissing(alias, id);
    return unboundRow(alias);
}

RZBaseData* RZDataCache::rzDataByName(const std::string& name, int id, std::unique_ptr<RZBaseData> row) {
    const std::string alias = withoutSuffix(name);
    if (!row) row = makeRow(getClassKey(alias));
    // Taken now, since `row` is empty once the map has accepted it.
    RZBaseData* const result = row.get();
    if (auto record = findRecord(alias, id)) {
        row->initWithDict(std::move(record), tables_.at(alias).columns);
        rows_[alias].try_emplace(id, std::move(row));  // leaves `row` as it is if the record has a row already
    } else {
        logMissing(alias, id);
    }
    // `row` is still set if the id is missing or had a row already. Keeping it here leaves the
    // returned pointer valid.
    if (row) retiredRows_.push_back(std::move(row));
    return result;
}

std::vector<RZBaseData*> RZDataCache::rzAllDatasByName(const std::string& name, const std::string& className) {
    const std::string alias = withoutSuffix(name);
    std::vector<RZBaseData*> result;
    for (const auto& [key, record] : rzDatasByName(alias)) {
        if (RZBaseData* row = findRow(alias, engine::Value(key).asInt(), className)) result.push_back(row);
    }
    return result;
}

// The reference points into the loaded table, so it must not be used after the table is removed.
const engine::Dictionary& RZDataCache::rzDatasByName(const std::string& name) {
    static const engine::Dictionary none;
    const Table* table = findTable(withoutSuffix(name));
    return table ? *table->records : none;
}

const TableColumns* RZDataCache::rzMetadatasByName(const std::string& name) const {
    const std::string alias = withoutSuffix(name);
    const auto found = tables_.find(alias);
    if (found != tables_.end()) return found->second.columns.get();
    engine::log("VaroGame: RZDataCache: plist Metadata '%s' not found", alias.c_str());
    return nullptr;
}

RZBaseData* RZDataCache::unboundRow(const std::string& alias) {
    auto& row = unboundRows_[alias];
    // The alias of the base class serves as the class name itself; other aliases are turned into
    // one.
    if (!row) row = makeRow(alias == RZBaseData::getAliasName() ? alias : getClassKey(alias));
    return row.get();
}

bool RZDataCache::addDatasWithFile(const std::string& name) {
    const std::string alias = withoutSuffix(name);
    if (tables_.contains(alias)) {
        engine::log("RZDataCache: %s is loaded already", alias.c_str());
        return false;
    }
    const engine::Value file = takeTable(alias);
    const engine::Value& fields = file["metadata"]["fields"];
    const auto records = file["records"].asDictionary();
    // Both parts must exist before anything is stored. After a failure `tables_` is unchanged, so
    // the next look-up tries again.
    if (!records || !fields.asDictionary()) return false;
    tables_.emplace(alias, Table{records, std::make_shared<const TableColumns>(readColumns(fields))});
    return true;
}

void RZDataCache::removeDatassFromFile(const std::string& name) {
    tables_.erase(withoutSuffix(name));
    // An index is keyed by its column and not by the alias, so all are dropped and rebuilt on
    // demand. `rows_` stays, so ids requested earlier still return their existing rows.
    indexes_.clear();
}

void RZDataCache::removeAllDatass() {
    for (auto& [alias, rows] : rows_) {
        // Must happen before `rows_.clear()`, which would delete rows that callers still point to.
        for (auto& [id, row] : rows) retiredRows_.push_back(std::move(row));
    }
    rows_.clear();
    tables_.clear();
    indexes_.clear();
}

std::string RZDataCache::getClassKey(const std::string& name) {
    // "ItemInfo" and "ItemInfo.plist" both give "RZItemInfoData".
    return "RZ" + withoutSuffix(name) + "Data";
}

RZBaseData* RZDataCache::findRow(const std::string& alias, int id, const std::string& className) {
    auto& rows = rows_[alias];
    // An existing row is returned whatever `className` says; the class matters only when the row
    // is made.
    if (const auto found = rows.find(id); found != rows.end()) return found->second.get();

    auto record = findRecord(alias, id);
    if (!record) return nullptr;
    auto row = makeRow(className.empty() ? getClassKey(alias) : className);
    row->initWithDict(std::move(record), tables_.at(alias).columns);
    return rows.emplace(id, std::move(row)).first->second.get();
}

std::shared_ptr<const engine::Dictionary> RZDataCache::findRecord(const std::string& alias, int id) {
    const Table* table = findTable(alias);
    if (!table) return nullptr;
    const auto record = table->records->find(std::to_string(id));
    return record == table->records->end() ? nullptr : record->second.asDictionary();
}

void RZDataCache::logMissing(const std::string& alias, int id) const {
    // If the table itself is absent, `findTable` has logged that already.
    if (tables_.contains(alias)) engine::log("%s 数据不存在. %d", alias.c_str(), id);
}

const RZDataCache::Table* RZDataCache::findTable(const std::string& alias) {
    if (!tables_.contains(alias)) addDatasWithFile(alias);
    const auto found = tables_.find(alias);
    if (found != tables_.end()) return &found->second;
    // Loading is tried at each look-up, but `insert` succeeds only once for each alias, so the log
    // gets a single line.
    if (missing_.insert(alias).second) {
        engine::log("VaroGame: RZDataCache: plist data '%s' not found", alias.c_str());
    }
    return nullptr;
}
