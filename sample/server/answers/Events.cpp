/*
 * Runs everything that depends on the clock, and answers the requests for the meal, the strikes
 * and the reward for sharing. `letTimePass` compares the current second of the day with the one
 * kept in `toldUntil`, announces the events that changed in between, and then brings the player's
 * own timers up to date. `beginDayInTime` does the same for days: it compares the stored day with
 * today and resets the daily counters that the meal and the strikes use up. The hours come from
 * ActivityInfo, which also tells Boss.cpp when the boss is due.
 */
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Supplies.h"

#include <algorithm>
#include <utility>

// Events that are open at certain hours, and everything that is reset each day.

namespace practice {

namespace {

constexpr int kDay = 86400;

/// Seconds since midnight of a time such as 1230.
int secondsOf(int time) {
    // 1230 gives 12 * 3600 + 30 * 60 = 45000.
    return time / 100 * 3600 + time % 100 * 60;
}

bool isOn(World& world, int event, int second) {
    const engine::Value& row = world.tables.row("ActivityInfo", event);
    // The start is included and the end is not: an event from 1200 to 1230 is on from second 43200
    // to second 44999.
    return second >= secondsOf(row["StarTime"].asInt()) && second < secondsOf(row["EndTime"].asInt());
}
bool isOn(World& world, int event) {
    return isOn(world, event, world.secondsToday());
}

/// Tells the players which events have begun or ended since the last call. Also lets the world boss come and leave.
void letEventsPass(World& world, bool isSudden = false) {
    // On the very first call there is no earlier time, so `before` equals `now` and no event
    // counts as changed.
    const int now = world.secondsToday(), before = std::exchange(world.toldUntil, now).value_or(now);
    for (const int event : world.tables.ids("ActivityInfo")) {
        // Only the two moments are compared. An event that both began and ended between them isn't
        // announced.
        const bool was = isOn(world, event, before);
        if (isOn(world, event, now) == was) continue;
        for (Session* session : world.sessions())
            session->send(was ? message::ActivityEnd : message::ActivityStart, Fields().int32(event));
    }
    for (Session* session : world.sessions()) leaveDarkTowers(*session);
    moveBoss(world, isSudden);
}

void viewEvents(Session& to, Request&) {
    const auto event = [&](Fields& out, int id) { out.int32(id).int32(isOn(to.world, id)); };
    to.reply(Fields().blocks32(to.world.tables.ids("ActivityInfo"), event));
}

constexpr int kMeal = 5;  // id of the event with the meal

void viewMeal(Session& to, Request&) {
    enum { Closed, Served, Eaten };
    // Having eaten outweighs the hours, so the page still shows Eaten after the meal has closed.
    to.reply(Fields().byte(to.player().hasEaten ? Eaten : isOn(to.world, kMeal) ? Served : Closed));
}

void eat(Session& to, Request&) {
    constexpr int kNotStarted = 100007, kReceived = 150024, kDish = 50;
    Player& player = to.player();
    if (player.hasEaten) return to.refuse(tip::takenAlready);
    if (!isOn(to.world, kMeal)) return to.refuse(kNotStarted);
    player.hasEaten = true;
    to.reply(Fields().flag(true).block(kReceived, reason));
    change(to, kStamina, kDish);
}

// --- The greedy creature: strikes make it drop what it has hoarded.

Fields strikesLeft(Session& to) {
    // The order is that of the kinds in `strike`, which uses the kind as an index into the same
    // three counters.
    const auto& [free, gold, alliance] = to.player().strikes;
    return Fields().int32(free).int32(gold).int32(alliance);
}

void sendStrikes(Session& to) {
    to.send(message::GollumAwardView, strikesLeft(to));
}

void strike(Session& to, Request& in) {
    enum { ForNothing, ForGold, ForAllianceCoins };
    constexpr int kNoneLeft = 100006, kGold = 1000, kAllianceCoins = 10;
    const int kind = in.int32();
    // Must precede the next line, where the number from the request becomes an index.
    if (kind < ForNothing || kind > ForAllianceCoins) throw Malformed("there is no strike " + std::to_string(kind));
    // A reference, so the decrement below changes the player's counter and the reply carries the
    // new number. It is tested before `take`, so a player without strikes left doesn't pay.
    int& left = to.player().strikes[kind];
    if (left == 0) return to.refuse(kNoneLeft);
    if (kind == ForGold && !take(to, item::coin, kGold)) return to.refuse(tip::tooFewCoins);
    if (kind == ForAllianceCoins && !take(to, item::allianceCoin, kAllianceCoins))
        return to.refuse(tip::tooFewAllianceCoins);
    --left;

    const std::vector<Ware> hoard{{Kind::Item, item::coin, 600},  {Kind::Item, 30013101, 2}, {Kind::Item, 30013601, 1},
                                  {Kind::Item, 30016001, 3},      {Kind::Item, 30013201, 1}, {Kind::Item, 30012201, 1},
                                  {Kind::Item, item::coin, 1500}, {Kind::Item, 30013301, 1}};
    const bool isHeavy = to.world.dice() % 4 == 0;
    std::vector<Ware> dropped;
    // Two drops are neighbours in the hoard, and the list wraps around: if the roll leaves a
    // remainder of 7, the player gets the last entry and the first, which are one 30013301 and 600
    // coins. A heavy strike for alliance coins still drops two, not more.
    const std::size_t first = to.world.dice(), count = isHeavy || kind == ForAllianceCoins ? 2 : 1;
    for (std::size_t i = 0; i < count; ++i) dropped.push_back(hoard[(first + i) % hoard.size()]);
    to.reply(Fields().flag(true).int32(kind).int32(left).flag(isHeavy).blocks32(dropped, ware));
    give(to, dropped);
}

/// Called when the player has shared the game with friends. He gets the reward only the first time.
void share(Session& to, Request&) {
    const bool isFirst = !std::exchange(to.player().hasShared, true);
    to.reply(Fields().flag(isFirst));
    if (!isFirst) return;
    sendLetter(to, {.tab = Tab::Gifts, .text = "谢谢你把灯分给朋友。", .ware = {Kind::Item, 30013601, 2}});
}

}  // namespace

void setClock(World& world, int time) {
    // Without an earlier call, the old time has to be stored before the clock is moved. Otherwise
    // `letEventsPass` would compare the new time with itself and announce nothing.
    if (!world.toldUntil) world.toldUntil = world.secondsToday();
    world.setTimeOfDay(secondsOf(time));
    constexpr bool kIsSudden = true;
    letEventsPass(world, kIsSudden);
}

bool beginDayInTime(Session& to) {
    Player& player = to.player();
    // Stores today at once, so further calls on the same day return false and reset nothing.
    const long today = to.world.today(), before = std::exchange(player.day, today);
    if (today == before) return false;
    constexpr int kMostCards = 3;
    // After day 10, a login on day 11 lengthens the row, and one on day 12 starts again at 1. The
    // cards to turn grow with the row up to 3.
    player.daysInRow = today == before + 1 ? player.daysInRow + 1 : 1;
    player.turnableCards = std::min(player.daysInRow, kMostCards);
    // A new player's initial values serve as the daily values. A counter that should be renewed
    // each day needs its own line here; of the season, only the challenges are renewed.
    const Player fresh;
    player.hasEaten = fresh.hasEaten;
    player.strikes = fresh.strikes;
    player.patrols = fresh.patrols;
    player.boughtToday = fresh.boughtToday;
    player.freeBargainRounds = fresh.freeBargainRounds;
    player.bargains = fresh.bargains;
    player.bonusEnd = fresh.bonusEnd;
    player.onlineAward = fresh.onlineAward;
    player.onlineAwardDue = Clock::now();
    player.season.challenges = fresh.season.challenges;
    // After the last login award, the player begins with the first one again. The awards that he hasn't taken come by
    // mail.
    const std::vector<int> awards = to.world.tables.ids("LoginAward");
    // Unlike `daysInRow`, this count survives missed days. With 7 awards, the eighth day of play
    // mails what wasn't taken from the 7, and then counts as day 1. The mailing must come before
    // the set of taken awards is cleared, or awards already taken would be sent again.
    if (++player.loginDays > static_cast<int>(awards.size())) {
        for (const int days : awards) {
            if (player.takenLoginAwards.contains(days)) continue;
            sendByMail(player, "第" + std::to_string(days) + "天的登录奖励，替你收着呢。",
                       to.world.tables.wares("LoginAward", days, "EncorageItem"));
        }
        player.loginDays = 1;
        player.takenLoginAwards.clear();
    }
    renewDailyMissions(to.world, player);
    return true;
}

void tellOfNewDay(Session& to) {
    // Comes before the check of `sendsNewDay`, so failed missions are told even when the rest of
    // the new day isn't sent.
    tellOfFailedMissions(to);
    if (!to.world.sendsNewDay) return;
    sendMissions(to);
    sendDailyAwards(to);
    sendStrikes(to);
    // The ranking is empty until the player opens it for the first time in a season. Then there is nothing to send.
    if (!to.player().season.ranking.empty()) sendRanking(to);
    sendPatrolsLeft(to);
    sendShop(to);
}

void dropWhatIsOver(Player& player) {
    // Entries without an end are kept for good.
    const auto isOver = [](const auto& each) { return each.end && hasPassed(*each.end); };
    std::erase_if(player.letters, isOver);
    std::erase_if(player.warehouse, isOver);
}

void letTimePass(Session& to) {
    // Comes first because it also moves the boss: `tellOfBoss` at the end acts only while the boss
    // is here, and must not go by a visit whose time is up.
    letEventsPass(to.world);
    dropWhatIsOver(to.player());
    regain(to);
    bringTeamsHome(to);
    endSeasonInTime(to);
    tellOfBoss(to);
}

constexpr int kBoss = 1, kTowers = 3;

bool areTowersLit(World& world) {
    return std::ranges::any_of(world.tables.ids("ActivityInfo"), [&](int event) {
        return world.tables.number("ActivityInfo", event, "ActivityType") == kTowers && isOn(world, event);
    });
}

int secondsWithBoss(World& world) {
    // Read once, so that the test and the subtraction use the same second. At 12:45:30, an end of
    // 1300 leaves 46800 - 45930 = 870. As the end itself is excluded, the result is above 0 during
    // a visit, and 0 can stand for no boss.
    const int now = world.secondsToday();
    for (const int event : world.tables.ids("ActivityInfo")) {
        const engine::Value& row = world.tables.row("ActivityInfo", event);
        if (row["ActivityType"].asInt() == kBoss && isOn(world, event, now)) {
            return secondsOf(row["EndTime"].asInt()) - now;
        }
    }
    return 0;
}

int secondsUntilBoss(World& world) {
    const int now = world.secondsToday();
    // Also the answer when the table has no event with the boss.
    int wait = kDay;
    for (const int event : world.tables.ids("ActivityInfo")) {
        const engine::Value& row = world.tables.row("ActivityInfo", event);
        if (row["ActivityType"].asInt() != kBoss) continue;
        // In the second in which the boss comes, the answer is the time until its next visit, and not 0.
        const int left = (secondsOf(row["StarTime"].asInt()) - now + kDay) % kDay;
        wait = std::min(wait, left == 0 ? kDay : left);
    }
    return wait;
}

Answers eventAnswers() {
    return {{{11885, "ActivityStatus"}, viewEvents},
            {{11961, "GollumAwardRec"}, strike},
            {{11963, "GollumAwardView"}, [](Session& to, Request&) { to.reply(strikesLeft(to)); }},
            {{11965, "WeixinAward"}, share},
            {{12051, "EatChickenView"}, viewMeal},
            {{12053, "EatChicken"}, eat}};
}

}  // namespace practice
