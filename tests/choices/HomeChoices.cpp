/*
 * Checks the login, the hub and the pages reached from it when the server reorders, omits, delays
 * or repeats messages. One group changes the reply that loads the player's data and judges the
 * result by whether the data is complete. The meal choices suppress the real reply and let the
 * script send it at a chosen moment. Others push a letter, a bulletin or a message that nobody
 * asked for. Choices without a page start at the hub.
 */
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/Activities.h"
#include "UserData/Bag.h"
#include "UserData/Mail.h"
#include "UserData/Missions.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "UserData/Warehouse.h"
#include "Views/awards/Openers.h"
#include "Views/home/Openers.h"
#include "sample/server/answers/Session.h"
#include "tests/choices/ChoicesTest.h"

#include <algorithm>

namespace {

using practice::Fields;

// The game already has the player's data when a choice changes the server, so a changed reply to
// LoadGameRoleData shows its effect only after a new login.
constexpr auto kLogInAgain = "logout\nuntil \"请选择服务器\"\nwait 1.5\nuntil \"招募\" \"开始\" \"确定\"\nwait 2";

/// Reverses the sequence of all messages except the last one, because the teams always come at the end.
void reverseAllButTeams(practice::Session&, practice::Messages& answer) {
    // For example, A, B, C, teams becomes C, B, A, teams. The answer must hold at least one
    // message, or the range would end before it begins.
    std::reverse(answer.begin(), answer.end() - 1);
}

/// The player can neither watch nor avenge the fight that this letter reports.
void sendPlainReport(practice::Server& server) {
    constexpr int kNew = 1, kFirstTab = 1, kReport = 3, kStrength = 100;
    // The three flags at the end are what make this report plain. The fields must keep this order,
    // as the game reads them one after the other.
    const auto letter = [](practice::Fields& out, const char* text) {
        out.text("report").int32(kFirstTab).flag(false).text(text);
        out.int16(kReport).int32(0).int32(kStrength).flag(false).flag(false).flag(false);
    };
    server.push("player", message::UpdateNoticeItem,
                practice::Fields().byte(kNew).blocks16(std::vector{"他输了"}, letter));
    // The script pokes both buttons of the letter. A request to avenge the fight would reach this
    // function, which leaves the reply alone but marks the test as failed.
    server.choose("PVPAvenge", [](auto&, auto&) { ADD_FAILURE() << "the game asked to avenge it"; });
}

/// Whether the game has all data that the hub's screens need.
bool isDataComplete() {
    // May be null while the data is still arriving. It is therefore tested first below, before its
    // cards are read.
    const RZQueueUserData* team = RZ::teams().getDefaultQueue();
    const auto unread =
        std::ranges::count_if(RZ::missions().missionDatas, [](const auto& each) { return !each->isRead; });
    // The amount of item 30016001 is kept both in the bag and with the player, and the two must
    // agree whichever message comes first. The test for more than 0 keeps two untouched zeros from
    // passing. In the same way, the counter of new missions must equal the number counted from the
    // list.
    return team && team->getCardByIndex(RZQueueTypeEnum::MainCard, 0) && RZ::teams().getDefaultformation() &&
           RZ::bag().getItemUserDataById(30016001)->count == RZ::player().quantity && RZ::player().quantity > 0 &&
           RZ::missions().mainMission && RZ::missions().getNewMissionCount() == unread;
}

/// The test sends the answer itself.
void keepMealsAnswer(practice::Server& server) {
    // The request is still handled, but its reply is held back. The scripts then send 12054 with
    // flag 1 after the player has gone home, with flag 0 while he waits, or right before an empty
    // notice.
    server.choose("EatChicken", practice::without({message::EatChicken}));
}

constexpr auto kSharedId = "shared";

LoadingData* openMailWithSharedId() {
    // A letter and a thing in the warehouse get the same id before the page is created. Both lists
    // must have at least one entry.
    PlayerTest::onServer(
        [](practice::Player& player) { player.letters.front().guid = player.warehouse.front().guid = kSharedId; });
    return LoadingNoticeData::create();
}

// In the last choice the bulletin's text has two gaps marked %s, and the number 2 before the names
// tells how many follow. They must be filled in the order in which they come, which gives
// "乌尔里点亮了灯塔".
const AnswerChoice kChoices[] = {
    {.name = "ThePlayersDataBackwards",
     .choose = [](practice::Server& server) { server.choose("LoadGameRoleData", reverseAllButTeams); },
     .script = kLogInAgain,
     .isRight = isDataComplete},
    // The server leaves out the announcement and the cards of the login award.
    {.name = "ThePlayersDataAndNothingElse",
     .choose =
         [](practice::Server& server) {
             server.choose("LoadGameRoleData", practice::without({message::ContinueLoginAwardView, message::Announce}));
         },
     .script = kLogInAgain,
     .isRight = isDataComplete},
    {.name = "AnAnnouncementThatComesAgainWithThePlayersData",
     .choose =
         [](practice::Server& server) {
             // It comes last, and the game loads the data twice in a row.
             server.choose("LoadGameRoleData", [](practice::Session&, practice::Messages& answer) {
                 // Stable, so that the other messages keep their order: announcement, A, B becomes
                 // A, B, announcement.
                 std::ranges::stable_partition(
                     answer, [](const std::string& each) { return practice::codeOf(each) != message::Announce; });
             });
             // Asks for the data directly, without a new login, so the announcement arrives twice
             // more. It must still count as read afterwards, and the script waits 2 s so that both
             // replies can come before the check.
             RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
             RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
         },
     .script = "wait 2",
     .isRight = [] { return RZ::announcements().isReadAnnounce; }},
    // The server leaves out the message that unlocks further functions. So only those that are unlocked from
    // the start can be used.
    {.name = "NoMoreFunctionsThanAreOpenFromTheStart",
     .choose =
         [](practice::Server& server) {
             // The script opens the mail, the missions and the expedition in turn and goes home
             // after each. A page that stays locked makes the next "until" fail.
             server.choose("LoadGameRoleData", practice::without({message::LoadEnbaledFunctions,
                                                                  message::ContinueLoginAwardView, message::Announce}));
         },
     .script = std::string(kLogInAgain) + R"(
tap "menu_notice.png"
until "信箱"
wait 1.5
tap "btn_home.png"
until "远征"
wait 1.5
tap "menu_mission.png"
until "任务"
wait 1.5
tap "btn_home.png"
until "远征"
wait 1.5
tap "出发"
until "石像广场"
wait 1.5
tap "btn_home.png"
until "远征")"},
    {.name = "AMealThatIsServedWhileHeWaits",
     .page = LoadingEatChickenData::create,
     .script = "server clock 1130\nwait 1\nserver clock 1200\nwait 1\ntap \"开饭\"",
     .isRight =
         [] {
             // The page opens before the meal, at 1130, and the clock moves to 1200 while it is
             // shown. The button must become usable without opening the page again.
             constexpr int kEaten = 2;
             return RZ::activities().eatChickenViewStatus == kEaten;
         }},
    {.name = "ALetterWithTheIdOfAThingInTheWarehouse",
     .page = openMailWithSharedId,
     .script =
         "until \"信箱\"\nwait 1\ntap \"btn_home.png\"\nuntil \"远征\"\nwait 1\ntap \"menu_storage.png\"\nwait 1\n"
         "tap \"仓库\" 2\nwait 1\ntap \"取出\" 1\nwait 1",
     .isRight =
         [] {
             // Taking the thing out must remove it from the warehouse and leave the letter alone,
             // so a search by id may not mix up the two lists.
             return RZ::findByGUID(RZ::mail().noticeItems, kSharedId) &&
                    !RZ::findByGUID(RZ::warehouse().warehouseItems, kSharedId);
         }},
    {.name = "AMealWithoutAText",
     .page = LoadingEatChickenData::create,
     .choose = keepMealsAnswer,
     // The answer comes when he is home again.
     .script = "server clock 1200\nwait 1\ntap \"开饭\"\ntap \"btn_home.png\"\nuntil \"远征\"\nwait 1\n"
               "server send player 12054 flag:1 { int32:0 int16:0 }\nwait 2",
     .isRight = [] { return !PlayerTest::shows("没有成功"); }},
    {.name = "AMealThatIsRefusedWithoutAReason",
     .page = LoadingEatChickenData::create,
     .choose = keepMealsAnswer,
     .script = "server clock 1200\nwait 1\ntap \"开饭\"\nserver send player 12054 flag:0 { int32:0 int16:0 }\n"
               "until \"没有成功\""},
    {.name = "AMealAndANoticeWithoutAText",
     .page = LoadingEatChickenData::create,
     .choose = keepMealsAnswer,
     .script = "server clock 1200\nwait 1\ntap \"开饭\"\nserver send player 12054 flag:1 { int32:0 int16:0 }\n"
               "server send player 10086 { int32:0 int16:0 }\nwait 0.5",
     .isRight =
         [] {
             // Looks only once, since the text would fade.
             static const bool isSilent = !PlayerTest::shows("没有成功");
             // The check is repeated until it holds. A stored result makes a text that was seen at
             // the first look fail the test, even if it is gone at the next.
             return isSilent;
         }},
    {.name = "AStrikeThatDropsNothing",
     .page = LoadingGollumData::create,
     .choose =
         [](practice::Server& server) {
             // The strike succeeds but brings no reward. The script delays this reply by 2 s and
             // goes home meanwhile, so it arrives at the hub, where no window with a button to
             // confirm may open. The final 4 s outlast the delay.
             server.choose("GollumAwardRec",
                           practice::instead(message::GollumAwardRec,
                                             Fields().flag(true).int32(0).int32(2).flag(false).int32(0)));
         },
     .script = "server fault GollumAwardRec slow 2\ntap \"免费\"\ntap \"btn_home.png\"\nuntil \"远征\"\nwait 4",
     .isRight = [] { return !PlayerTest::shows("确定"); }},
    {.name = "AHeartbeatThatIsSentBack",
     .choose = [](practice::Server& server) { server.push("player", -1, practice::Fields()); },
     .script = "wait 2",
     .isRight = [] { return PlayerTest::shows("远征"); }},
    {.name = "ALoginElsewhereThatLeavesTheLineOpen", .script = "server send player 10002 byte:3\nuntil \"别处登录\""},
    {.name = "AReportOfAFightThatCantBeAvenged",
     .page = LoadingNoticeData::create,
     .choose = sendPlainReport,
     .script = "until \"他输了\"\nwait 1\npoke \"复仇\"\npoke \"回放\"\nwait 1"},
    {.name = "ABulletinThatNamesSomebody",
     .script = "server send player 1004 int16:1 flag:0 text:%s点亮了%s int16:2 text:乌尔里 text:灯塔\n"
               "until \"乌尔里点亮了灯塔\""},
};

// The names appear in the test report and in the name of the picture that a failed test leaves
// behind, so renaming a choice changes both.
INSTANTIATE_TEST_SUITE_P(Home, OtherServers, testing::ValuesIn(kChoices), nameOfChoice);

}  // namespace
