/*
 * Checks the fight against the world boss when messages about rest, rewards or joining are
 * missing, replaced or sent at odd moments. All choices but the first set the server's clock to
 * 1230. The rest after a fight is the state that links many of them: it reaches the game in
 * message 11858, whose second number is the seconds, and is read back from the game's boss data.
 * Some scripts send raw messages themselves, because the moment matters and must lie between two
 * taps.
 */
#include "UserData/WorldBoss.h"
#include "Views/arena/Openers.h"
#include "Views/awards/Openers.h"
#include "sample/server/answers/Fights.h"
#include "tests/choices/ChoicesTest.h"

namespace {

using practice::Messages;
using practice::Session;

// The first choice changes nothing on the server. Its script sends message 11864 with typed fields
// in reading order, and the braces enclose the part about the rewards. The report must open
// without the player having fought.
const AnswerChoice kChoices[] = {
    {.name = "ABossThatPaysWhenItGoes",
     .page = LoadingWorldBossData::create,
     .script = "server send player 11864 int32:700 int32:1 { byte:2 int32:30013601 int32:2 }\nuntil \"你对暮星\""},
    // In this test, the server doesn't send the message about the rest (11858) when a fight ends. The script sends one
    // before the fight.
    {.name = "AFightAfterARevivalWithoutNewsOfARest",
     .page = LoadingWorldBossData::create,
     .choose =
         [](practice::Server& server) {
             // The script's message starts a rest of 600 s, and the revival ends it. The fight
             // that follows brings no news of a rest, so the page must offer the next fight and
             // not go back to the old countdown.
             server.runCommand("clock 1230");
             server.choose("EndFight", practice::without({message::WorldBossFailView}));
         },
     .script = "until \"离开\"\nserver send player 11858 int32:0 int32:600 int32:0\n"
               "until \"复活倒计时\"\nwait 1\ntap \"立即复活\"\nwait 60\nuntil \"确定\"\nwait 0.5\ntap \"确定\"\n"
               "until \"你对暮星\"\nwait 1\ntap \"确定\"\nwait 1\nuntil \"战斗\""},
    // The answer says nothing about a rest, so the rest after the player's last fight is over.
    {.name = "ABossThatIsJoinedAgainAfterARest",
     .page = LoadingActivityShowData::create,
     .choose =
         [](practice::Server& server) {
             server.runCommand("clock 1230");
             // Set in the game alone, as if left over from an earlier fight; the server knows
             // nothing of it. Joining must clear it, or the countdown would stand where the script
             // expects the button for the fight.
             RZ::worldBoss().rest = 600;
         },
     .script = "wait 0.5\ntap \"进入\" 2\nuntil \"上次战况\"\nwait 1\ntap \"参战\"\nuntil \"战斗\""},
    {.name = "AnotherFightDuringTheRestAfterTheBoss",
     .page = LoadingWorldBossData::create,
     .choose = [](practice::Server& server) { server.runCommand("clock 1230"); },
     .script = "until \"离开\"\nserver send player 11858 int32:0 int32:600 int32:0\nuntil \"复活倒计时\"\nwait 1\n"
               "server rivals player\nuntil \"滑动可以选择其他对手\"\nwait 1\ntap \"挑战\"\nwait 3",
     .isRight = [] { return LoadingLayer::isPopScene() && RZ::worldBoss().rest > 0; }},
    {.name = "JoiningTheBossIsAnsweredByTheRestAlone",
     .page = LoadingActivityShowData::create,
     .choose =
         [](practice::Server& server) {
             server.runCommand("clock 1230");
             // This replaces the whole reply to joining, so the game has to enter the boss's page
             // on the strength of the 600 s alone. The revival at the end must bring the rest to
             // 0.
             server.choose("WorldBossJoinView", practice::instead(message::WorldBossFailView,
                                                                  practice::Fields().int32(0).int32(600).int32(0)));
         },
     .script = "wait 0.5\ntap \"进入\" 2\nuntil \"上次战况\"\nwait 1\ntap \"参战\"\nuntil \"复活倒计时\"\nwait 1.5\n"
               "poke \"立即复活\"",
     .isRight = [] { return RZ::worldBoss().rest == 0; }},
    {.name = "RivalsBeforeTheBoss",
     .page = LoadingWorldBossData::create,
     .choose =
         [](practice::Server& server) {
             // One rival is offered where the game expects the fight itself. The world needs at
             // least one rival, as the last one is taken without a check.
             server.choose("WorldBossFightStart", [](Session& to, Messages& answer) {
                 answer.clear();
                 practice::offer(to, {.kind = 5, .rivals = {to.world.rivals.back()}});
             });
             server.runCommand("clock 1230");
         },
     .script = "until \"战斗\"\nwait 1\ntap \"战斗\"\nuntil \"迎战\""},
    {.name = "ABossThatRefusesByNotice",
     .page = LoadingActivityShowData::create,
     .choose =
         [](practice::Server& server) {
             server.runCommand("clock 1230");
             // The same notice answers two requests, the one for the award and the one for
             // joining. The script waits 3 s between them to give the first text time to fade,
             // since the second "until" looks for the same words.
             const auto refusal = practice::instead(
                 message::Notice, practice::Fields().block(practice::tip::takenAlready, practice::reason));
             server.choose("WorldBossAwardRec", refusal);
             server.choose("WorldBossJoinView", refusal);
         },
     .script = "wait 0.5\ntap \"进入\" 2\nuntil \"上次战况\"\nwait 1\ntap \"上次战况\"\nuntil \"坚持了\"\nwait 1\n"
               "tap \"领取\"\nuntil \"已经领过了\"\nwait 3\ntap \"btn_close.png\"\nwait 1\ntap \"参战\"\nuntil "
               "\"已经领过了\""},
    {.name = "ACardAmongTheBossesRewards",
     .page = LoadingActivityShowData::create,
     .choose =
         [](practice::Server& server) {
             server.runCommand("clock 1230");
             // A single reward that is a card, not a thing for the bag. The game must store it
             // with type 1. The check reads the first reward without testing for an empty list, so
             // it has to come after the script has claimed the award.
             const std::vector<practice::Ware> wares{{practice::Kind::Card, 12011070, 1}};
             server.choose("WorldBossAwardRec",
                           practice::instead(message::WorldBossAwardRec,
                                             practice::Fields().int32(1).int32(1).blocks32(wares, practice::ware)));
         },
     .script = "wait 0.5\ntap \"进入\" 2\nuntil \"上次战况\"\nwait 1\ntap \"上次战况\"\nuntil \"坚持了\"\nwait 1\n"
               "tap \"领取\"\nuntil \"确定\"",
     .isRight = [] { return RZ::worldBoss().fightBossAward.front()->icoType == 1; }},
};

// The names of the choices become parts of the test names, so they must be unique within the list
// and consist of letters and digits.
INSTANTIATE_TEST_SUITE_P(Fights, OtherServers, testing::ValuesIn(kChoices), nameOfChoice);

}  // namespace
