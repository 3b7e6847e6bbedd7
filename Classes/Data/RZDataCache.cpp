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

std::string withoutSuffix(const std::string& name) {
    const auto suffix = name.rfind(".plist");
    return suffix == name.npos || suffix == 0 ? name : name.substr(0, suffix);
}

std::unique_ptr<RZBaseData> makeRow(const std::string& alias) {
    if (alias == RZBaseData::getAliasName()) return std::make_unique<RZBaseData>();
    std::unique_ptr<UObject> object(UObject::CreateObject(RZDataCache::getClassKey(alias)));
    if (auto* row = dynamic_cast<RZBaseData*>(object.get())) {
        object.release();
        return std::unique_ptr<RZBaseData>(row);
    }
    engine::assertFailed("plist Class should not be nil.");
    return std::make_unique<RZBaseData>();
}

}  // namespace

RZDataCache* RZDataCache::sharedRZDataCache() {
    if (!sharedCache) sharedCache = std::make_unique<RZDataCache>();
    return sharedCache.get();
}

void RZDataCache::purgeSharedRZDataCache() {
    sharedCache.reset();
    forgetTablesAhead();
}

RZBaseData* RZDataCache::rzDataByName(const std::string& alias, int id) {
    if (RZBaseData* row = findRow(alias, id)) return row;
    if (tables_.contains(alias)) engine::log("%s 数据不存在. %d", alias.c_str(), id);
    return unboundRow(alias);
}

std::vector<RZBaseData*> RZDataCache::rzAllDatasByName(const std::string& alias) {
    std::vector<RZBaseData*> result;
    for (const auto& [key, record] : rzDatasByName(alias)) {
        if (RZBaseData* row = findRow(alias, engine::Value(key).asInt())) result.push_back(row);
    }
    return result;
}

const engine::Dictionary& RZDataCache::rzDatasByName(const std::string& alias) {
    static const engine::Dictionary none;
    const Table* table = findTable(alias);
    return table ? *table->records : none;
}

RZBaseData* RZDataCache::unboundRow(const std::string& alias) {
    auto& row = unboundRows_[alias];
    if (!row) row = makeRow(alias);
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
    if (!records || !fields.asDictionary()) return false;
    tables_.emplace(alias, Table{records, std::make_shared<const TableColumns>(readColumns(fields))});
    return true;
}

void RZDataCache::removeDatassFromFile(const std::string& name) {
    tables_.erase(withoutSuffix(name));
    indexes_.clear();
}

RZBaseData* RZDataCache::findRow(const std::string& alias, int id) {
    auto& rows = rows_[alias];
    if (const auto found = rows.find(id); found != rows.end()) return found->second.get();

    const Table* table = findTable(alias);
    if (!table) return nullptr;
    const auto record = table->records->find(std::to_string(id));
    if (record == table->records->end()) return nullptr;
    auto values = record->second.asDictionary();
    if (!values) return nullptr;

    auto row = makeRow(alias);
    row->initWithDict(std::move(values), table->columns);
    return rows.emplace(id, std::move(row)).first->second.get();
}

const RZDataCache::Table* RZDataCache::findTable(const std::string& alias) {
    if (!tables_.contains(alias)) addDatasWithFile(alias);
    const auto found = tables_.find(alias);
    if (found != tables_.end()) return &found->second;
    if (missing_.insert(alias).second) {
        engine::log("VaroGame: RZDataCache: plist data '%s' not found", alias.c_str());
    }
    return nullptr;
}
