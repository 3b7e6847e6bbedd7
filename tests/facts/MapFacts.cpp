/*
 * Checks the adventure map: sweeps, stages, teams sent out to loot or patrol, the road and its
 * menus. Popups with results are built from a response made here, and the other facts start from
 * the server's player. Facts that send a team away check both ends: the page's new texts and the
 * steps stored on the server.
 */
#include "Protocol/StartRaidsResponse.h"
#include "UserData/RZZoneUserData.h"
#include "Views/map/Openers.h"
#include "tests/facts/FactsTest.h"

namespace {

using practice::Player;

// Card 12011070 is caught three times and 12011001 once. The popup must group equal cards, which
// shows as "x 3".
LoadingData* openSweep() {
    RZ::StartRaidsResponse result;
    result.exp = 340;
    result.cash = 595;
    result.isAutoCapture = true;
    result.cardIds = {12011070, 12011001, 12011070, 12011070};
    return LoadingSweepingResultData::create(result);
}

// The facts that open this page give the player a journey first, so that he is on a stage when it
// appears.
LoadingData* openRoad() {
    return RZ::RZLoadingGameBattleMapData::create();
}

/// Checks that an entry of a menu on the adventure map opens the page with this title.
Fact menuEntry(const char* name, const std::string& menu, const std::string& entry, const std::string& title) {
    // The title may be any text that the target page alone is expected to show, such as "今日还可巡逻5次"
    // for patrols. A different picture opens each menu, so it is a parameter here, unlike in the
    // hub's version.
    return {.name = name,
            .told = [](Player& player) { player.journey = practice::Journey{.stage = 22010101}; },
            .page = openRoad,
            .script = "tap \"" + menu + "\"\nwait 1\ntap \"" + entry + "\"",
            .shows = {title}};
}

// A step lasts 3 hours: a loot of 9 hours must be stored as 3 steps and a patrol of 6 hours as 2.
// ALongPatrol first puts a card into the third team, so that there is somebody to send. The sweep
// that catches nobody must leave the 19 starting cards as they were.
const Fact kFacts[] = {
    {.name = "ASweep", .popup = openSweep, .shows = {"获得经验 340", "获得金币 595", "x 3"}},
    {.name = "ASweepThatCatchesNobody",
     .popup = [] { return LoadingSweepData::create(22010101); },
     .script = "tap \"prop_border.png\" 2\nwait 0.5\ntap \"开始扫荡\"",
     .shows = {"这次没有人跟来"},
     .isDone = [](const Player& player) { return player.cards.size() == 19; }},
    {.name = "AStage",
     .page = [] { return LoadingPrepareData::create(RZZoneUserData::sharedInstance()->getMapByResID(22010102)); },
     .shows = {"断树营地 (2/3)"}},
    {.name = "ALongLoot",
     .page = [] { return LoadingPrepareData::create(PrepareTypeEnum::Loot); },
     .script = "tap \"3小时\"\nwait 1\ntap \"9小时\"\nwait 1\ntap \"开始掠夺\"",
     .shows = {"9小时", "他们正在路上", "召回掠夺队"},
     .isDone = [](const Player& player) { return player.loot.steps == 3; }},
    {.name = "ALongPatrol",
     .told = [](Player& player) { player.teams[2].cards[0] = player.cards.back().guid; },
     .page = [] { return LoadingPrepareData::create(PrepareTypeEnum::Patrol); },
     .script = "tap \"3小时\"\nwait 1\ntap \"6小时\"\nwait 1\ntap \"整队出发\"",
     .shows = {"6小时", "他们正在绕城", "召回巡逻队"},
     .isDone = [](const Player& player) { return player.patrol.steps == 2; }},
    {.name = "TeamsThatAreOut",
     .told =
         [](Player& player) {
             // The end lies 5 hours ahead, so the team stays out for the whole test. Its button
             // must be the disabled one, while the adventure team can still be chosen.
             player.loot = {2, practice::Clock::now() + std::chrono::hours(5)};
         },
     .popup = [] { return LoadingQueueSelData::create({}, {}); },
     .shows = {"btn_bg.png|冒险队", "btn_bg_en.png|掠夺队", "掠夺中"}},
    {.name = "ARoad",
     .told =
         [](Player& player) {
             player.stamina = 71;
             player.energy = 7;
             player.missions.front().id = 60010003;
             // The page starts with 4 wooden boxes, then the script's message raises them to 5.
             // The fact expects 5 beside the untouched 2, so it also proves that a message updates
             // the open page.
             player.journey = practice::Journey{.stage = 22010101, .woodenBoxes = 4, .goldenBoxes = 2};
         },
     .page = openRoad,
     .script = "server send player 11322 int32:30016201 int16:5",
     .shows = {"fico_bag2.png|5|fico_bag1.png|2", "fico_tili.png|71/120|fico_jinli.png|7/12", "x3"}},
    menuEntry("WayToTheShop", "menu_menu.png", "menuico_market.png", "商店"),
    menuEntry("WayToTheBag", "menu_menu.png", "menuico_item1.png", "背包"),
    menuEntry("WayToTheArena", "menu_fight.png", "menuico_top.png", "竞技场"),
    menuEntry("WayToPatrols", "menu_fight.png", "menuico_patrol.png", "今日还可巡逻5次"),
    menuEntry("WayToAwardsForWins", "menu_fight.png", "menuico_activity.png", "2连胜"),
    menuEntry("WayToEvents", "menu_activity.png", "menuico_activity.png", "活动"),
    menuEntry("WayToTheMail", "menu_activity.png", "menuico_sns.png", "信箱"),
};

INSTANTIATE_TEST_SUITE_P(Map, Facts, testing::ValuesIn(kFacts), nameOfFact);

}  // namespace
