/*
 * Checks how table rows convert their values and how the data cache finds, keeps and drops rows.
 * The fixture writes a small item table into a temporary folder, and tests rewrite or delete the
 * file to see what the cache still holds in memory. Row pointers are compared directly, because a
 * record keeps one row object until the whole cache is cleared.
 */
#include "Data/CardTables.h"
#include "Data/ItemTables.h"
#include "Data/RZDataCache.h"
#include "Data/TablesAhead.h"
#include "tests/support/LogLines.h"
#include "tests/support/NoThreads.h"
#include "tests/support/TemporaryFiles.h"

#include <gtest/gtest.h>

#include <sstream>

namespace {

/// A row class with a column of each type, and with one that the table doesn't list.
class ConvertingRow : public TableRow<ConvertingRow> {
public:
    // Whole and Real are both int, so a difference between them comes from the table's column type
    // alone: "1e2" gives 1 in Whole and 100 in Real.
    COLUMN(int, Whole)
    COLUMN(int, Real)
    COLUMN(bool, Flag)
    COLUMN(std::string, Text)
    COLUMN(int, Unlisted)
};

ConvertingRow rowOf(const engine::Value& value) {
    const auto field = [](int type) { return engine::Value(engine::Dictionary{{"DataType", type}}); };
    ConvertingRow row;
    row.initWithDict(std::make_shared<const engine::Dictionary>(
                         engine::Dictionary{{"Whole", value}, {"Real", value}, {"Flag", value}, {"Text", value}}),
                     std::make_shared<const TableColumns>(readColumns(engine::Dictionary{
                         {"Whole", field(13)}, {"Real", field(20)}, {"Flag", field(15)}, {"Text", field(11)}})));
    return row;
}

}  // namespace

TEST(TableRow, ConvertsEachValueByItsColumn) {
    // Numbers are read up to the first character that doesn't fit, so " 42 apples" gives 42, and
    // "3.99" is cut to 3. Among the texts, a flag is false for an empty one, "0" and exactly
    // "false", so "00" and "False" are true; an array counts as nothing.
    const struct {
        engine::Value value;
        int whole, real;
        bool flag;
        const char* text;
    } cases[] = {
        {"3.99", 3, 3, true, "3.99"},   {"-2.5", -2, -2, true, "-2.5"},
        {"1e2", 1, 100, true, "1e2"},   {" 42 apples", 42, 42, true, " 42 apples"},
        {"", 0, 0, false, ""},          {"0", 0, 0, false, "0"},
        {"00", 0, 0, true, "00"},       {"false", 0, 0, false, "false"},
        {"False", 0, 0, true, "False"}, {true, 1, 1, true, "1"},
        {false, 0, 0, false, "0"},      {engine::Array{"1"}, 0, 0, false, ""},
    };
    for (const auto& expected : cases) {
        const ConvertingRow row = rowOf(expected.value);
        SCOPED_TRACE(expected.value.asText());
        EXPECT_EQ(row.getWhole(), expected.whole);
        EXPECT_EQ(row.getReal(), expected.real);
        EXPECT_EQ(row.getFlag(), expected.flag);
        EXPECT_EQ(row.getText(), expected.text);
    }
}

TEST(TableRow, ReadsNothingFromAColumnThatTheTableDoesNotList) {
    int kept = 7;
    const ConvertingRow row = rowOf("5");
    // A column that isn't listed leaves the caller's variable untouched.
    row.getValue("Unlisted", kept);
    EXPECT_EQ(kept, 7);
    EXPECT_EQ(row.getUnlisted(), 0);
    EXPECT_EQ(ConvertingRow().getText(), "");
}

class DataCache : public testing::Test {
protected:
    DataCache() { writeItems("铜钥匙"); }

    // Replaces the table, so a name shows which version a row was read from: "铜钥匙" gives record 10
    // the name "铜钥匙10".
    void writeItems(const std::string& name) const {
        std::ostringstream file;
        file << "<plist><dict><key>metadata</key><dict><key>fields</key><dict>"
                "<key>Name</key><dict><key>DataType</key><string>11</string></dict></dict></dict>"
                "<key>records</key><dict>";
        for (const char* id : {"1", "2", "10"}) {
            file << "<key>" << id << "</key><dict><key>FID</key><integer>" << id << "</integer><key>Name</key><string>"
                 << name << id << "</string></dict>";
        }
        file << "</dict></dict></plist>";
        files_.write("data/ItemInfo.plist", file.str());
    }

    const TemporaryFiles files_;
    const LogLines log_;
    RZDataCache cache_;
};

