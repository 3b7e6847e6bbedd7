/*
 * Checks how property lists are parsed and which of two files with the same name is read. Parsing
 * gives a tree of values that can be asked for text, numbers, lists or dictionaries, and a broken
 * list gives a null value. The last test goes through the file system, where an updated copy takes
 * precedence over the game's own file as long as it is usable.
 */
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "tests/support/LogLines.h"
#include "tests/support/TemporaryFiles.h"

#include <gtest/gtest.h>

using engine::Value;

TEST(PropertyList, ScalarsReadAsTextAndNumber) {
    const Value list = engine::parsePropertyList(
        "<plist><dict><key>yes</key><true/><key>no</key><false/><key>n</key><integer>-7</integer>"
        "<key>r</key><real>3.990</real><key>t</key><string> 42 "
        "</string><key>list</key><array><string>a</string></array></dict></plist>",
        "test");
    EXPECT_EQ(list["yes"].asText(), "1");
    EXPECT_EQ(list["no"].asText(), "0");
    EXPECT_EQ(list["n"].asInt(), -7);
    // Numbers keep the spelling of the file, so the trailing zero survives. Strings keep their
    // spaces too, and these don't disturb the conversion to a number.
    EXPECT_EQ(list["r"].asText(), "3.990");
    EXPECT_EQ(list["t"].asText(), " 42 ");
    EXPECT_EQ(list["t"].asInt(), 42);
    EXPECT_EQ(list["list"].asText(), "");
    EXPECT_EQ(list["list"].asArray()->front().asText(), "a");
    // A missing key gives a null value that can be indexed again, so callers needn't check each
    // level.
    EXPECT_TRUE(list["missing"]["deeper"].isNull());
}

TEST(PropertyList, TheLastValueOfARepeatedKeyCounts) {
    const Value list = engine::parsePropertyList(
        "<plist><dict><key>b</key><string>1</string><key>a</key><string>2</string><!-- corrected --><key>b</key> "
        "<string>3</string></dict></plist>",
        "test");
    // Three entries make only two keys: b is first 1 and then replaced by 3. The comment and the
    // space between key and value have no effect.
    EXPECT_EQ(list.asDictionary()->size(), 2);
    EXPECT_EQ(list["a"].asInt(), 2);
    EXPECT_EQ(list["b"].asInt(), 3);
}

TEST(PropertyList, BrokenFileIsNamedInTheLog) {
    const LogLines log;
    EXPECT_TRUE(engine::parsePropertyList("<plist><dict>", "data/Broken.plist").isNull());
    EXPECT_TRUE(log.mention("data/Broken.plist"));
}

TEST(PropertyList, TooDeepNestingIsRefused) {
    const LogLines log;
    std::string list = "<plist>";
    // The list is well-formed, so only its depth can be the reason for refusing it. Reading it by
    // plain recursion could exhaust the stack.
    for (int level = 0; level < 200'000; ++level) list += "<array>";
    for (int level = 0; level < 200'000; ++level) list += "</array>";
    EXPECT_TRUE(engine::parsePropertyList(list + "</plist>", "deep").isNull());
}

TEST(PropertyList, ADamagedUpdateFallsBackToTheGamesFile) {
    const LogLines log;
    const TemporaryFiles files;
    engine::Files::shared().setWritablePath(files.path("updated"));
    // Replaces the updated copy and reads the list by its plain name, with a condition that
    // decides whether a copy is usable.
    const auto read = [&files](const std::string& updated) {
        files.write("updated/list.plist", updated);
        return engine::readPropertyList("list.plist", [](const Value& list) { return !list["a"].isNull(); });
    };
    const auto listOf = [](const std::string& key) {
        return "<plist><dict><key>" + key + "</key><string>" + key + "</string></dict></plist>";
    };
    // The condition above accepts only lists with the key "a". But this list is used all the same, because there is no
    // other file with this name.
    EXPECT_EQ(read(listOf("b"))["b"].asText(), "b");
    files.write("list.plist", listOf("a"));
    // Three kinds of damage: a text that breaks off inside the tag "<string>", a valid list
    // without the required key, and an empty file. Each must lead to the game's own file.
    for (const auto& updated : {listOf("a").substr(0, 30), listOf("b"), std::string()}) {
        EXPECT_EQ(read(updated)["a"].asText(), "a") << updated;
    }
    // The path belongs to a shared object and would otherwise still point to the deleted directory
    // in later tests.
    engine::Files::shared().setWritablePath("");
}
