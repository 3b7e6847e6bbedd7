#include "tests/map/MapTest.h"

namespace {

TEST_F(MapTest, NothingIsInTheWayOnceAFighterWasChosen) {
    enterMap(22010101);
    RZGameBattleMapCtrlLayer& controls = getControls();
    const auto tapOn = [this](engine::Node& node) {
        const engine::Size size = node.getContentSize();
        const engine::Point place = node.convertToWorldSpace({size.width / 2, size.height / 2});
        engine::Director::shared().touchDispatcher().touchBegan(0, place);
        run(1);
        engine::Director::shared().touchDispatcher().touchEnded(0, place);
        settle();
    };
    playOn(60);
    tapOn(*controls.getFighters().getCardAt(1));
    ASSERT_TRUE(shows("上场"));
    EXPECT_TRUE(controls.getIsShowLayer());

    engine::Node* choice = nullptr;
    const auto search = [&](const auto& again, const engine::Node& node) -> void {
        for (const auto& child : node.getChildren()) {
            constexpr int kChoose = 70011005;
            auto* button = dynamic_cast<RZControlButton*>(child.get());
            if (button && button->getFunctionId() == kChoose && button->isEnabled()) choice = button;
            again(again, *child);
        }
    };
    search(search, *popup());
    ASSERT_TRUE(choice);
    tapOn(*choice);
    EXPECT_FALSE(shows("上场"));
    EXPECT_FALSE(controls.getIsShowLayer());
}

}  // namespace
