/*
 * Tests how the fighters' cards on a running stage follow the player's taps, the server's messages
 * and the lessons. The fixture prepares the player on the server, then enters a stage, so each
 * test starts on the road with a reserve behind the second fighter. Tests change something on the
 * server or in the client's data and wait with comes() until the card, the focus of the controls
 * or the text on the screen agrees. Since the client learns of server changes through messages, a
 * result is awaited rather than read at once.
 */
#include "Data/Ids.h"
#include "Protocol/ChangeFightCardPositionRequest.h"
#include "Socket/SentRequests.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Records.h"
#include "tests/map/MapTest.h"
#include "tests/support/Nodes.h"

namespace {

/// Tests the fighters' cards at the bottom of the map.
class MapFightersTest : public MapTest {
protected:
    // The team has to be changed before the map is entered, so that the stage starts with the
    // reserve already in place.
    MapFightersTest() {
        // The lesson about swapping fighters needs a reserve behind the second fighter.
        onServer([](practice::Player& player) {
            constexpr int kReserve = 12011001;
            // The team holds guids, so the card's id is first turned into the guid of the player's
            // own copy. The player has to own this card, as the search result is used directly.
            player.mainTeam().substitutes[1] = std::ranges::find(player.cards, kReserve, &practice::Card::id)->guid;
        });
        enterMap(22010101);
        playOn(60);
    }
    // Looks the card up anew at each call, because a swap can change who stands in the first
    // place. Places count from 1 here, while the server's substitutes count from 0.
    static const RZFightUnit* card() { return getControls().getFighters().getCardAt(1); }

