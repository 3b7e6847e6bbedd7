#include "engine/files/Files.h"
#include "tests/arena/ArenaStage.h"

namespace {

/// Plays in a hurry, since battles take their time.
class ArenaRoad : public ArenaStage {
protected:
    ArenaRoad() { forgetVisits(); }
    ~ArenaRoad() override { server().obey("clock 900"); }
};

TEST_F(ArenaRoad, LeadsThroughAllFightsAgainstOthers) {
    play(engine::Files::shared().read("tests/arena/road.txt").value());
    EXPECT_TRUE(shows("远征"));
}

}  // namespace
