#include "Utils/Backoff.h"
#include "Utils/Colors.h"
#include "Utils/Numbers.h"
#include "Utils/Random.h"
#include "Utils/Text.h"
#include "Utils/Time.h"
#include "Utils/WebAddress.h"

#include <gtest/gtest.h>

using Pieces = std::vector<std::string>;

TEST(Text, TextsOfAnyLengthCanBeFormatted) {
    for (const int length : {0, 99, 100, 250}) {
        const std::string text(length, 'x');
        EXPECT_EQ(formatString("%s", text.c_str()), text);
    }
}

TEST(Text, ValuesAreInsertedIntoAFormatByTheirType) {
    EXPECT_EQ(fillFormat("%s: %d/%03d, 50%%", "ore", 7, -5), "ore: 7/-05, 50%");
    EXPECT_EQ(fillFormat("%d %s", "text", 12), "text 12");
    EXPECT_EQ(fillFormat("%n%x%s %s", "%s"), "%n%x%s %s");
    EXPECT_EQ(fillFormat("100%"), "100%");
}

TEST(Text, FillPlaceholdersAlsoFillsPlaceholdersInInsertedTexts) {
    std::string out;
    EXPECT_EQ(fillPlaceholders(out, "a%sb%s", {"x", "y"}), "axby");
    EXPECT_EQ(fillPlaceholders(out, "a%sb%s", {"%s", "y", "z"}), "aybz");
    EXPECT_EQ(fillPlaceholders(out, "a%sb%s", {"x"}), "axb%s");
    EXPECT_EQ(out, "axb%s");
}

TEST(Text, ReplacesAndSplits) {
    std::string text = "a.b.";
    replaceAll(text, ".", "..");
    EXPECT_EQ(text, "a..b..");

    EXPECT_EQ(splitToVector("a,,b,", ','), (Pieces{"a", "", "b"}));
    Pieces pieces{"kept"};
    splitByString("a,,b,", ",", pieces);
    EXPECT_EQ(pieces, (Pieces{"kept", "a", "", "b", ""}));
}

TEST(WebAddress, KeepsItsSecretsOutOfTheLog) {
    const std::pair<const char*, const char*> addresses[] = {
        {"https://a.example/x/y.do?receipt=worth@money", "https://a.example/x/y.do"},
        {"http://name:password@a.example:80/x@2.png", "http://a.example:80/x@2.png"},
        {"appstore.do?receipt=1", "appstore.do"},
        {"", ""}};
    for (const auto& [address, shown] : addresses) EXPECT_EQ(addressForLog(address), shown);
}

TEST(Colors, ReadsNumbersAndNames) {
    EXPECT_EQ(parseColor("{10,20.7,30}"), rgbColor(10, 20, 30));
    EXPECT_EQ(parseColor("ccORANGE"), rgbColor(255, 127, 0));
    for (const char* broken : {"{10,20}", "}1,2,3{", "mauve", ""}) EXPECT_EQ(parseColor(broken), engine::kWhite);
}

TEST(Numbers, AFractionOfATurnStaysBetweenZeroAndOne) {
    EXPECT_EQ(wrapUnit(-0.25f), 0.75f);
    EXPECT_EQ(wrapUnit(2.5f), 0.5f);
    EXPECT_EQ(wrapUnit(1), 0);
    EXPECT_EQ(wrapUnit(-1e-12f), 0);
}

TEST(Numbers, ATilesColumnAndRowArePackedIntoOneNumber) {
    EXPECT_EQ(packTileCoord({3.9f, 2}), 515);
}

TEST(Random, RepeatsWithItsSeedAndStaysInRange) {
    seedRandom(7);
    const double first = randomBetween(2, 3);
    bool reachedEnds[2] = {};
    for (int i = 0; i < 200; ++i) {
        const double drawn = randomInt(-1, 1);
        ASSERT_TRUE(drawn == -1 || drawn == 0);
        reachedEnds[static_cast<int>(drawn) + 1] = true;
    }
    EXPECT_TRUE(reachedEnds[0] && reachedEnds[1]);
    seedRandom(7);
    EXPECT_EQ(randomBetween(2, 3), first);
    EXPECT_EQ(randomInt(5, 5), 5);
}

TEST(Backoff, DoublesTheWaitUpToItsLimitUntilAnAnswerComes) {
    seedRandom(7);
    Backoff waits(2, 12);
    for (int round = 0; round < 20; ++round) {
        for (const float wait : {2, 4, 8, 12, 12}) ASSERT_NEAR(waits.next(), wait, wait / 4);
        waits.reset();
    }
    Backoff other(2, 12);
    EXPECT_NE(waits.next(), other.next()) << "phones that failed together ask together";
}

TEST(Time, SpansWorkAcrossA32BitOverflow) {
    EXPECT_EQ(timeSpan(0xFFFFFFFFLL, 0x100000004LL), 5);
}
