/*
 * Checks the pages and popups of the arena: the ranking, patrols, results of fights, offers of a
 * rematch and the boss. A value reaches the screen in one of several ways: told sets it on the
 * server's player before he enters, a helper here builds the popup's data directly, or a script
 * gives the server a prepared answer. A number that comes from none of these belongs to the
 * practice world's starting data. The shared test in FactsTest.cpp then compares what is visible
 * with shows.
 */
#include "Fight/script/RZFightUserData.h"
#include "UserData/RZPVPRivalUserData.h"
#include "UserData/RZRivalResultUserData.h"
#include "Utils/Time.h"
#include "Views/arena/Openers.h"
#include "Views/awards/Openers.h"
#include "tests/facts/FactsTest.h"

namespace {

using practice::Player;

// The popup takes two objects of the same type: the first carries the enemy's name and both
// strengths, the second the winner and the awards. With 120 and 50 the fact looks for "+120"
// beside the experience icon, with 0 and 50 for "+50" beside the coin.
LoadingData* openResult(int experience, int money) {
    const auto battle = RZFightUserData::create(), fight = RZFightUserData::create();
    battle->enemyName = "不睡的渡鸦";
    battle->ownFightPower = 10430;
    battle->enemyFightPower = 9870;
    fight->victoryTeam = 1;
    fight->awardEXP = experience;
    fight->awardMoney = money;
    return LoadingPVPResultData::create(battle, fight);
}

// Makes a new object at each call, so a list can hold two rivals without sharing one. Rank 3 must
// appear as the picture rank03.png.
engine::Ref<RZRivalUserData> rival() {
    const auto rival = RZRivalUserData::create();
    rival->name = rival->guid = "不睡的渡鸦";
    rival->level = 31;
    rival->combatPower = 12480;
    rival->rank = 3;
    rival->cardData = RZCardUserData::createFromRow(12011070);
    return rival;
}

/// Opens the result of a fight. `type` is the type of the fight, and `assessment` tells how clearly the rival has won
/// it.
std::function<LoadingData*()> openRematch(int type, int assessment) {
    // The objects are made inside the lambda, because kFacts is filled while the program starts,
    // before a test has set up the game. The arguments are captured by value, since they must
    // outlive this call.
    return [type, assessment] {
        const auto result = RZRivalResultUserData::create();
        result->rivalData = rival();
        result->pvpType = type;
        // A fight of type 1 shows this number as a streak of 7 wins.
        result->number = 7;
        result->winAssessment = assessment;
        return LoadingFAResultData::create(result);
    };
}

LoadingData* openRivals() {
    const auto offer = RZPVPRivalUserData::create();
    offer->deadline = deadlineMillis(60);
    // Two entries make the popup count "1/2".
    offer->rivalDatas = {rival(), rival()};
    return LoadingFightAgainstData::create(offer);
}

const Fact kFacts[] = {
    {.name = "Ranking",
     .told =
         [](Player& player) {
             // The place 14 isn't set here. TheEndOfASeason expects the same starting place.
             player.season.challenges = 7;
             player.season.score = 1260;
         },
     .page = LoadingRankListData::create,
     .shows = {"我的排名 14", "剩余挑战 7", "第14名|我的积分 1260", " 积分 |1080"}},
    {.name = "TheLastChallenge",
     .told = [](Player& player) { player.season.challenges = 1; },
     .page = LoadingRankListData::create,
     .script = "tap \"挑战\" 2",
     .shows = {"迎战"}},
    {.name = "RewardsForPoints",
     .told = [](Player& player) { player.season.score = 1260; },
     .page = LoadingRankListData::create,
     .script = "tap \"奖励\"",
     .shows = {"我的积分 1260", "所需积分 |100"}},
    {.name = "TheEndOfASeason",
     .page = LoadingRankListData::create,
     .script = "server season player",
     .shows = {"你在竞技场中名列第14名！", "赛季结束，送你3枚骑士令。下一季见。"}},
    {.name = "RivalsOnPatrol",
     .told = [](Player& player) { player.patrols = 4; },
     .page = LoadingPatrolData::create,
     .shows = {"今日还可巡逻4次", "16级"}},
    {.name = "AFightForExperience",
     .popup = [] { return openResult(120, 50); },
     .shows = {"combatpower_bg.png|10430|combatpower_bg.png|9870", "  +120|propico_xp.png"}},
    {.name = "AFightForMoney", .popup = [] { return openResult(0, 50); }, .shows = {"  +50|ico_g.png"}},
    {.name = "ARematchForMoney",
     .popup = openRematch(2, 0),
     .shows = {"不睡的渡鸦技高一筹。再战一次，胜者得800金币，败者赔200金币。", "31级", "战力12480"}},
    {.name = "ARematchAfterACloseFight",
     .popup = openRematch(2, 2),
     .shows = {"不睡的渡鸦险胜。再战一次，胜者得800金币，败者赔600金币。"}},
    {.name = "AWinStreak", .popup = openRematch(1, 0), .shows = {"已连胜7场"}},
    {.name = "Rivals",
     .told = [](Player& player) { player.energy = 7; },
     .popup = openRivals,
     .shows = {"对战 1/2", "7/12", "31级", "战力12480", "rank03.png"}},
    {.name = "TheBoss",
     .page = LoadingActivityShowData::create,
     .script =
         "server clock 1230\nserver choose WorldBossView instead 11852 int32:31 flag:1 int32:0 text:乌尔里 flag:1 "
         "int32:95 text:铜须\nwait 1\ntap \"进入\" 2",
     .shows = {"LV31", "上次前三：乌尔里", "用时95秒，最后一击：铜须"}},
    {.name = "TheBossesLastVisit",
     .popup = [] { return LoadingWorldBossFightResultData::create(kWorldBossRanking); },
     .shows = {"暮星 12级\n坚持了12分34秒，最后一击：左撇子剑圣", "2|领取", "伤害 99800"}},
    {.name = "TheRewardForAPlaceAtTheBoss",
     .popup = [] { return LoadingWorldBossFightResultData::create(kWorldBossRanking); },
     .script = "server choose WorldBossAwardRec instead 11862 int32:4300 int32:6 int32:1 { byte:2 int32:30013601 "
               "int32:2 }\ntap \"领取\"",
     .shows = {"你对暮星造成了4300点伤害，名列第6。奖励如下：", "item3601.png|2"}},
};

INSTANTIATE_TEST_SUITE_P(Arena, Facts, testing::ValuesIn(kFacts), nameOfFact);

}  // namespace
