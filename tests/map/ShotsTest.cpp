/*
 * Takes pictures of the map screen in its different states, once for each window size from
 * testWindows(). A single walk passes through all states, so their order matters: each picture
 * starts from the screen that the one before has left.
 */
#include "UserData/Functions.h"
#include "UserData/RZRoleUserData.h"
#include "tests/map/MapTest.h"
#include "tests/support/Nodes.h"
#include "tests/support/Windows.h"

#include <string>

namespace {

class MapPictures : public MapTest, public testing::WithParamInterface<engine::Size> {
protected:
    MapPictures() : MapTest(GetParam()) {}
    void shot(const std::string& name) {
        run(30);
        shoot("map-" + name);
    }
};

TEST_P(MapPictures, EachMapScreenOpensForItsScreenshot) {
    enterMap(22010103);
    shot("begin");
    // This picture comes before the fork, because fighters can't be swapped at a fork.
    tap(middleOf(*getControls().getFighters().getCardAt(1)));
    run(30);
    shot("swap");
    tap("btn_close.png");
    run(60);
    // One step at a time, since the loop must stop exactly where two ways are offered.
    while (map()->getRole()->getNextFootPointList().size() < 2) {
        map()->readyToGoForward();
        comes([] { return !map()->getRole()->isMoving(); });
        playOn(60);
    }
    shot("fork");
    tap("menu_menu.png");
    shot("menu");
    tap("menu_menu.png");
    // The menu is pictured with a single function unlocked; afterwards the player's own set
    // returns.
    const RZ::Functions open = std::exchange(RZ::functions(), {});
    RZ::functions().addFunctionStatus(70011010);
    run(40);
    tap("menu_menu.png");
    shot("menu-closed");
    RZ::functions() = open;
    run(2);
    tap("menu_map.png");
    shot("overview");
}

INSTANTIATE_TEST_SUITE_P(Windows, MapPictures, testWindows());

}  // namespace
