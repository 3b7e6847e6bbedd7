/*
 * Checks how a map board converts between tiles and positions, and how its camera moves. The
 * camera test puts an empty node on the board and reads its world x to see where the camera is. It
 * records that x with the map centred on the target, then repeats one move at four frame rates and
 * compares the halfway point and the end.
 */
#include "Views/map/MapBoard.h"
#include "tests/support/GameStage.h"

#include <gtest/gtest.h>

TEST(Board, FindsTheTileAtAPosition) {
    const GameStage stage;
    const MapBoard* board = MapBoard::create("birch1.tmx");
    ASSERT_TRUE(board);
    const float last = board->getMapSize().width - 1;
    for (const engine::Point tile : {engine::Point{0, 0}, {5, 2}, {2, 5}, {last, 0}, {last, last}}) {
        EXPECT_EQ(board->tileCoordForPosition(board->positionForTileCoord(tile)), tile) << tile.x << " " << tile.y;
    }
    // A position far outside the map still gives a tile on it, here the corner in column 0 and the
    // last row.
    EXPECT_EQ(board->tileCoordForPosition({-9999, 0}), engine::Point(0, last));
}

TEST(Camera, SpeedDoesntDependOnTheFrameRate) {
    GameStage stage;
    stage.run(1);
    auto& director = engine::Director::shared();
    MapBoard* board = MapBoard::create("birch1.tmx");
    ASSERT_TRUE(board);
    director.getRunningScene()->addChild(board);
    engine::Node* place = engine::Node::create();
    board->addChildToMap(place, MapBoard::kWalker);
    const auto [columns, rows] = board->getMapSize();
    const engine::Point from{columns / 2, rows / 2}, to = from + engine::Point{4, 0};

    board->setMapCenter(to);
    const float end = place->convertToWorldSpace({}).x;
    for (const int framesPerSecond : {15, 30, 60, 120}) {
        SCOPED_TRACE(framesPerSecond);
        const auto run = [&](float seconds) {
            const float frame = 1 / static_cast<float>(framesPerSecond);
            // Starting half a frame late keeps rounding errors from adding or dropping a frame: at
            // 15 frames per second, 0.2 seconds take three frames, and run(0) draws none.
            for (float time = frame / 2; time < seconds; time += frame) director.mainLoop(frame);
            return place->convertToWorldSpace({}).x;
        };
        board->setMapCenter(from);
        const float start = run(0);
        ASSERT_GT(std::abs(end - start), 50);
        board->updateMapCenterFromUnitTileCoord(to, 24);
        EXPECT_NEAR(run(0.2f), (start + end) / 2, 1);
        EXPECT_NEAR(run(0.4f), end, 1);
    }
}
