#include "UserData/RZRoleUserData.h"
#include "tests/map/MapTest.h"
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
    /// A point of the art's own screen, which stands in the middle of a wider one.
    void tapAt(float x, float y) {
        const float scale = getResourceScale(), left = (GetParam().width - 640 * scale) / 2;
        play("tap " + std::to_string(left + x * scale) + " " + std::to_string(y * scale));
    }
};

TEST_P(MapPictures, AreThereToLookAt) {
    enterMap(22010103);
    shot("begin");
    while (map()->getRole()->getNextFootPointList().size() < 2) {
        map()->readyToGoForward();
        comes([] { return !map()->getRole()->isMoving(); });
        playOn(60);
    }
    shot("fork");
    tapAt(50, 50);
    shot("menu");
    tapAt(165, 50);
    shot("overview");
    tapAt(165, 50);
    tapAt(80, 220);
    run(60);
    shot("swap");
}

INSTANTIATE_TEST_SUITE_P(Windows, MapPictures, testWindows());

}  // namespace
