/*
 * Checks the popups and pages that hand out awards: for logins, levels, time online, wins and
 * strikes, and the contents of boxes. Most facts set the player's progress on the server and look
 * at how the page draws it. Others tap an award and then wait until the server's player has
 * received it, which proves that the request went all the way.
 */
#include "UserData/RZWareUserData.h"
#include "Views/awards/Openers.h"
#include "tests/facts/FactsTest.h"

#include <algorithm>

namespace {

using practice::Player;

// Pictures stand for states here: two turnable cards give two lit stars followed by a dark one.
// AwardsForLevels drags the list before it taps, so the tap's number counts the buttons that are
// visible after the drag.
const Fact kFacts[] = {
    {.name = "ALoginStreak",
     .told = [](Player& player) { player.turnableCards = 2; },
     .popup = LoadingContinueAwardData::create,
     .shows = {"day_star_light.png|day_star_light.png|day_star_unlight.png"}},
    {.name = "ACardTurnedOver",
     .told = [](Player& player) { player.turnableCards = 2; },
     .popup = LoadingContinueAwardData::create,
     .script = "tap \"unknow_item_bg.png\" 5",
     .isDone =
         [](const Player& player) {
             // The player had one of these items before, and the card brings a second one.
             return std::ranges::any_of(player.bag,
                                        [](const auto& each) { return each.id == 30013201 && each.count == 2; });
         }},
    {.name = "AwardsForLogins",
     .told =
         [](Player& player) {
             // Two days with the first award taken give three states at once: day 1 is received,
             // day 2 can be taken, and later days have the disabled button.
             player.loginDays = 2;
             player.takenLoginAwards = {1};
         },
     .popup = [] { return LoadingLoginAwardData::create(kLoginAwardDaily); },
     .shows = {"第1天", "received_sp.png", "5|1", "btn_bg.png|领取", "btn_bg_en.png|领取"}},
    {.name = "AwardsForLevels",
     .popup = [] { return LoadingLoginAwardData::create(kLoginAwardLevel); },
     .script = "drag 47% 40% 47% 60% 0.5\nwait 1\ntap \"领取\" 1",
     .shows = {"等级达到20级"},
     .isDone = [](const Player& player) { return player.takenLevelAwards.contains(4); }},
    {.name = "TheOnlineAward",
     .told =
         [](Player& player) {
             player.onlineAward = 3;
             // The time is computed when the fact runs, not when the table is filled. With 50
             // minutes left, the award can't fall due during the test.
             player.onlineAwardDue = practice::Clock::now() + std::chrono::minutes(50);
         },
     .popup = [] { return LoadingLoginAwardData::create(kLoginAwardOnline); },
     .shows = {"item4401.png|item3201.png|item6001.png", "1000|1|3"}},
    {.name = "AwardsForWins", .page = LoadingAwardData::create, .shows = {"2连胜", "X 500", "3连胜", "X 1000"}},
    {.name = "GollumStrikes",
     .told =
         [](Player& player) {
             // The order is free, light and heavy strikes. Without free ones, the page shows 7 and
             // 5 with both prices.
             player.strikes = {0, 7, 5};
         },
     .page = LoadingGollumData::create,
     .shows = {"轻敲|重敲", "7|5", "(1000金币/次)|(10联盟币/次)"}},
    {.name = "FreeGollumStrikes",
     .told =
         [](Player& player) {
             // Free strikes take the place of the light ones: the page shows 2 and 5, and the 7
             // stays hidden until the free ones are used up.
             player.strikes = {2, 7, 5};
         },
     .page = LoadingGollumData::create,
     .shows = {"免费|重敲", "2|5", "(免费)|(10联盟币/次)"}},
    {.name = "ABox",
     .popup =
         [] {
             // The last argument is the count. It must appear twice, in the sentence as "X 4" and
             // "X 3", and on the icons as 4 and 3.
             return LoadingOpenBoxData::create(
                 {RZWareUserData::createWithCount(2, 30013601, 4), RZWareUserData::createWithCount(2, 30013602, 3)});
         },
     .shows = {"里面有：灯芯 X 4、金灯芯 X 3", "4|3"}},
    {.name = "Rewards",
     .popup =
         [] { return LoadingRewardItemsShowData::create("谢谢", {RZWareUserData::createWithCount(2, 30013601, 4)}); },
     .shows = {"x 4"}},
};

INSTANTIATE_TEST_SUITE_P(Awards, Facts, testing::ValuesIn(kFacts), nameOfFact);

}  // namespace
