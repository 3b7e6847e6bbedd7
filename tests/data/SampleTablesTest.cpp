/*
 * Compares the sample world's tables with what the game's own source text says about them. The
 * fixture points the shared file search at the sample world, and a regular expression scan over
 * the sources drives two of the tests. One loads a table for each row class it meets and looks for
 * the declared columns in the cache; the other looks up each text number found in the code. The
 * last test reads a few known rows. The scanned folders are relative paths, so the tests must run
 * from the folder that holds Classes.
 */
#include "Data/AwardTables.h"
#include "Data/CardTables.h"
#include "Data/ItemTables.h"
#include "Data/RZDataCache.h"
#include "Data/WorldTables.h"
#include "engine/files/Files.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>

namespace {

class SampleTables : public testing::Test {
protected:
    void SetUp() override { engine::Files::shared().setSearchPaths({SAMPLE_WORLD}); }
    void TearDown() override { engine::Files::shared().setSearchPaths({}); }

    /// Calls `visit` with every match of `pattern` in the source files below `folder`.
    template <class Visitor>
    static void search(const char* folder, const char* pattern, Visitor visit) {
        const std::regex expression(pattern);
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (!entry.is_regular_file()) continue;
            std::ifstream file(entry.path());
            const std::string text(std::istreambuf_iterator<char>(file), {});
            // Each match points into `text`, which dies with this round of the loop, so a visitor
            // must copy whatever it keeps.
            for (std::sregex_iterator match(text.begin(), text.end(), expression), end; match != end; ++match) {
                visit(*match);
            }
        }
    }

    RZDataCache cache_;
};

}  // namespace

TEST_F(SampleTables, ContainEveryColumnThatTheGameReads) {
    const std::map<std::string, ColumnType> types{
        {"int", ColumnType::Whole}, {"bool", ColumnType::Flag}, {"std::string", ColumnType::Text}};
    std::string alias;
    int columns = 0;
    // Group 1 is set only for a class heading, groups 2 and 3 only for a column. Matches come in
    // text order, so `alias` still names the class that encloses the column: "class RZShopData :
    // public TableRow" makes it "Shop" for the columns below it.
    search("Classes/Data", R"(class RZ(\w+)Data : public TableRow|\n +COLUMN\((.+), (\w+)\))", [&](const auto& match) {
        if (match[1].matched) {
            alias = match[1];
            cache_.addDatasWithFile(alias);
            return;
        }
        // `at` throws for a type that the map lacks, so a column of a new type fails the test
        // instead of being passed over.
        const TableColumns::value_type column(match[3], types.at(match[2]));
        const TableColumns* existing = cache_.rzMetadatasByName(alias);
        EXPECT_TRUE(existing && std::ranges::count(*existing, column)) << alias << " " << column.first;
        ++columns;
    });
    // If the pattern stopped matching, the checks above would never run and the test would pass
    // without this count.
    EXPECT_GT(columns, 150);
}

TEST_F(SampleTables, ContainEveryTextThatTheCodeUses) {
    // The word boundaries admit exactly six digits: 512345 is looked up, 5123456 is not.
    search("Classes", R"(\b5[0-9]{5}\b)", [&](const auto& match) {
        const auto* tip = cache_.row<RZTipsInfoData>(std::stoi(match.str()));
        EXPECT_TRUE(tip && !tip->getWord().empty()) << match.str();
    });
}

TEST_F(SampleTables, AreReadAsTheyWereWritten) {
    const auto* hero = cache_.row<RZCardPropInfoData>(12010001);
    ASSERT_NE(hero, nullptr);
    EXPECT_EQ(hero->getName(), "乌尔里");
    EXPECT_EQ(hero->getHPX(), hero->getHP() * 100);
    EXPECT_TRUE(cache_.row<RZSkillInfoData>(13010002)->getRangeType());
    EXPECT_EQ(cache_.row<RZOnlineAwardData>(2)->getAwardItem(), "2,30014401,800;2,30013101,2;2,30016001,2");
    EXPECT_EQ(cache_.row<RZMissionInfoData>(60010002)->getFinishConditions(), "42,1");
    // The total of row 3 covers the rows before it, not its own experience.
    EXPECT_EQ(cache_.row<RZUserUpgradeData>(3)->getExpTotal(),
              cache_.row<RZUserUpgradeData>(1)->getExp() + cache_.row<RZUserUpgradeData>(2)->getExp());
}
