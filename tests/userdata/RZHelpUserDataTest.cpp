/*
 * Checks how a help text is cut at each # into headings and paragraphs, and how font, indent and
 * size are chosen for each. The first test covers the marks, the second the height of the lines.
 */
#include "UserData/RZHelpUserData.h"
#include "Utils/Fonts.h"
#include "engine/text/Label.h"

#include <gtest/gtest.h>

TEST(HelpPage, HeadingsAndParagraphsFollowTheMarksInTheText) {
    const float indent = scaledFontSize(30) / 2;
    const struct {
        const char* content;
        int type;
        const char* font;
        int fontSize;
        float indent;
    } expected[] = {
        {"Title", 0, kTitleFont, scaledFontSize(40), 0},
        {"Middle", 4, kTitleFont, scaledFontSize(40) * 4 / 5, 0},
        {"", 1, kTextFont, scaledFontSize(25), 0},
        {"Section", 2, kBoldFont, scaledFontSize(30) * 11 / 10, indent},
        {"7 days", 7, kTextFont, scaledFontSize(25), indent},
        {"灯", 1, kTextFont, scaledFontSize(25), indent},
    };
    const auto page = RZHelpUserData::create(300.f);
    // A leading digit gives the type and is removed, but "7 days" keeps its 7 as part of the text.
    // Parts without a digit, even empty ones, have type 1. From the section heading on, items are
    // indented and lose that much width.
    page->parserData("0Title#4Middle##2Section#7 days#灯");
    ASSERT_EQ(page->itemDatas.size(), std::size(expected));
    for (std::size_t i = 0; i < std::size(expected); ++i) {
        const RZHelpItemData& item = page->itemDatas[i];
        EXPECT_EQ(item.content, expected[i].content);
        EXPECT_EQ(item.type, expected[i].type) << item.content;
        EXPECT_EQ(item.fontName, expected[i].font) << item.content;
        EXPECT_EQ(item.fontSize, expected[i].fontSize) << item.content;
        EXPECT_EQ(item.postionX, expected[i].indent) << item.content;
        EXPECT_EQ(item.dimensions.width, 300 - expected[i].indent) << item.content;
    }
}

TEST(HelpPage, LeavesRoomForEveryLine) {
    const auto page = RZHelpUserData::create(200.f);
    page->parserData("3a#3a\r\nb\r\n#3" + std::string(100, 'w'));
    const float line = page->itemDatas[0].dimensions.height;
    EXPECT_GT(line, 0);
    // A break "\r\n" counts once, and the one at the end adds no empty line.
    EXPECT_EQ(page->itemDatas[1].dimensions.height, 2 * line);
    EXPECT_GE(page->itemDatas[2].dimensions.height, 5 * line);
}
