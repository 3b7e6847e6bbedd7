/*
 * Checks the road of a battle map and the role that walks on it, without any screen. The map info
 * turns a few placed objects into a chain of linked foot points, and the role plans, cancels and
 * finishes walks over these links. Both change flags on the same points, so a test acts through
 * the role or the road and then reads the points through at(). A walk goes through
 * readyToGoForward(), goForward(), endJump() and arrivedAtLoaction(), in this order; cancelMove()
 * or resetCurrentPoint() ends it early.
 */
#include "Scene/Role/RZGameBattleMapRole.h"

#include "engine/base/Log.h"

#include <gtest/gtest.h>

using engine::Point;
using RZ::RZFootPoint;
using RZ::RZFootPointRoadType;

namespace {

/// Two ways lead from a fork to a point where they meet. Each step is three tiles long:
///
///     start . fork . . end
///              .        .
///             turn . . turn
class RoadTest : public testing::Test {
protected:
    RoadTest() {
        // The sink is set for the whole program, so the destructor has to reset it, or later tests
        // would log nothing either.
        engine::setLogSink([](std::string_view) {});
    }
    ~RoadTest() override { engine::setLogSink({}); }

    static constexpr int kDown = RZ::kDirectionSouthWest, kRight = RZ::kDirectionSouthEast,
                         kUp = RZ::kDirectionNorthEast;
    // Only the corners and ends are listed here; the points between them come from following each
    // direction in steps of three tiles. The order of the directions matters: at the fork, way 0
    // goes right and way 1 goes down.
    RZ::RZGameBattleMapInfo road{
        {{.tileCoord = {0, 3}, .type = RZFootPointRoadType::Start, .directions = {kRight}},
         {.tileCoord = {6, 3}, .type = RZFootPointRoadType::Fork, .directions = {kRight, kDown}},
         {.tileCoord = {15, 3}, .type = RZFootPointRoadType::End},
         {.tileCoord = {6, 9}, .directions = {kRight}},
         {.tileCoord = {15, 9}, .directions = {kUp}}},
        {20, 20}};
    // The result is dereferenced unchecked, so x and y must name a tile that holds a foot point,
    // such as (9, 3) but not (8, 3).
    RZFootPoint& at(float x, float y) { return *road.getFootPoint(packTileCoord({x, y})); }
};

TEST_F(RoadTest, ARoadRunsInStraightLinesFromObjectToObject) {
    // Six points lie on the upper row, from x = 0 to x = 15. The way below adds (6, 6), (6, 9),
    // (9, 9), (12, 9), (15, 9) and (15, 6).
    EXPECT_EQ(road.getAllFootPoints().size(), 12u);
    EXPECT_EQ(at(0, 3).links, std::vector{&at(3, 3)});
    EXPECT_EQ(at(6, 3).links, (std::vector{&at(9, 3), &at(6, 6)}));
    EXPECT_TRUE(road.getEndFootPoint()->isRoadMerge());
    EXPECT_TRUE(road.getEndFootPoint()->isStop());
    EXPECT_FALSE(at(9, 3).isStop());
}

TEST_F(RoadTest, ARoadEndsAtTheMapsEdgeAndIgnoresUnknownDirections) {
    // From (0, 0) the road reaches x = 3 and x = 6; the next step, x = 9, is outside the 8 tiles.
    // The directions 9 and -1 add no points, so three remain.
    const RZ::RZGameBattleMapInfo lost({{.tileCoord = {0, 0}, .directions = {kRight, 9, -1}}}, {8, 8});
    EXPECT_EQ(lost.getAllFootPoints().size(), 3u);
}

TEST_F(RoadTest, ChoosingAWayAtAForkClosesTheOtherOne) {
    RZ::RZGameBattleMapRole role(road, at(6, 3));
    role.swtichDirections();
    // A way of -1 takes the selected one, which is now way 1, the way down.
    const auto walk = role.readyToGoForward(-1, 3);
    ASSERT_TRUE(walk);
    EXPECT_EQ(walk->steps, (std::vector{at(6, 6).getIndex(), at(6, 9).getIndex(), at(9, 9).getIndex()}));
    EXPECT_FALSE(at(9, 3).isEnable);
    EXPECT_FALSE(at(12, 3).isEnable);
    // The two ways meet here, so this point must stay open although the closed way leads to it as
    // well.
    EXPECT_TRUE(at(15, 3).isEnable);
    EXPECT_TRUE(at(6, 3).isEnable);
}

/// After a refused walk or a lost fight, the player stands at the fork again, and can choose each way.
TEST_F(RoadTest, BackAtAForkThePlayerCanChooseEachWay) {
    RZ::RZGameBattleMapRole role(road, at(6, 3));
    // A point counts as open only if none of the three marks excludes it, so the count also
    // reveals a mark that was left behind by an undone walk.
    const auto isOpen = [](const auto& point) { return point->isEnable && !point->isLeftBehind && !point->isVisit; };
    const auto countOpen = [&] { return std::ranges::count_if(road.getAllFootPoints(), isOpen); };
    const auto before = countOpen();
    EXPECT_FALSE(role.readyToGoForward(0, 0));
    EXPECT_EQ(countOpen(), before) << "a step that isn't possible yet has opened or closed places";
    for (const int way : {0, 1}) {
        ASSERT_TRUE(role.readyToGoForward(way, 1));
        EXPECT_LT(countOpen(), before);
        role.cancelMove();
        EXPECT_EQ(countOpen(), before) << way;
        // This time the jump is finished before the player is put back, so the marks of a
        // completed step must be undone too, not only those of a plan.
        role.readyToGoForward(way, 1);
        role.goForward();
        role.endJump();
        role.resetCurrentPoint(at(6, 3));
        EXPECT_EQ(countOpen(), before) << way;
    }
}

TEST_F(RoadTest, TheRoadBehindAReturningPlayerIsClosed) {
    road.resumeAt(at(12, 3));
    EXPECT_FALSE(at(0, 3).isEnable);
    EXPECT_FALSE(at(6, 3).isEnable);
    EXPECT_FALSE(at(15, 9).isEnable);
    // The point directly behind him stays enabled, unlike those farther back and those on the
    // other way.
    EXPECT_TRUE(at(9, 3).isEnable);
    EXPECT_TRUE(at(12, 3).isEmpty);
    EXPECT_TRUE(at(15, 3).isEnable);

    // Resuming at the start has to reopen what the call before has closed.
    road.resumeAt(at(0, 3));
    EXPECT_TRUE(at(6, 3).isEnable) << "the road ahead is closed, though he is back at its beginning";
    EXPECT_TRUE(at(15, 9).isEnable);
}

TEST_F(RoadTest, TheRoadToAPointCanBeClosedWithThePointItself) {
    road.disableFootPointToStartPoint(at(9, 3));
    for (const float x : {0, 3, 6, 9}) EXPECT_FALSE(at(x, 3).isEnable) << x;
    EXPECT_TRUE(at(12, 3).isEnable);
    EXPECT_TRUE(at(6, 6).isEnable);
    // With the fork closed, (15, 9) can't be reached any more, while (15, 3) still has the open
    // point (12, 3) before it.
    road.disableForkPoints();
    EXPECT_FALSE(at(15, 9).isEnable);
    EXPECT_TRUE(at(15, 3).isEnable);
}

TEST_F(RoadTest, ARingRoadCausesNoEndlessLoop) {
    // Each point here has a successor and there is no end, so following the links without
    // remembering the visited points would hang the test.
    RZ::RZGameBattleMapInfo ring(
        {{.tileCoord = {0, 0}, .type = RZFootPointRoadType::Start, .directions = {kRight, kDown}},
         {.tileCoord = {6, 0}, .directions = {kDown}},
         {.tileCoord = {6, 6}, .directions = {RZ::kDirectionNorthWest}},
         {.tileCoord = {0, 6}, .directions = {kUp}}},
        {9, 9});
    ring.resumeAt(*ring.getFootPoint(packTileCoord({6, 6})));
    RZ::RZGameBattleMapRole role(ring, *ring.getStartFootPoint());
    EXPECT_TRUE(role.readyToGoForward(0, 3));
}

/// The player has no choice then, so the roads must not flash up between two walks.
TEST_F(RoadTest, TheRoadsStayHiddenWhileTheServerContinuesTheWalk) {
    RZ::RZGameBattleMapRole role(road, at(0, 3));
    const auto walk = [&](bool isContinued) {
        ASSERT_TRUE(role.readyToGoForward(0, 1));
        role.goForward();
        role.endJump();
        role.arrivedAtLoaction(isContinued);
        ASSERT_TRUE(role.readyToGoForward(0, 1));
        EXPECT_EQ(role.getNextFootPointList().empty(), isContinued);
        role.cancelMove();
        EXPECT_FALSE(role.getNextFootPointList().empty());
    };
    walk(true);
    walk(false);
}

/// The server may move the player to another place at any time. This ends his walk.
TEST_F(RoadTest, AWalkCanBeRefusedAndInterrupted) {
    using State = RZ::RZGameBattleMapRole::State;
    RZ::RZGameBattleMapRole role(road, at(0, 3));
    EXPECT_FALSE(role.readyToGoForward(2, 1));
    EXPECT_FALSE(role.readyToGoForward(0, 0));
    EXPECT_TRUE(role.readyToGoForward(0, 3));
    EXPECT_EQ(role.getRoute().back(), &at(6, 3));
    // A second walk is refused while the first is still pending; it has to be cancelled or
    // finished before.
    EXPECT_FALSE(role.readyToGoForward(0, 3));
    role.cancelMove();
    EXPECT_EQ(role.getState(), State::Idle);

    EXPECT_TRUE(role.readyToGoForward(0, 3));
    role.goForward();
    EXPECT_TRUE(role.resetCurrentPoint(at(15, 9)));
    // These calls belong to the interrupted walk and come too late. They must not move him away
    // from (15, 9).
    role.endJump();
    role.arrivedAtLoaction(false);
    EXPECT_EQ(&role.getCurrentFootPoint(), &at(15, 9));
    EXPECT_EQ(role.getNextFootPointList().size(), 1u);
}

}  // namespace
