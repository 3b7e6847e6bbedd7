/*
 * Checks how the text of a story becomes a list of lines to show. Semicolons separate the lines
 * and commas their fields, and a line that can't be read is logged and left out. The fixture puts
 * a text into a table row and returns the lines read from it; the last test reads each story of
 * the sample world and expects no log output.
 */
#include "UserData/RZGutUserData.h"
#include "engine/base/Log.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

#include <tuple>

using engine::HorizontalAlignment;

namespace {

class Stories : public testing::Test {
protected:
    std::vector<RZGutData> tell(const std::string& text) {
        tables_.write("GutInfo", "FID IsHero PlayText\n1 0 " + text + "\n");
        tables_.write("CardPropInfo", "FID ResName\n1001 hero.png\n");
        // The vector is returned by value, so the lines outlive the story, which is released here.
        return RZGutUserData::create(1, 0)->gutDatas;
    }

    Tables tables_;
};

}  // namespace

TEST_F(Stories, AreReadLineByLine) {
    int errors = 0;
    engine::setLogSink([&](std::string_view line) { errors += line == "Gut is Error: [broken]"; });
    // Six pieces give five lines. The picture "More" names no file and keeps pic1.png from the
    // picture before it. Card 7 has no row, so "Who" has no icon.
    const auto lines = tell("2,Hello,1001,1;broken;0,Later;3,Look,0,0,pic1.png,50,20,80,30,1;3,More;2,Who,7,2;");
    // The sink refers to a local variable, so it has to be removed before the test ends.
    engine::setLogSink({});
    EXPECT_EQ(errors, 1);
    ASSERT_EQ(lines.size(), 5u);

    const auto check = [&](int index, GutViewType type, const char* message, const std::string& icon, int direction) {
        const RZGutData& line = lines[index];
        EXPECT_EQ(std::tie(line.viewType, line.message, line.direction), std::tuple(type, message, direction));
        // Every text ends with an empty one, so comparing empty() is what catches an unexpected
        // icon.
        EXPECT_TRUE(line.roleIcon.ends_with(icon) && line.roleIcon.empty() == icon.empty()) << line.roleIcon;
    };
    check(0, GutViewType::Dialog, "Hello", "/ico/hero.png", 1);
    check(1, GutViewType::Info, "Later", "", 0);
    check(2, GutViewType::Picture, "Look", "pic1.png", 1);
    check(3, GutViewType::Picture, "More", "pic1.png", 1);
    check(4, GutViewType::Dialog, "Who", "", 2);
    // The numbers are percentages: 50,20,80,30 becomes 0.5, 0.2, 0.8, 0.3. A picture without them
    // gets a default area and text aligned to the left.
    EXPECT_EQ(lines[2].textRect, engine::Rect(0.5f, 0.2f, 0.8f, 0.3f));
    EXPECT_EQ(lines[2].textAlign, HorizontalAlignment::Center);
    EXPECT_EQ(lines[3].textRect, engine::Rect(0.5f, 0.5f, 0.8f, 0.7f));
    EXPECT_EQ(lines[3].textAlign, HorizontalAlignment::Left);
}

TEST_F(Stories, HaveAVersionForEachHero) {
    tables_.write("GutInfo", "FID IsHero PlayText\n5001 1 0,first\n5003 0 0,third\n");
    // The hero is added to the story's id when IsHero is set: 5001 + 2 reads row 5003. The story
    // keeps 5001 as its gutID.
    for (const auto& [hero, text] : {std::pair(0, "first"), std::pair(2, "third")}) {
        const auto story = RZGutUserData::create(5001, hero);
        EXPECT_EQ(story->gutID, 5001);
        ASSERT_EQ(story->gutDatas.size(), 1u);
        EXPECT_EQ(story->gutDatas[0].message, text);
    }
    EXPECT_TRUE(RZGutUserData::create(0, 2)->gutDatas.empty());
}

TEST(SampleStories, HaveNoErrors) {
    RZDataCache::purgeSharedRZDataCache();
    engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
    std::string errors;
    engine::setLogSink([&](std::string_view line) { errors += line; });
    const auto rows = RZDataCache::sharedRZDataCache()->rows<RZGutInfoData>();
    // EXPECT is used here and not ASSERT, since leaving early would skip the cleanup below.
    EXPECT_FALSE(rows.empty());
    for (const auto* row : rows) {
        const auto story = RZGutUserData::create(row->getFID(), 0);
        for (const RZGutData& line : story->gutDatas) {
            const bool isDrawn = line.viewType == GutViewType::Dialog || line.viewType == GutViewType::Picture;
            EXPECT_EQ(line.roleIcon.empty(), !isDrawn) << row->getFID() << " " << line.message;
        }
    }
    engine::setLogSink({});
    engine::Files::shared().setSearchPaths({});
    RZDataCache::purgeSharedRZDataCache();
    EXPECT_EQ(errors, "");
}