    void tapOn(const engine::Node& node) {
        tap(middleOf(node));
        settle();
    }
    /// Swaps the first fighter and his reserve.
    void changeFighters() {
        tapOn(*card());
        // A failed ASSERT in a helper returns from the helper, not from the test that called it.
        ASSERT_TRUE(shows("上场"));
        EXPECT_TRUE(getControls().getIsShowLayer());
        engine::Node* choice = nullptr;
        // A lambda can't name itself, so it gets itself as its first argument to walk down the
        // tree. Disabled buttons are passed over, and if several buttons match, the last one
        // visited is kept.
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

TEST_F(MapFightersTest, AFighterAndHisReserveChangePlaces) {
    const std::string first = card()->getData()->guid;
    changeFighters();
    // The popup has closed, and nothing covers the map.
    EXPECT_FALSE(shows("上场"));
    EXPECT_FALSE(getControls().getIsShowLayer());
    // The second swap may start only after the first has reached the card, or it would begin with
    // the old fighter still in place.
    ASSERT_TRUE(comes([&] { return card()->getData()->guid != first; }));
    changeFighters();
    EXPECT_TRUE(comes([&] { return card()->getData()->guid == first; })) << "the replaced fighter can't come back";
}

TEST_F(MapFightersTest, TheServerCanPutAReserveInAFightersPlace) {
    // The card's position is noted before the push, because the newcomer has to stand exactly
    // where this card stood.
    const RZFightUnit* second = getControls().getFighters().getCardAt(2);
    const engine::Point place = second->getPosition();
    std::string reserve;
    onServer([&](practice::Player& player) { reserve = player.mainTeam().substitutes[0]; });
    constexpr int kOnMap = 1;
    server().push("player", message::ChangeFightCardPosition,
                  practice::Fields().byte(kOnMap).flag(true).text(reserve).text(second->getData()->guid));
    const auto stands = [&](const auto& child) {
        // The cast isn't checked, so the children of the fighters' node all have to be
        // RZFightUnit.
        return static_cast<RZFightUnit&>(*child).getData()->guid == reserve && child->getPosition() == place;
    };
    EXPECT_TRUE(comes([&] { return std::ranges::any_of(getControls().getFighters().getChildren(), stands); }, 5));
}

TEST_F(MapFightersTest, OnlyFightersInTheFormationAddToItsPower) {
    MapFighters& fighters = getControls().getFighters();
    const int power = fighters.getQueueCombatPower();
    // The reference keeps the data alive after the fighter has left his place, since his power is
    // still needed for the comparison.
    const engine::Ref<RZFightUnitData> second = fighters.getCardAt(2)->getData();
    ASSERT_GT(second->combatPower, 0);
    // An empty guid puts nobody in the fighter's place. If the formation had a power of 300 and he
    // gave 100 of it, 200 must remain.
    fighters.replaceFightUnit("", second->guid);
    EXPECT_EQ(fighters.getQueueCombatPower(), power - second->combatPower);
}

TEST_F(MapFightersTest, ALessonPausesOnceTheMainMissionHasEnded) {
    server().act(practice::World::readyAccount, [](practice::Session& session) {
        constexpr int kLessonInChanges = 60060004;
        practice::begin(session, kLessonInChanges);
    });
    using Focus = RZGameBattleMapCtrlLayer::Focus;
    EXPECT_TRUE(comes([] { return getControls().getFocus() == Focus::Card; }, 5));
    // Holding the mission here lets the test go on using it after the endings below have removed
    // it from the player's missions.
    const engine::Ref<RZMissionUserData> mission = RZ::missions().mainMission;
    // Status 2 marks the mission as finished. The lesson itself is untouched, so the change of
    // focus comes from the main mission alone.
    mission->status = 2;
    EXPECT_EQ(getControls().getFocus(), Focus::None);

    // The mission panel shows the finished mission, and disappears if no other mission follows.
    const auto asks = [&] { return shows(mission->getCfgdata()->getQuestTitle()); };
    // Two ways to lose the mission: the pointer is cleared directly, or the missions drop it
    // because its status says that it's finished.
    const std::function<void()> endings[] = {[] { RZ::missions().mainMission = nullptr; },
                                             [] { RZ::missions().clearFinishedMissions(); }};
    for (const auto& end : endings) {
        // The previous ending took the mission away, so each round puts it back and first checks
        // that the panel shows it.
        RZ::missions().mainMission = mission;
        getControls().refreshMissionPanel();
        run(2);
        EXPECT_TRUE(asks());
        end();
        getControls().refreshMissionPanel();
        run(2);
        EXPECT_FALSE(asks());
    }
}

/// If the button of a lesson is still locked, the lesson must not keep the player from walking on.
TEST_F(MapFightersTest, LessonsWithALockedButtonDontBlockTheMap) {
    using Focus = RZGameBattleMapCtrlLayer::Focus;
    constexpr int kLessonInMaps = 60060002, kLessonInChanges = 60060004;
    // One hit point below the maximum gives the healing lesson somebody to heal.
    card()->getData()->hp = card()->getData()->hpMax - 1;
    // This is a copy, taken before the loop empties the functions. Without restoring it after each
    // lesson, the next one would start with its button locked.
    const RZ::Functions functions = RZ::functions();
    for (const auto& [lesson, focus] : {std::pair(MissionId::Healing, Focus::Menu),
                                        {kLessonInMaps, Focus::Overview},
                                        {kLessonInChanges, Focus::Card}}) {
        const auto mission = RZMissionUserData::create();
        mission->initWithIDC(lesson);
        mission->status = 1;
        // The list is replaced as a whole, so no lesson from an earlier round can affect the
        // focus.
        RZ::missions().missionDatas = {mission};
        EXPECT_EQ(getControls().getFocus(), focus) << lesson;
        RZ::functions() = {};
        EXPECT_EQ(getControls().getFocus(), Focus::None)
            << lesson << ": the lesson blocks the map, though its button is locked";
        RZ::functions() = functions;
    }

    RZ::player().setIsAtWar(false);
    enterMap(22010102);
    const auto& road = map()->getInfo().getAllFootPoints();
    // At a fork the player has to pick a way himself, so a lesson that holds the focus there would
    // leave him stuck.
    const auto fork = std::ranges::find_if(road, [](const auto& point) { return point->isForkRoad(); });
    ASSERT_NE(fork, road.end());
    server().push("player", message::LoadMapMonstersData, practice::Fields().int16(0).int32((*fork)->getIndex()));
    EXPECT_TRUE(comes([] { return getControls().getFocus() == Focus::None; }, 5))
        << "the lesson blocks the map, though the player has to choose a way";
    // Back at the start the lesson must claim the focus again. This shows that the fork silenced
    // it, and that the last check doesn't pass for the same reason.
    map()->getRole()->resetCurrentPoint(*map()->getInfo().getStartFootPoint());
    ASSERT_EQ(getControls().getFocus(), Focus::Card);
    getControls().getFighters().replaceFightUnit("", getControls().getFighters().getCardAt(2)->getData()->guid);
    EXPECT_EQ(getControls().getFocus(), Focus::None) << "the lesson points at a place without a fighter";
}

TEST_F(MapFightersTest, AReservesDialogCanOutlastTheStage) {
    // Both swaps go straight to the map, as if a dialog opened during the stage were answered
    // late. The server refuses the first one with a message, and the second must not even be sent.
    const auto swap = [] { map()->swapFighters(*getControls().getFighters().getCardAt(2)->getData()); };
    // The server has ended the stage, and the game doesn't know yet.
    onServer([](practice::Player& player) { player.journey.reset(); });
    swap();
    EXPECT_TRUE(comes("条件还不满足")) << "the player wasn't told why nobody came";
    server().push("player", message::ClearZoneScene, practice::Fields().flag(false).byte(0).byte(0).byte(0));
    ASSERT_TRUE(comes([] { return !RZ::player().getIsAtWar(); }));
    // Counted after the stage has ended, so the refused request is already included and just a new
    // one would change the number.
    const int sent = RZ::countSent(RZ::ChangeFightCardPositionRequest::code);
    swap();
    EXPECT_EQ(RZ::countSent(RZ::ChangeFightCardPositionRequest::code), sent) << "a swap was requested after the stage";
}

TEST_F(MapFightersTest, ANewLevelAlsoHealsTheFighterOnTheMap) {
    constexpr int kEnough = 100000;
    const std::string guid = card()->getData()->guid;
    const auto onMap = [] { return std::pair(card()->getData()->level, card()->getData()->hp); };
    const auto [level, hp] = onMap();
    server().act("player", [&](practice::Session& to) {
        practice::teach(to, *std::ranges::find(to.player().cards, guid, &practice::Card::guid), kEnough);
    });
    ASSERT_TRUE(comes([&] { return RZ::player().getCardUserData(guid)->level > level; }));
    // The player's data has risen by now; the card on the map gets a moment to follow.
    run(2);
    const RZCardUserData& risen = *RZ::player().getCardUserData(guid);
    EXPECT_GT(risen.currentHP, hp);
    // Level and hit points exist twice, in the player's card data and in the data of the card on
    // the map. Both copies have to agree.
    EXPECT_EQ(onMap(), std::pair(risen.level, risen.currentHP)) << "the map shows the old level or hit points";
}

TEST_F(MapFightersTest, LostHitPointsShowOnTheFightersCards) {
    // The message names the card by its guid and carries a single property, hp with the value 7.
    server().push(
        "player", message::UpdateCardProp,
        practice::Fields().text(card()->getData()->guid).blocks16(practice::Properties{{"hp", 7}}, practice::property));
    EXPECT_TRUE(comes([] { return card()->getHP() == 7; }, 5));
}

}  // namespace
