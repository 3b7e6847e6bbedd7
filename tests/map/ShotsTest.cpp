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
        for (int walks = 0; walks < 3 && map(); ++walks) {
            map()->readyToGoForward();
            EXPECT_TRUE(playsUntil([] { return !map() || !map()->getRole()->isMoving(); }));
            run(60);
            shoot("map-" + name + std::to_string(walks));
        }
        RZ::player().setIsAtWar(false);
    }
}

}  // namespace
