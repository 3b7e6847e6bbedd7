#include "UserData/RZRoleUserData.h"
#include "tests/map/MapTest.h"

#include <map>

namespace {

TEST_F(MapTest, LooksGood) {
    for (const auto& [stage, name] : std::map<int, std::string>{
             {22010101, "meadow"}, {22010103, "snow"}, {22010302, "ruins"}, {22010201, "autumn"}}) {
        enterMap(stage);
        run(30);
        shoot("map-" + name);
        play("tap 165 50");
        run(10);
        shoot("map-" + name + "-overview");
        play("tap 320 500");
        RZ::player().setIsAtWar(false);
    }
    play("tap 50 50");
    run(10);
    shoot("map-menu");
    map()->insertWaitingData(LoadingGutData::create(RZGutUserData::create(61010010, 0)));
    settle();
    run(60);
    for (int i = 0; i < 4; ++i) {
        shoot("map-story" + std::to_string(i));
        play("tap 320 500");
        run(60);
    }
}

}  // namespace
