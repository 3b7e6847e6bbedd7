#include "Data/CardSigns.h"
#include "Data/Tips.h"
#include "Views/dialogs/RZTipHelper.h"
#include "tests/support/LogLines.h"
#include "tests/support/StageTest.h"
#include "tests/support/Tables.h"

namespace {

RZ::ErrorOperationUnit refusal(int id, std::vector<std::string> words = {}) {
    RZ::ErrorOperationUnit unit;
    unit.errorID = id;
    for (std::string& word : words) unit.replaceChars.push_back(std::move(word));
    return unit;
}

}  // namespace

TEST(Tips, AMissingTextShowsItsIdInMessages) {
    const Tables tables;
    tables.write("TipsInfo", "FID Word\n7 ore");
    EXPECT_EQ(getLanguageText(7), "ore");
    EXPECT_EQ(getLanguageText(8), "???");
    EXPECT_EQ(getCfgText(7), "ore");
    EXPECT_EQ(getCfgText(8), "错误号：8 ???");
    EXPECT_EQ(getCfgText(0), "");
}

TEST(Tips, EachUnitOfTimeGetsItsWordFromTheTextTable) {
    const Tables tables;
    tables.write("TipsInfo", "FID Word\n503000 year,day,hour,minute,second,other");
    const std::pair<int, const char*> words[] = {{-1, ""}, {0, "year"}, {1, "day"}, {4, "second"}, {5, ""}};
    for (const auto& [unit, word] : words) EXPECT_EQ(getTimeUnitWord(unit), word);
}

TEST(Tips, DurationsAndClockTimesAreFormatted) {
    const Tables tables;
    tables.write("TipsInfo", "FID Word\n503000 y,d,h,m,s");
    EXPECT_EQ(formatDuration(-5), "00m00s");
    EXPECT_EQ(formatDuration(3600), "01h00m00s");
    EXPECT_EQ(formatDuration(86400), "01d00h00m00s");
    EXPECT_EQ(formatDurationShort("in %s", 90061), "in 1d1h");

    const std::pair<int, const char*> letters[] = {{86460, "1D"}, {3725, "1H2M"},   {61, "1M1S"},
                                                   {59, "59S"},   {-90, "-1M-30S"}, {0, ""}};
    for (const auto& [seconds, text] : letters) EXPECT_EQ(formatDurationLetters(seconds), text);

    EXPECT_EQ(formatClock(86399), "23:59:59");
    EXPECT_EQ(formatClock(90061), "01:01:01");
}

TEST(Tips, ARefusalsTipIsFilledWithTheServersValues) {
    const Tables tables;
    tables.write("TipsInfo", "FID Word\n7 %s:%s");
    EXPECT_EQ(RZTipHelper::getErrorMessageWithErrorUnit(refusal(7, {"ore", "3"})), "ore:3");
    EXPECT_EQ(RZTipHelper::getErrorMessageWithErrorUnit(refusal(7)), "%s:%s");
    EXPECT_EQ(RZTipHelper::getErrorMessageWithErrorUnit(refusal(0)), "没有成功，请稍后再试。");
}

using WarningTest = StageTest;

TEST_F(WarningTest, AnErrorMessageDisappearsByItself) {
    LogLines log;
    showErrorText("", &scene());
    EXPECT_EQ(scene().getChildrenCount(), 0);
    EXPECT_FALSE(log.mention("RZ ERROR"));

    showErrorText("no ore", &scene());
    EXPECT_EQ(scene().getChildrenCount(), 1);
    EXPECT_TRUE(log.mention("RZ ERROR: no ore"));
    director.mainLoop(0);
    director.mainLoop(2.1f);
    EXPECT_EQ(scene().getChildrenCount(), 1);
    director.mainLoop(0.2f);
    EXPECT_EQ(scene().getChildrenCount(), 0);
}

TEST(CardSigns, SupportCardsHaveTheirOwnIcons) {
    const struct {
        bool isAssist;
        int profession;
        const char *name, *icon;
    } cases[] = {{false, 2, "力", "card_pro_l.png"},
                 {true, 2, "辅", "card_pro_f.png"},
                 {false, 9, "敏", "card_pro_m.png"},
                 {true, 7, "辅", "card_pro_m.png"}};
    for (const auto& [isAssist, profession, name, icon] : cases) {
        EXPECT_EQ(getProfessionName(isAssist, profession), name);
        EXPECT_EQ(getProfessionIcon(isAssist, profession), icon);
    }
}