TEST_F(DataCache, KeepsOneRowForEachRecord) {
    auto* row = cache_.row<RZItemInfoData>(10);
    ASSERT_NE(row, nullptr);
    EXPECT_EQ(row->getFID(), 10);
    EXPECT_EQ(row->getName(), "铜钥匙10");
    std::filesystem::remove(files_.path("data/ItemInfo.plist"));
    // With the file gone the row must come from memory, under the name with or without its
    // extension.
    for (const char* name : {"ItemInfo", "ItemInfo.plist"}) EXPECT_EQ(cache_.rzDataByName(name, 10), row);

    const auto rows = cache_.rows<RZItemInfoData>();
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_EQ(rows[0]->getFID(), 1);
    // The rows follow their keys as text, so "10" comes before "2".
    EXPECT_EQ(rows[1], row);
    EXPECT_EQ(rows[2]->getFID(), 2);
}

TEST_F(DataCache, GivesAnEmptyRowForAMissingRecord) {
    EXPECT_EQ(cache_.row<RZItemInfoData>(3), nullptr);
    // The typed lookup reports a missing record with null and logs nothing, while the lookup by
    // name logs it and gives an empty row.
    EXPECT_EQ(log_.text(), "");
    auto* row = dynamic_cast<RZItemInfoData*>(cache_.rzDataByName("ItemInfo", 3));
    ASSERT_NE(row, nullptr);
    EXPECT_EQ(row->getFID(), 0);
    EXPECT_EQ(row->getName(), "");
    EXPECT_TRUE(log_.mention("ItemInfo 数据不存在. 3"));
}

TEST_F(DataCache, KeepsTheCallersRowUnlessTheRecordHasOne) {
    const auto bind = [this](int id) {
        return cache_.rzDataByName("ItemInfo", id, std::make_unique<RZItemInfoData>())->getFID();
    };
    auto own = std::make_unique<RZItemInfoData>();
    auto* row = own.get();
    EXPECT_EQ(cache_.rzDataByName("ItemInfo", 1, std::move(own)), row);
    // Record 1 has a row by now, so the one passed in isn't kept; record 3 doesn't exist and gives
    // an FID of 0.
    EXPECT_EQ(bind(1), 1);
    EXPECT_EQ(bind(3), 0);
    EXPECT_EQ(cache_.row<RZItemInfoData>(1), row);
}

TEST_F(DataCache, ReadsAMissingTableOnceItExists) {
    std::filesystem::remove(files_.path("data/ItemInfo.plist"));
    EXPECT_FALSE(cache_.rzDataByName("ItemInfo", 1)->isBound());
    EXPECT_TRUE(cache_.rzDatasByName("ItemInfo").empty());
    EXPECT_EQ(log_.text(), "VaroGame: RZDataCache: plist data 'ItemInfo' not found\n")
        << "the log doesn't mention the missing table exactly once";
    writeItems("钥匙");
    EXPECT_TRUE(cache_.rzDataByName("ItemInfo", 1)->isBound());
}

TEST_F(DataCache, FallsBackToTheGamesTableWhenTheUpdatedOneIsDamaged) {
    const TemporaryFiles updated;
    // The first text breaks off, and the second is well formed but has no records. The updated
    // folder comes first in the search paths, so each is found before the good table.
    for (const char* damaged : {"<plist><di", "<plist><dict></dict></plist>"}) {
        updated.write("data/ItemInfo.plist", damaged);
        engine::Files::shared().setSearchPaths({updated.path(""), files_.path("")});
        for (const bool isAhead : {false, true}) {
            if (isAhead) readTablesAhead().wait();
            EXPECT_TRUE(RZDataCache().rzDataByName("ItemInfo", 1)->isBound()) << damaged << isAhead;
            // Drops what was read ahead, so that the next round starts from the files again.
            forgetTablesAhead();
        }
    }
}

TEST_F(DataCache, ReadsTablesAlsoWhenNoThreadCanStart) {
    // This must live until the lookup, which has to work although reading ahead got no thread.
    const NoThreads refused;
    readTablesAhead();
    EXPECT_TRUE(cache_.rzDataByName("ItemInfo", 1)->isBound());
}

TEST_F(DataCache, ARemovedTableIsReadAgainButItsExistingRowsStay) {
    auto* old = cache_.row<RZItemInfoData>(1);
    cache_.removeDatassFromFile("ItemInfo.plist");
    writeItems("金钥匙");
    EXPECT_TRUE(cache_.addDatasWithFile("ItemInfo.plist"));
    EXPECT_FALSE(cache_.addDatasWithFile("ItemInfo"));
    // Row 2 is first made now and reads the new table, while row 1 was made before the removal and
    // keeps its old text.
    EXPECT_EQ(cache_.row<RZItemInfoData>(2)->getName(), "金钥匙2");
    EXPECT_EQ(old->getName(), "铜钥匙1");
    EXPECT_EQ(cache_.row<RZItemInfoData>(1), old);

    // This drops the rows too, so record 1 gets a new one; the old pointer can still be read.
    cache_.removeAllDatass();
    EXPECT_EQ(cache_.row<RZItemInfoData>(1)->getName(), "金钥匙1");
    EXPECT_EQ(old->getName(), "铜钥匙1");
}
