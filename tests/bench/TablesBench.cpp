/*
 * Times look-ups by id in a generated card table, with the shared cache in three states: empty,
 * filled ahead, and already in use. Each benchmark writes its own table to temporary files and
 * purges the cache at its end, so that none of these rows reach the next benchmark.
 */
#include "Data/CardTables.h"
#include "Data/RZDataCache.h"
#include "Data/TablesAhead.h"
#include "tests/bench/Bounds.h"
#include "tests/support/TemporaryFiles.h"

#include <chrono>
#include <sstream>
#include <thread>

namespace {

constexpr int kRows = 5000;

/// A card table as large as that of a game that has run for years.
std::string largeTable() {
    std::string fields, record;
    for (const char* name : {"FID", "CardType", "Quality", "Rank", "RankLimit", "HP", "Attack", "Defense",
                             "Intelligence", "Agile", "GrowClassic", "Price", "Feed", "Level", "LevelLimit"}) {
        fields += std::string("<key>") + name + "</key><dict><key>DataType</key><integer>12</integer></dict>";
        // The id differs from row to row, so it stays out of the shared record and is written with
        // each row below.
        if (name != std::string("FID")) record += std::string("<key>") + name + "</key><string>1234</string>";
    }
    std::ostringstream file;
    file << "<plist><dict><key>metadata</key><dict><key>fields</key><dict>" << fields
         << "</dict></dict><key>records</key><dict>";
    // The ids run from 12010000 to 12014999, so 12013000, which the benchmarks look up, lies well
    // inside the table.
    for (int id = 12010000; id < 12010000 + kRows; ++id) {
        file << "<key>" << id << "</key><dict><key>FID</key><string>" << id << "</string>" << record << "</dict>";
    }
    file << "</dict></dict></plist>";
    return file.str();
}

}  // namespace

static void firstLookUpInALargeTable(benchmark::State& state) {
    const TemporaryFiles files;
    files.write("data/CardPropInfo.plist", largeTable());
    for (auto _ : state) {
        // Without the purge, only the first pass would have to read the file.
        RZDataCache::purgeSharedRZDataCache();
        benchmark::DoNotOptimize(RZDataCache::sharedRZDataCache()->rzDataByName("CardPropInfo", 12013000));
    }
    allowMilliseconds(state, 20);
    RZDataCache::purgeSharedRZDataCache();
}
BENCHMARK(firstLookUpInALargeTable)->Unit(benchmark::kMillisecond);

static void firstLookUpInATableReadAhead(benchmark::State& state) {
    const TemporaryFiles files;
    files.write("data/CardPropInfo.plist", largeTable());
    for (auto _ : state) {
        state.PauseTiming();
        RZDataCache::purgeSharedRZDataCache();
        readTablesAhead();
        // The wait gives the reading time to finish while the clock stands still.
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
        state.ResumeTiming();
        benchmark::DoNotOptimize(RZDataCache::sharedRZDataCache()->rzDataByName("CardPropInfo", 12013000));
    }
    allowMilliseconds(state, 2);
    RZDataCache::purgeSharedRZDataCache();
}
// The library doesn't count paused time, so it would repeat the wait very often to reach its
// minimum. Twenty passes wait four seconds in all.
BENCHMARK(firstLookUpInATableReadAhead)->Unit(benchmark::kMillisecond)->Iterations(20);

static void cachedLookUpWithAColumn(benchmark::State& state) {
    const TemporaryFiles files;
    files.write("data/CardPropInfo.plist", largeTable());
    RZDataCache::purgeSharedRZDataCache();
    RZDataCache& cache = *RZDataCache::sharedRZDataCache();
    const std::string alias = RZCardPropInfoData::getAliasName();
    // The first pass still has to load the table. Its share of the average shrinks as the passes
    // grow in number.
    for (auto _ : state) {
        benchmark::DoNotOptimize(static_cast<RZCardPropInfoData*>(cache.rzDataByName(alias, 12013000))->getHP());
    }
    allowMilliseconds(state, 0.0002);
    RZDataCache::purgeSharedRZDataCache();
}
BENCHMARK(cachedLookUpWithAColumn)->Unit(benchmark::kNanosecond);
