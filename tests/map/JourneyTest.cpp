/*
 * Walks through a whole stage and checks that the player gains coins and is no longer at war.
 */
#include "UserData/RZRoleUserData.h"
#include "Views/framework/RZBaseScene.h"
#include "tests/map/MapTest.h"

namespace {

TEST_F(MapTest, LeadsToTheNextStage) {
    enterMap(22010101);
    const int coins = RZ::player().coin;
    EXPECT_TRUE(walkToTheEnd());
    settle();
    shoot("map-next");
    EXPECT_GT(RZ::player().coin, coins);
    EXPECT_FALSE(RZ::player().getIsAtWar());
}

}  // namespace
