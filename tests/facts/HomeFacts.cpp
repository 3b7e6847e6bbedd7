/*
 * Checks the hub and what is reached from it: letters, missions, invitations, settings and the
 * menu. Facts without a page start on the hub itself. Letters are written straight into the
 * server's player and travel to the client from there. Two facts pass isDone a check of the
 * client, of its screen or its settings, and ignore the player they are given.
 */
#include "Views/home/Openers.h"
#include "engine/files/Settings.h"
#include "tests/facts/FactsTest.h"

namespace {

using practice::Kind, practice::Letter, practice::Player, practice::Tab;

void tellLetters(Player& player) {
    // The client fills the %d of the first letter with the count of its ware, which gives "灯油7瓶".
    // A report of a fight uses the same count for something else: 16074 is shown as the winner's
    // combat power.
    player.letters = {
        Letter{.guid = "gift", .text = "灯油%d瓶", .ware = {Kind::Item, 30013601, 7}},
        Letter{.guid = "report",
               .tab = Tab::Fights,
               .text = "昨夜有人来掠夺。",
               .ware = {.count = 16074},
               .winner = practice::Rival{"fight-1", "不睡的渡鸦", 12011070, 23}},
    };
}

/// Checks that an entry of the hub's menu opens the page with this title.
Fact menuEntry(const char* name, const std::string& picture, const std::string& title) {
    // There is no page, so the script begins on the hub and opens the menu first. The wait lets
    // the menu appear before its entry is tapped. The name is kept as a pointer, so it must be a
    // literal or live as long as the table.
    return {.name = name, .script = "tap \"menu_other.png\"\nwait 1\ntap \"" + picture + "\"", .shows = {title}};
}

const Fact kFacts[] = {
    {.name = "Supplies",
     .told =
         [](Player& player) {
             player.stamina = 71;
             player.energy = 7;
             // The hub shows the experience that is still missing, so the value is counted back
             // from expMax, and 417 is right for any level.
             player.mainCard().exp = player.mainCard().expMax - 417;
         },
     .shows = {"24级", "71 / 120", "7 / 12", "417"}},
    {.name = "NoGlowWhenAllAwardsAreTaken",
     .told =
         [](Player& player) {
             // The hub glows while an award can be taken. These lines leave none: the listed ones
             // are taken, and the online award is 50 minutes away. The button in shows is awaited
             // first, so the missing glow is judged on a hub that is already drawn.
             player.takenLoginAwards = {1, 2, 3, 4, 5, 6, 7};
             player.takenLevelAwards = {1, 2, 3, 4};
             player.onlineAwardDue = practice::Clock::now() + std::chrono::minutes(50);
         },
     .shows = {"btn_open.png"},
     .isDone = [](const Player&) { return !host::findTarget("sunshine.png"); }},
    {.name = "Letters", .told = tellLetters, .page = LoadingNoticeData::create, .shows = {"灯油7瓶", "x 7"}},
    {.name = "UnreadLetters",
     .told =
         [](Player& player) {
             // The letters differ in guid and isRead alone, so only isRead can decide the count.
             const auto gift = [](const char* guid, bool isRead) {
                 return Letter{.guid = guid,
                               .tab = Tab::Gifts,
                               .text = "给你的",
                               .ware = {Kind::Item, 30013601, 7},
                               .isRead = isRead};
             };
             // One letter is read and two are not, so the badge must say 2, not 3.
             player.letters = {gift("first", true), gift("second", false), gift("third", false)};
         },
     .page = LoadingNoticeData::create,
     .shows = {"btn_count.png|2"}},
    {.name = "ReportsOfFights",
     .told = tellLetters,
     .page = LoadingNoticeData::create,
     .script = "tap \"巡逻\"",
     .shows = {"不睡的渡鸦|战力16074"}},
    {.name = "AReplay",
     .told = tellLetters,
     .page = LoadingNoticeData::create,
     .script = "tap \"巡逻\"\nwait 1\ntap \"回放\"",
     .shows = {"string_chjc.png"}},
    {.name = "ARevengeWithAllHisStrength",
     .told =
         [](Player& player) {
             tellLetters(player);
             // A fight with all his strength costs 5 energy, so 9 must become 4. The script waits
             // with until, because the choice appears some time after the tap.
             player.energy = 9;
         },
     .page = LoadingNoticeData::create,
     .script = "tap \"巡逻\"\nwait 1\ntap \"复仇\"\nuntil \"全力一战\"\nwait 1\ntap \"全力一战\"",
     .isDone = [](const Player& player) { return player.energy == 4; }},
    {.name = "Missions", .page = LoadingMissionData::create, .shows = {"ico_exp.png|600|ico_g.png|5000", "+2", "+3"}},
    {.name = "Invitations",
     .told = [](Player& player) { player.invited = 2; },
     .page = LoadingSettingData::create,
     .script = "tap \"我的邀请码：DUSK00000001\"",
     .shows = {"邀请进度 2/3", "邀请进度 2/5"}},
    {.name = "AnAwardForInvitations",
     .page = LoadingSettingData::create,
     .script = "tap \"我的邀请码：DUSK00000001\"\nwait 1\ntap \"领取\" 1",
     .isDone = [](const Player& player) { return player.takenInvitationAwards.contains(2); }},
    {.name = "TheVolumeOfEffects",
     .page = LoadingSettingData::create,
     .script = "drag \"number_ip.png\" 2 \"音效\" 0.2",
     .isDone =
         [](const Player&) {
             const auto& settings = engine::Settings::shared();
             // A setting that was never stored reads as 1. So the first half needs a real change
             // by the drag, and the second proves that the music kept its volume.
             return settings.getFloat("EffectVolume", 1) < 1 && settings.getFloat("BackgroundVolume", 1) == 1;
         }},
    menuEntry("MenuEntryForTheBag", "menuico_item.png", "背包"),
    menuEntry("MenuEntryForTeams", "menuico_team.png", "队伍"),
    menuEntry("MenuEntryForSellingCards", "menuico_cancel.png", "解约"),
    menuEntry("MenuEntryForTheGallery", "menuico_pic.png", "图鉴"),
    menuEntry("MenuEntryForGiftCodes", "menuico_gift.png", "兑换奖励"),
    menuEntry("MenuEntryForHelp", "menuico_help.png", "帮助"),
    menuEntry("MenuEntryForSettings", "menuico_set.png", "设置"),
};

INSTANTIATE_TEST_SUITE_P(Home, Facts, testing::ValuesIn(kFacts), nameOfFact);

}  // namespace
