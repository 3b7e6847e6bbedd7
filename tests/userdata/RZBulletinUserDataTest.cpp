/*
 * Checks how a bulletin picks its text, its own or that of a tip, and fills in the values.
 */
#include "UserData/RZBulletinUserData.h"

#include "Protocol/BulletinResponse.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

TEST(Bulletins, ShowTheirOwnTextOrATipWithValues) {
    Tables tables;
    tables.write("TipsInfo", "FID Word\n9 %s>%s\n");
    RZ::BulletinResponse response;
    response.content = "100%s";
    const auto said = [&] {
        const auto bulletin = RZBulletinUserData::create();
        bulletin->putDataWithMessage(response);
        return bulletin->description;
    };
    EXPECT_EQ(said(), "100%s");
    response.isTip = true;
    EXPECT_EQ(said(), "100%s") << "a text that names no tip was changed";
    response.tipID = 9;
    EXPECT_EQ(said(), "%s>%s");
    // Values replace the marks from left to right. A text with one mark takes "Ann" and ignores
    // "Bo"; without values the marks stay.
    response.replaceChars = {"Ann", "Bo"};
    EXPECT_EQ(said(), "Ann>Bo");
    response.isTip = false;
    EXPECT_EQ(said(), "100Ann");
}
