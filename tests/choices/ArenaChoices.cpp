/*
 * Runs the game's arena, patrol and loot pages against a practice server that answers in unusual
 * ways. Each entry of the table opens a page, then changes the server, then plays a script, and
 * may end with a check of the game's state. As the page opens before the change, it still shows
 * the normal answer, so the ranking scripts tap "btb_refrush.png" to ask again. Helpers that take
 * a session and an answer rewrite one reply when it is asked for, while those that take the server
 * alter the player's state or push a message at once.
 */
#include "UserData/Arena.h"
#include "UserData/RZRoleUserData.h"
#include "Views/arena/FightHosts.h"
#include "Views/arena/Openers.h"
#include "Views/map/Openers.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Lists.h"
#include "tests/choices/ChoicesTest.h"

#include <algorithm>

namespace {

using practice::Fields, practice::Messages, practice::Player, practice::Server, practice::Session;

// Must run before the script's first request that depends on the altered state, since nothing here
// tells the game about the change.
void change(Server& server, const std::function<void(Player& player)>& how) {
    server.with(practice::World::readyAccount, how);
}

/// Starts the fight at once, without offering a choice of rivals first.
void fight(Session& to, Messages& answer) {
    // Dropping the prepared answer leaves the fight as the sole reply, so no offer of rivals goes
    // out with it. The last rival is taken without a check, so the world needs at least one.
    answer.clear();
    practice::announce(to, practice::meetRival(to.world, to.player(), to.world.rivals.back()));
}

// Used where a challenge should lead to a meeting. The script then waits 6 s, longer than the 5 s
// that the game waits for most answers, because the check that no meeting is asked would otherwise
// pass before one could appear.
void sendRankingOnly(Session& to, Messages& answer) {
    answer.clear();
    practice::sendRanking(to);
}

/// Replaces the answer by a single counter: the seconds until the team is back.
practice::Choice countSeconds(int counter) {
    // The counter's number tells the game which team is meant: 12 is passed for the loot and 13
    // for the patrol. 10800 s are 3 hours, so the countdown can't run out during a test.
    return practice::instead(message::UpdateNumbericValue, Fields().int16(counter).int32(10800));
}

/// The first message contains only the counters. The last one contains all places and the mark that the list is
/// complete.
void tellPlacesAtTheEnd(Session&, Messages& answer) {
    constexpr int kEndsList = -101;
    constexpr std::size_t kCounter = 6;
    // The first field starts at byte 6 of the framed message. Four bytes replace four there, so
    // the length of the message stays right. This copy must be made before the next line
    // overwrites the front, and the answer needs at least two messages, or the places would be
    // lost.
    answer.back() = answer.front().replace(kCounter, sizeof(std::int32_t), Fields().int32(kEndsList).bytes());
    answer.front() = Fields().int32(5).int32(0).byte(0).frame(message::LoadAllianceRank);
}

// The page of a choice is a function without arguments, so the kind of preparation is fixed here.
LoadingData* openLoot() {
    return LoadingPrepareData::create(PrepareTypeEnum::Loot);
}
LoadingData* openPatrol() {
    return LoadingPrepareData::create(PrepareTypeEnum::Patrol);
}

// A scene on top isn't enough, because it could still be loading; the fight counts as begun when
// both conditions hold.
bool isFighting() {
    return LoadingLayer::isPopScene() && !LoadingLayer::getIsLoading();
}

/// The patrol still takes 2.9 s, and the server says 2. Whoever comes home early brings nothing.
void roundSecondsDown(Server& server) {
    constexpr int kPatroling = 13;
    // The server's state is set before the counter is pushed. The game's countdown then ends after
    // 2 s, 0.9 s before the patrol's real end at 2.9 s. A game that fetched the team at zero would
    // be too early, and no letter would come. The script's 5 s cover both moments.
    change(server, [](Player& player) {
        player.patrol = {.steps = 1, .end = practice::Clock::now() + std::chrono::milliseconds(2900)};
    });
    server.push("player", message::UpdateNumbericValue, Fields().int16(kPatroling).int32(2));
}

bool hasPatrolBroughtSomething() {
    bool has = false;
    // The result is written through a reference to a local variable, so the lambda must have run
    // before the function returns. The letter is looked for on the server, not in the game's own
    // mail.
    PlayerTest::onServer([&](const Player& player) {
        has = std::ranges::any_of(player.letters, [](const auto& each) { return each.text.starts_with("巡逻队"); });
    });
    return has;
}

// The first choice takes the challenges from 0 to 10: after the refresh the page shows 0, the tap
// on a rival brings the question instead of a fight, and confirming it fills the counter. An entry
// without a final check passes if its script runs through and the game reports no missing answer.
const AnswerChoice kChoices[] = {
    {.name = "AKnightsOrderBringsChallenges",
     .page = LoadingRankListData::create,
     .choose = [](Server& server) { change(server, [](Player& player) { player.season.challenges = 0; }); },
     .script = "tap \"btb_refrush.png\"\nuntil \"剩余挑战 0\"\nwait 1\ntap \"挑战\" 2\nuntil "
               "\"今天的挑战次数用完了\"\nwait 0.7\n"
               "tap \"确定\"\nuntil \"剩余挑战 10\"\nwait 1\ntap \"挑战\" 2\nuntil \"迎战\""},
    {.name = "ARankingIsAnsweredOnlyByCounters",
     .page = LoadingRankListData::create,
     .choose =
         [](Server& server) {
             // The first number is the count of challenges left, so the page must change to 4
             // although no places follow.
             server.choose("LoadAllianceRank",
                           practice::instead(message::LoadAllianceRank, Fields().int32(4).int32(77).byte(0)));
         },
     .script = "tap \"btb_refrush.png\"\nuntil \"剩余挑战 4\""},
    {.name = "WithoutARankingTheCountersLeadToAKnightsOrder",
     .page = LoadingRankListData::create,
     .choose =
         [](Server& server) {
             // With 0 in the first field, the next tap on a rival must lead to the question about
             // more challenges, even though no ranking came along.
             server.choose("LoadAllianceRank",
                           practice::instead(message::LoadAllianceRank, Fields().int32(0).int32(77).byte(0)));
         },
     .script = "tap \"btb_refrush.png\"\nuntil \"剩余挑战 0\"\nwait 1\ntap \"挑战\" 2\nuntil \"今天的挑战次数用完了\""},
    {.name = "ARankingsCountersComeFirst",
     .page = LoadingRankListData::create,
     .choose = [](Server& server) { server.choose("LoadAllianceRank", tellPlacesAtTheEnd); },
     .script = "tap \"btb_refrush.png\"\nuntil \"剩余挑战 5\"\nwait 1",
     .isRight =
         [] {
             // Exactly one place may have the player's rank. None would mean that the list was
             // lost, and two that it was added to the old one.
             const auto& places = RZ::arena().allianceRankDatas;
             return std::ranges::count(places, RZ::arena().myRankNumber, [](const auto& each) { return each->rank; }) ==
                    1;
         }},
    {.name = "AChallengeIsABattleAtOnce",
     .page = LoadingRankListData::create,
     .choose = [](Server& server) { server.choose("ReadyAllianceRank", fight); },
     .script = "tap \"挑战\" 2",
     .isRight = isFighting},
    {.name = "AChallengeBringsANewRankingInstead",
     .page = LoadingRankListData::create,
     .choose = [](Server& server) { server.choose("ReadyAllianceRank", sendRankingOnly); },
     .script = "tap \"挑战\" 2\nwait 6",
     .isRight = [] { return !isAsked(kMeeting); }},
    {.name = "APatrolMeetsABattleAtOnce",
     .page = LoadingPatrolData::create,
     .choose = [](Server& server) { server.choose("ChoosePatrol", fight); },
     .script = "tap \"挑战\" 1",
     .isRight = isFighting},
    {.name = "ARivalIsRefusedByANotice",
     .page = LoadingRankListData::create,
     .choose =
         [](Server& server) {
             // The refusal concerns the second step. The rivals are still offered as usual, and
             // the notice comes when the player picks one.
             server.choose("ChoosePVPTarget", practice::instead(message::Notice, Fields().block(practice::tip::cardAway,
                                                                                                practice::reason)));
         },
     .script = "tap \"挑战\" 2\nuntil \"迎战\"\nwait 0.7\ntap \"挑战\"\nuntil \"正在外面\""},
    {.name = "PointsBuySomething",
     .page = LoadingRankListData::create,
     .script = "tap \"奖励\"\nuntil \"所需积分\"\nwait 1\ntap \"兑换\" 1\nuntil \"兑换成功\""},
    {.name = "ALootIsAnsweredOnlyByACounter",
     .page = openLoot,
     .choose = [](Server& server) { server.choose("JoinLoot", countSeconds(12)); },
     .script = "tap \"开始掠夺\"\nuntil \"召回掠夺队\""},
    {.name = "APatrolThatEndsAFractionLater",
     .page = openPatrol,
     .choose = roundSecondsDown,
     .script = "wait 5",
     .isRight = hasPatrolBroughtSomething},
    {.name = "APatrolIsAnsweredOnlyByACounter",
     .page = openPatrol,
     .choose =
         [](Server& server) {
             // Puts the player's last card first in the third team, which needs three teams and at
             // least one card. The counter that replaces the answer is then enough to turn the
             // button into the one that calls the patrol back.
             change(server, [](Player& player) { player.teams[2].cards[0] = player.cards.back().guid; });
             server.choose("PatrolView", countSeconds(13));
         },
     .script = "tap \"整队出发\"\nuntil \"召回巡逻队\""},
};

INSTANTIATE_TEST_SUITE_P(Arena, OtherServers, testing::ValuesIn(kChoices), nameOfChoice);

}  // namespace
