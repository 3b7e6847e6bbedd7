#include "UserData/Missions.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Records.h"
#include "tests/map/MapTest.h"
#include "tests/support/Nodes.h"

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
        tap(middleOf(node));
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

TEST_F(MapFightersTest, ChangeAlsoUnaskedAndStandWhereTheOtherStood) {
    const RZFightUnit* second = getControls().getFighters().getCardAt(2);
    const engine::Point place = second->getPosition();
    std::string reserve;
    onServer([&](practice::Player& player) { reserve = player.mainTeam().substitutes[0]; });
    constexpr int kSwap = 11324, kOnMap = 1;
    server().push("player", kSwap,
                  practice::Fields().byte(kOnMap).flag(true).text(reserve).text(second->getData()->guid));
    const auto stands = [&](const auto& child) {
        return static_cast<RZFightUnit&>(*child).getData()->guid == reserve && child->getPosition() == place;
    };
    EXPECT_TRUE(comes([&] { return std::ranges::any_of(getControls().getFighters().getChildren(), stands); }, 5));
}

TEST_F(MapFightersTest, AreLedToOnlyWhileTheMainMissionGoesOn) {
    server().act(practice::World::readyAccount, [](practice::Session& session) {
        constexpr int kLessonInChanges = 60060004;
        practice::begin(session, kLessonInChanges);
    });
    using Focus = RZGameBattleMapCtrlLayer::Focus;
    EXPECT_TRUE(comes([] { return getControls().getFocus() == Focus::Card; }, 5));
    RZ::missions().mainMission->status = 2;
    EXPECT_EQ(getControls().getFocus(), Focus::None);
}

TEST_F(MapFightersTest, ShowTheirWounds) {
    server().push(
        "player", 11062,
        practice::Fields().text(card()->getData()->guid).blocks16(practice::Properties{{"hp", 7}}, practice::property));
    EXPECT_TRUE(comes([] { return card()->getHP() == 7; }, 5));
}

}  // namespace
