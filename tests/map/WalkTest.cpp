#include "UserData/RZRoleUserData.h"
#include "tests/map/MapTest.h"

namespace {

TEST_F(MapTest, LeadsToTheNextStage) {
    enterMap(22010101);
    const int coins = RZ::player().coin;
    EXPECT_TRUE(walkToTheEnd());
    settle();
    EXPECT_TRUE(shows("断树营地"));
    EXPECT_GT(RZ::player().coin, coins);
    EXPECT_FALSE(RZ::player().getIsAtWar());
}

TEST_F(MapTest, KeepsThePlaceOfOneWhoGoesHome) {
    enterMap(22010102);
    map()->readyToGoForward();
    comes([] { return !map()->getRole()->isMoving(); });
    playOn(60);
    const int place = map()->getRole()->getCurrentFootPoint().getIndex();
    EXPECT_NE(place, map()->getInfo().getStartFootPoint()->getIndex());
    map()->leaveZone(RZGameBattleMap::kGoHome, LoadingMainData::create());
    settle();
    enterMap(22010102);
    EXPECT_EQ(map()->getRole()->getCurrentFootPoint().getIndex(), place);
}

TEST_F(MapTest, OffersADrinkWhenTheStaminaIsGone) {
    enterMap(22010101);
    RZ::player().act = 0;
    map()->readyToGoForward();
    EXPECT_TRUE(comes("行动力用完了"));
    tap("使用");
    EXPECT_TRUE(comes([] { return RZ::player().act > 0; }));
}

TEST_F(MapTest, SaysWhyAStageIsClosed) {
    open(RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(22010603)));
    EXPECT_TRUE(comes("注意"));
    shoot("map-refused");
    EXPECT_FALSE(map());
}

}  // namespace
