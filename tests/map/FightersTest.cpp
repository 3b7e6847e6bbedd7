#include "sample/server/answers/Records.h"
#include "tests/map/MapTest.h"

namespace {

/// The cards at the foot of the map.
class MapFightersTest : public MapTest {
protected:
    MapFightersTest() {
        enterMap(22010101);
        playOn(60);
    }
    static const RZFightUnit* card() { return getControls().getFighters().getCardAt(1); }

    void tapOn(const engine::Node& node) {
        const engine::Size size = node.getContentSize();
        const engine::Point place = node.convertToWorldSpace({size.width / 2, size.height / 2});
        engine::Director::shared().touchDispatcher().touchBegan(0, place);
        run(1);
        engine::Director::shared().touchDispatcher().touchEnded(0, place);
        settle();
    }
    /// Lets the fighter in the first place and his reserve change places.
    void changeFighters() {
        tapOn(*card());
        ASSERT_TRUE(shows("上场"));
        EXPECT_TRUE(getControls().getIsShowLayer());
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
    }
};

TEST_F(MapFightersTest, ComeAndGoAsThePlayerChooses) {
    const std::string first = card()->getData()->guid;
    changeFighters();
    // Nothing is in the way now.
    EXPECT_FALSE(shows("上场"));
    EXPECT_FALSE(getControls().getIsShowLayer());
    ASSERT_TRUE(comes([&] { return card()->getData()->guid != first; }));
    changeFighters();
    EXPECT_TRUE(comes([&] { return card()->getData()->guid == first; })) << "he can't come back";
}

TEST_F(MapFightersTest, ShowTheirWounds) {
    server().push(
        "player", 11062,
        practice::Fields().text(card()->getData()->guid).blocks16(practice::Properties{{"hp", 7}}, practice::property));
    EXPECT_TRUE(comes([] { return card()->getHP() == 7; }, 5));
}

}  // namespace
