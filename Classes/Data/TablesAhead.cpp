#include "Data/TablesAhead.h"

#include "Data/CardTables.h"
#include "Data/ItemTables.h"
#include "Data/WorldTables.h"
#include "engine/base/Threads.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"

#include <chrono>
#include <map>
#include <vector>

namespace {

std::string fileOf(const std::string& alias) {
    return "data/" + alias + ".plist";
}

using Tables = std::map<std::string, std::future<engine::Value>>;

Tables& tablesAhead() {
    static auto* tables = new Tables;
    return *tables;
}

bool isTable(const engine::Value& file) {
    return file["records"].asDictionary() && file["metadata"]["fields"].asDictionary();
}

struct Task {
    std::string path;
    std::promise<engine::Value> table;
};

}  // namespace

std::future<void> readTablesAhead() {
    if (!tablesAhead().empty()) return {};
    std::vector<Task> tasks;
    // The tables that grow with the game, the largest first.
    for (const std::string& alias :
         {RZCardPropInfoData::getAliasName(), RZSkillInfoData::getAliasName(), RZItemInfoData::getAliasName(),
          RZZoneMapInfoData::getAliasName(), RZZoneMapMonstersInfoData::getAliasName(),
          RZMissionInfoData::getAliasName(), RZEffectInfoData::getAliasName(), RZBuffInfoData::getAliasName()}) {
        const engine::Files& files = engine::Files::shared();
        if (!files.exists(fileOf(alias))) continue;
        Task& task = tasks.emplace_back(Task{files.fullPath(fileOf(alias)), {}});
        tablesAhead().emplace(alias, task.table.get_future());
    }
    std::promise<void> all;
    auto isRead = all.get_future();
    const bool isUnderWay = engine::runDetached([tasks = std::move(tasks), all = std::move(all)]() mutable {
        for (Task& task : tasks) task.table.set_value(engine::readPropertyList(task.path));
        all.set_value();
    });
    // If the thread couldn't be started, each table is read when it is needed.
    if (!isUnderWay) forgetTablesAhead();
    return isRead;
}

engine::Value takeTable(const std::string& alias) {
    const auto found = tablesAhead().find(alias);
    if (found != tablesAhead().end() && found->second.valid() &&
        found->second.wait_for(std::chrono::seconds(0)) == std::future_status::ready) {
        engine::Value table = found->second.get();
        if (isTable(table)) return table;
    }
    // This function is called at each look-up of a missing table, so it doesn't log anything. The cache logs the table
    // once.
    if (!engine::Files::shared().exists(fileOf(alias))) return {};
    // If an update has brought a damaged file, reads the packaged one.
    return engine::readPropertyList(fileOf(alias), isTable);
}

void forgetTablesAhead() {
    tablesAhead().clear();
}
