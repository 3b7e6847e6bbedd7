#include "tests/map/MapTest.h"

namespace {

TEST_F(MapTest, LooksGood) {
    enterMap(22010101);
    run(30);
    shot("map");
}

}  // namespace
