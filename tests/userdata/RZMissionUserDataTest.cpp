/*
 * Checks missions built from a table row and a server message: the stories still to be told, the
 * buttons they point to, their goals, rewards and progress. mission() creates one from an id, a
 * status and the list of stories already told. Calling putDataWithUnit() again updates the same
 * mission.
 */
#include "UserData/RZMissionUserData.h"

#include "Protocol/MissionUnit.h"
#include "tests/support/Tables.h"

#include <gtest/gtest.h>

namespace {

class Missions : public testing::Test {
protected:
    void SetUp() override {
        // Row 2 ends early, so it has no arrows and no conditions. Its QuestType 5 makes it a
        // daily mission, whose rewards come from the formula and not from the 60 and 500 in its
        // row.
        tables_.write("MissionInfo",
                      "FID QuestType AcceptScript AwardScript FailScrpit AwardExp AwardCoin UIArrow FinishConditions\n"
                      "1 1 1001 1002 1003 60 500 70011007,70012002 42,3\n"
                      "2 5 0 0 0 60 500\n"
                      "3 1 1001 1001 0 60 500\n");
        tables_.write("FormulaParameter",
                      "FID BelongTo Parameter Factor\n1 3 a 10\n2 3 b 0\n3 3 c 0\n4 3 d 0\n5 7 a 0\n");
    }

    static engine::Ref<RZMissionUserData> mission(int id, int status = 1, const std::string& told = {}) {
        RZ::MissionUnit unit;
        unit.guid = "m";
        unit.cfgID = id;
        unit.status = static_cast<std::uint8_t>(status);
        unit.gutends = told;
        const auto result = RZMissionUserData::create();
        result->putDataWithUnit(unit);
        return result;
    }

    Tables tables_;
};

}  // namespace

TEST_F(Missions, EachStoryIsShownOnlyOnce) {
    const auto scripts = [](const auto& one) {
        return std::vector{one->acceptScript, one->awardScript, one->failScrpit};
    };
    EXPECT_EQ(scripts(mission(1)), (std::vector{1001, 1002, 1003}));
    // Told stories become 0. An empty entry after the last comma and an unknown id such as 7 do no
    // harm.
    EXPECT_EQ(scripts(mission(1, 1, "1001,")), (std::vector{0, 1002, 1003}));
    EXPECT_EQ(scripts(mission(1, 1, "1003,7,1002")), (std::vector{1001, 0, 0}));
    // Story 1001 both accepts and awards this mission. Told once, it is left out at the first
    // place and still shown at the award.
    EXPECT_EQ(scripts(mission(3, 1, "1001")), (std::vector{0, 1001, 0}))
        << "the wrong one of two equal stories was left out";
}

TEST_F(Missions, PointToButtonsUntilTheyAreFinished) {
    EXPECT_TRUE(mission(1, 1)->checkUIArrow(70012002));
    EXPECT_FALSE(mission(1, 1)->checkUIArrow(70012003));
    // With status 2 the arrows are gone, although the row still lists the button. Mission 2 has no
    // arrows, and 0 must not match its empty field.
    EXPECT_FALSE(mission(1, 2)->checkUIArrow(70012002));
    EXPECT_FALSE(mission(2)->checkUIArrow(0));
}

TEST_F(Missions, ReadTheirGoalFromTheTable) {
    const auto counted = mission(1), free = mission(2), unknown = mission(4);
    EXPECT_EQ(counted->getFinishCondType(), 42);
    // The conditions are "42,3": index 0 is the type and index 1 its first number. An index
    // outside the list gives -1, as does a mission without conditions or without a row.
    EXPECT_EQ(counted->getFinishCondParam(1), 3);
    for (const int index : {-1, 2}) EXPECT_EQ(counted->getFinishCondParam(index), -1);
    EXPECT_EQ(free->getFinishCondType(), -1);
    EXPECT_EQ(unknown->getFinishCondType(), -1);
}

TEST_F(Missions, DailyRewardsGrowWithTheLevel) {
    const auto daily = mission(2), ordinary = mission(1);
    EXPECT_EQ(daily->awardCoin, 3) << "a missing factor didn't count as 1";
    // At level 10 the daily mission gives 10 and 1110, while the ordinary one keeps the 60 of its
    // row.
    for (const auto& one : {daily, ordinary}) one->calcMissionAward(10);
    EXPECT_EQ(daily->awardExp, 10);
    EXPECT_EQ(daily->awardCoin, 1110);
    EXPECT_EQ(ordinary->awardExp, 60);
}

TEST_F(Missions, AreNewForAnHourAndUpdateTheirProgress) {
    RZ::MissionUnit unit;
    unit.cfgID = 1;
    // The time counts in seconds, and 3600 is the first value that is no longer new.
    unit.accpettime = 3599;
    unit.termUnits.resize(2);
    const auto one = mission(2);
    one->putDataWithUnit(unit);
    EXPECT_TRUE(one->isNew);
    unit.accpettime = 3600;
    unit.termUnits[1].currentValue = 4;
    one->putDataWithUnit(unit);
    EXPECT_FALSE(one->isNew);
    // Two terms came with each message, so a size of 2 shows that they are replaced and not
    // appended.
    ASSERT_EQ(one->missionTerms.size(), 2u);
    EXPECT_EQ(one->missionTerms[1].currentValue, 4);
}
