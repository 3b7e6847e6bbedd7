#include "UserData/RZBulletinUserData.h"
#include "tests/support/SmallTables.h"

#include <gtest/gtest.h>

TEST(Bulletins, SayTheirTextOrFillATip) {
    SmallTables tables;
    tables.write("TipsInfo", {"Word"}, {{"9", "%s beats %s"}});
    RZ::BulletinResponse response;
    response.content = "100%s";
    const auto said = [&] {
        const auto bulletin = RZBulletinUserData::create();
        bulletin->putDataWithMessage(response);
        return bulletin->description;
    };
    EXPECT_EQ(said(), "100%s");
    response.isTip = true;
    EXPECT_EQ(said(), "100%s") << "a tip without a number";
    response.tipID = 9;
    EXPECT_EQ(said(), "%s beats %s");
    response.replaceChars = {"Ann", "Bo"};
    EXPECT_EQ(said(), "Ann beats Bo");
}
