#include "Data/RZDataCache.h"
#include "UserData/RZRoleUserData.h"
#include "Views/map/Openers.h"
#include "tests/choices/ChoicesTest.h"

namespace {

bool isThere(const std::string& text) {
    return host::findLabel([&](const std::string& label) { return label.find(text) != label.npos; }).has_value();
}

LoadingData* firstMap() {
    constexpr int kStage = 22010101;
    return RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(kStage));
}

const ServerChoice kChoices[] = {
    {.name = "AWayHomeThatOpensLater",
     .page =
         [] {
             RZ::player().mainSceneType = 2;
             return LoadingAreaData::create();
         },
     .choose =
         [](practice::Server& server) {
             constexpr int kCounter = 11064, kMainScene = 21;
             server.push("player", kCounter, practice::Fields().int16(kMainScene).int32(0));
         },
     .script = "wait 0.5\ntap \"btn_home.png\"\nuntil \"远征\""},
    {.name = "AnUrgentBulletinOverAStory",
     .page = firstMap,
     .choose =
         [](practice::Server& server) {
             constexpr int kStory = 11106, kLeaving = 61010101;
             server.push("player", kStory, practice::Fields().int32(kLeaving));
         },
     .script = "until \"太阳停在地平线上\"\nwait 1\nserver push player bulletin 2 城门关了\nuntil \"城门关了\"\n"
               "wait 0.5\ntap \"确定\"\nwait 1",
     .isRight = [] { return !isThere("城门关了") && !isThere("人们管这个叫长暮"); }},
    {.name = "AStageThatLeadsNowhere",
     .page = firstMap,
     .choose =
         [](practice::Server& server) {
             constexpr int kNext = 11328;
             server.choose("ArrivedAtTheLocation", practice::without({kNext}));
             server.with("player", [](practice::Player& player) { player.journey->waiting.clear(); });
         },
     .script = "until \"远征\" 50% 6% \"btn_bg.png\""},
};

INSTANTIATE_TEST_SUITE_P(Map, Choices, testing::ValuesIn(kChoices), nameOfChoice);

}  // namespace
