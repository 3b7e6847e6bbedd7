#include "UserData/RZRoleUserData.h"
#include "Views/framework/RZBaseScene.h"
#include "tests/map/MapTest.h"

namespace {

/// Plays on as somebody who presses whatever is in the way.
class JourneyTest : public MapTest {
protected:
    /// The popup that lies over all else, or null.
    static RZBaseLayer* popup() {
        RZBaseLayer* found = nullptr;
        const auto search = [&](const auto& again, const engine::Node& node) -> void {
            for (const auto& child : node.getChildren()) {
                auto* layer = dynamic_cast<RZBaseLayer*>(child.get());
                if (layer && !dynamic_cast<RZBaseScene*>(layer) && !dynamic_cast<RZGameBattleMap*>(layer))
                    found = layer;
                again(again, *child);
            }
        };
        if (auto* scene = LoadingLayer::getTopScene()) search(search, *scene);
        return found;
    }
    void goOn() {
        run(20);
        if (LoadingLayer::getIsLoading()) return;
        if (RZBaseLayer* open = popup()) return open->doLeave(1);
        if (map() && map()->isRunning() && map()->isCtrlLayerEnabled()) map()->readyToGoForward();
    }
};

TEST_F(JourneyTest, LeadsToTheNextStage) {
    enterMap(22010101);
    const int coins = RZ::player().coin;
    EXPECT_TRUE(waitUntil(
        [&] {
            goOn();
            return !map();
        },
        std::chrono::seconds(120)));
    settle();
    shoot("map-next");
    EXPECT_GT(RZ::player().coin, coins);
    EXPECT_FALSE(RZ::player().getIsAtWar());
}

}  // namespace
