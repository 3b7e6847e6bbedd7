#include "engine/files/PropertyList.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

using engine::Value;

TEST(PropertyList, ScalarsReadAsTextAndNumber) {
    const Value list = engine::parsePropertyList(
        "<plist><dict><key>yes</key><true/><key>no</key><false/><key>n</key><integer>-7</integer>"
        "<key>r</key><real>3.99</real><key>t</key><string> 42 "
        "</string><key>list</key><array><string>a</string></array></dict></plist>",
        "test");
    EXPECT_EQ(list["yes"].asText(), "1");
    EXPECT_EQ(list["no"].asText(), "0");
    EXPECT_EQ(list["n"].asInt(), -7);
    EXPECT_EQ(list["r"].asText(), "3.99");
    EXPECT_EQ(list["t"].asText(), " 42 ");
    EXPECT_EQ(list["t"].asInt(), 42);
    EXPECT_EQ(list["list"].asText(), "");
    EXPECT_EQ(list["list"].asArray()->front().asText(), "a");
    EXPECT_TRUE(list["missing"]["deeper"].isNull());
}

TEST(PropertyList, BrokenFileIsNamedInTheLog) {
    const LogLines log;
    EXPECT_TRUE(engine::parsePropertyList("<plist><dict>", "data/Broken.plist").isNull());
    EXPECT_TRUE(log.mention("data/Broken.plist"));
}
