/*
 * Runs the arena's ranking, its rewards and the fights against rivals on patrol. A season belongs
 * to one player: seasonOf copies the world's rivals into it and inserts the player, so his wins
 * don't move anyone in another player's ranking. The handlers don't fight themselves but pass an
 * offer, with callbacks that charge for the fight and, in the arena, settle its result. endSeason
 * empties the season, and the next call of seasonOf begins another.
 */
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Missions.h"

#include <algorithm>
#include <numeric>

// Fights against other players, in the arena and on patrol.

namespace practice {

namespace {

enum OfferKind { WithClock = 0, Plain = 5 };

// --- The ranking

int powerOf(const std::vector<Card>& team) {
    return std::accumulate(team.begin(), team.end(), 0,
                           [](int sum, const Card& each) { return sum + each.combatPower; });
}

// The cards come in the order in which the player owns them, not in the order of their places in
// the team. A guid in the team that matches none of his cards is ignored.
std::vector<Card> teamOf(const Player& player) {
    const Places& team = player.mainTeam().cards;
    std::vector<Card> cards;
    std::ranges::copy_if(player.cards, std::back_inserter(cards),
                         [&](const Card& each) { return std::ranges::count(team, each.guid) > 0; });
    return cards;
}

/// The index in the ranking at which the player starts a season: behind all stronger rivals, and behind at least 13
/// rivals.
int firstPlaceOf(Session& to) {
    constexpr int kBest = 13;
    const std::vector<Card> cards = teamOf(to.player());
    int place = kBest;
    // The walk starts at index 13, which is rank 14, and stops at the first rival who isn't
    // stronger, so a rival of equal power ends up behind the player. The result is used as a
    // position for an insertion, so the world needs at least 13 rivals; if all are stronger, it is
    // the end of the list.
    while (place < std::ssize(to.world.rivals) &&
           powerOf(teamOf(to.world.tables, to.world.rivals[place])) > powerOf(cards)) {
        ++place;
    }
    return place;
}

/// The player's season. If he has none yet, or the last one has ended, this begins a new one.
Season& seasonOf(Session& to) {
    constexpr auto kLength = std::chrono::hours(70);
    Player& player = to.player();
    Season& season = player.season;
    // An empty ranking is the sign that no season is running. A season whose time is over is still
    // returned as it is, until endSeason has emptied it.
    if (season.ranking.empty()) {
        season.ranking = to.world.rivals;
        season.ranking.insert(season.ranking.begin() + firstPlaceOf(to), {.id = player.guid, .name = player.name});
        season.end = Clock::now() + kLength;
    }
    return season;
}

// For an unknown id, this returns the size of the ranking, an index behind all entries. challenge
// relies on that to turn such an id away as out of reach.
int placeOf(const Season& season, const std::string& id) {
    return static_cast<int>(std::ranges::find(season.ranking, id, &Rival::id) - season.ranking.begin());
}

// The index counts from 0; sendPlaces adds 1 to get the rank that the game shows.
struct Place {
    int index = 0;
    int status = 0;
};

/// The places that the ranking shows: the best ten, the player's own, the three before it, whom he can challenge, and
/// the one behind it.
std::vector<Place> placesToSee(const Season& season, int own) {
    enum { Watched = 1, Challenged, Own, Behind };
    constexpr int kBest = 10, kReach = 3;
    std::vector<Place> places;
    for (int i = 0; i < std::ssize(season.ranking); ++i) {
        // The first case that fits wins, so the order matters. With the player at index 20, 0 to 9
        // are Watched, 17 to 19 Challenged, 20 Own and 21 Behind, and the rest is left out. With
        // the player at index 5, 2 to 4 are Challenged although they are among the best ten, and 6
        // is Watched, not Behind.
        const int status = i == own                       ? Own
                           : i < own && i >= own - kReach ? Challenged
                           : i < kBest                    ? Watched
                           : i == own + 1                 ? Behind
                                                          : 0;
        if (status != 0) places.push_back({i, status});
    }
    return places;
}

/// Sends a part of the ranking. `counter` is the count of challenges that the player has left, or -101 after the last
/// part.
void sendPlaces(Session& to, int counter, const std::vector<Place>& places) {
    const Season& season = seasonOf(to);
    const int own = placeOf(season, to.player().guid);
    const auto row = [&](Fields& out, const Place& place) {
        const Rival& rival = season.ranking[place.index];
        // The player's own entry was made from just his guid and name. So his row gets no team
        // from the tables, and his score comes from the season.
        const std::vector<Card> team = place.index == own ? std::vector<Card>() : teamOf(to.world.tables, rival);
        out.text(rival.name).text(rival.id).int32(place.index + 1);
        out.int32(place.index == own ? season.score : rival.score).blocks8(team, rivalCard).byte(place.status);
    };
    to.send(message::LoadAllianceRank, Fields().int32(counter).int32(season.score).blocks8(places, row));
}

bool isOver(const Season& season) {
    // A season that hasn't begun doesn't count as over, whatever its end holds.
    return !season.ranking.empty() && hasPassed(season.end);
}

/// Sends the ranking. If the season's time is over, the game's next heartbeat closes the season. It isn't closed here,
/// because only the open ranking page handles the message about the season's end, and the page opens only after this
/// answer.
void viewRanking(Session& to, Request&) {
    Season& season = seasonOf(to);
    season.isEndSeen = isOver(season);
    sendRanking(to);
}

void challenge(Session& to, Request& in) {
    constexpr int kOutOfReach = 100021, kNoneLeft = 100006, kForWin = 40, kForLoss = 10;
    const std::string id = in.text();
    Season& season = seasonOf(to);
    const int place = placeOf(season, id), own = placeOf(season, to.player().guid);
    // Own index 13 allows 10, 11 and 12. The first comparison also turns away the player himself
    // and unknown ids.
    if (place >= own || place < own - 3) return to.notify(kOutOfReach);
    if (season.challenges == 0) return to.notify(kNoneLeft);
    // The callbacks capture nothing and find the season through the session, so they don't depend
    // on the places computed above. settle looks up both places again for the same reason.
    offer(to, {.kind = Plain,
               .rivals = {season.ranking[place]},
               .pay = [](Session& to) { --seasonOf(to).challenges; },
               .settle =
                   [](Session& to, const Rival& rival, bool isWon) {
                       Season& season = seasonOf(to);
                       season.score += isWon ? kForWin : kForLoss;
                       const int place = placeOf(season, rival.id), own = placeOf(season, to.player().guid);
                       // The two trade places and nobody else moves: a win from index 13 against
                       // index 10 leaves 11 and 12 as they were. A player who is already ahead of
                       // the rival keeps his place. A loss still earns points, but no place.
                       if (isWon && place < own) std::swap(season.ranking[place], season.ranking[own]);
                       noteDeed(to, Deed::FightInArena);
                   }});
}

void watchTeam(Session& to, Request& in) {
    const std::string id = in.text();
    const auto rival = std::ranges::find(to.world.rivals, id, &Rival::id);
    const Login* login = to.world.findLoginOf(id);
    if (rival == to.world.rivals.end() && !login) throw Malformed("there is no player " + id);
    // An id with a login belongs to a real player, whose team is built from his own cards; a
    // rival's team comes from the tables.
    std::vector<Card> team = login ? teamOf(*to.world.findPlayer(*login)) : teamOf(to.world.tables, *rival);
    if (team.empty()) team.push_back(to.world.findPlayer(*login)->mainCard());
    to.reply(Fields().each8(team, [](Fields& out, const Card& card) { out.int32(card.id).int32(card.level); }));
}

// --- The arena's rewards

enum AwardStatus { OutOfReach, Waiting, Taken };

AwardStatus statusOf(Session& to, int award) {
    const Season& season = seasonOf(to);
    if (season.takenAwards.contains(award)) return Taken;
    // Compares with the highest score of the season, because exchange spends points. With 500
    // points and a price of 200, best becomes 500 and score 300, so an award for 400 points can
    // still be taken.
    return std::max(season.best, season.score) >= to.world.tables.number("ArenaAwardsOnce", award, "RankPoint")
               ? Waiting
               : OutOfReach;
}

Ware wareOf(const engine::Value& award) {
    return {award["ItemType"].asInt() == 1 ? Kind::Card : Kind::Item, award["EncID1"].asInt(),
            award["EncNum1"].asInt()};
}

void sendAwards(Session& to) {
    // Closes a season whose time is over before anything is read, so the reply already describes
    // the new season that seasonOf begins.
    if (isOver(to.player().season)) endSeason(to);
    const Season& season = seasonOf(to);
    to.reply(Fields()
                 .int32(season.score)
                 .int32(secondsUntil(season.end))
                 .blocks8(to.world.tables.ids("ArenaAwardsOnce"),
                          [&](Fields& out, int award) { out.int32(award).int32(statusOf(to, award)); }));
}

void takeAward(Session& to, Request& in) {
    const int award = in.int32();
    const engine::Value& row = to.world.tables.row("ArenaAwardsOnce", award);
    if (row.isNull()) throw Malformed("there is no such reward");
    if (const auto status = statusOf(to, award); status != Waiting) {
        return to.notify(status == Taken ? tip::takenAlready : tip::notYet);
    }
    to.player().season.takenAwards.insert(award);
    give(to, {wareOf(row)});
}

void exchange(Session& to, Request& in) {
    constexpr int kTooFewPoints = 110007;
    const engine::Value& row = to.world.tables.row("ArenaAwards", in.int32());
    const int count = in.int32();
    if (row.isNull() || count != 1) throw Malformed("there is no such exchange");
    Season& season = seasonOf(to);
    if (season.score < row["ScorePrice"].asInt()) return to.notify(kTooFewPoints);
    // Must happen before the price is deducted, or awards that the player has reached but not
    // taken would fall out of reach.
    season.best = std::max(season.best, season.score);
    season.score -= row["ScorePrice"].asInt();
    give(to, {{row["ItemType"].asInt() == 1 ? Kind::Card : Kind::Item, row["ItmeID"].asInt(), row["ItemNum"].asInt()}});
}

// --- Patrol

constexpr int kOnPatrol = 7;

std::vector<Rival> rivalsOnPatrol(const World& world) {
    // The last seven rivals of the world's list are the ones on patrol, so the list must have at
    // least seven.
    return {world.rivals.end() - kOnPatrol, world.rivals.end()};
}

void viewPatrols(Session& to, Request&) {
    to.reply(
        Fields().int32(to.player().patrols).blocks32(rivalsOnPatrol(to.world), [&](Fields& out, const Rival& each) {
            rival(out, each, to.world.tables);
        }));
}

Fields patrolsLeft(Session& to) {
    return Fields().flag(true).int32(to.player().patrols).text("");
}

void meetOnPatrol(Session& to, Request& in) {
    constexpr int kNoneLeft = 100006;
    const std::vector<Rival> rivals = rivalsOnPatrol(to.world);
    const auto met = std::ranges::find(rivals, in.text(), &Rival::id);
    if (met == rivals.end()) throw Malformed("nobody like that is out");
    if (to.player().patrols == 0) return to.refuse(kNoneLeft);
    // This reply still shows the count before the fight. The patrol is charged in pay, which then
    // sends the new count in a message of its own.
    to.reply(patrolsLeft(to));
    offer(to, {.kind = WithClock, .rivals = {*met}, .pay = [](Session& to) {
                   --to.player().patrols;
                   sendPatrolsLeft(to);
               }});
}

}  // namespace

void sendRanking(Session& to) {
    constexpr int kEndsList = -101;
    const Season& season = seasonOf(to);
    sendPlaces(to, season.challenges, placesToSee(season, placeOf(season, to.player().guid)));
    sendPlaces(to, kEndsList, {});
}

void sendPatrolsLeft(Session& to) {
    to.send(message::ChoosePatrol, patrolsLeft(to));
}

bool renewChallenges(Session& to) {
    constexpr int kChallenges = 10;
    // Sets the count to 10 and tells from the old value whether that helped: 4 gives true, 10
    // gives false. useItem decides by this whether the item is used up.
    return std::exchange(seasonOf(to).challenges, kChallenges) < kChallenges;
}

void endSeason(Session& to) {
    constexpr int kKnightOrder = 30013501;
    const int place = placeOf(seasonOf(to), to.player().guid) + 1;
    // Index 2 is place 3 and brings 7 orders; place 10 brings 5, and place 11 brings 3.
    const int orders = place == 1 ? 10 : place <= 3 ? 7 : place <= 10 ? 5 : 3;
    std::vector<Ware> waiting;
    for (const int award : to.world.tables.ids("ArenaAwardsOnce")) {
        if (statusOf(to, award) == Waiting) waiting.push_back(wareOf(to.world.tables.row("ArenaAwardsOnce", award)));
    }
    // The place and the awards still waiting must be collected before this line. Afterwards
    // seasonOf would build a new ranking, in which both are lost.
    to.player().season = {};
    sendByMail(to.player(), "上赛季的积分奖励，替你收着呢。", waiting);
    give(to, {{Kind::Item, kKnightOrder, orders}});
    to.send(message::AddItemNotice, Fields().int32(0).int32(orders).int32(place));
}

void endSeasonInTime(Session& to) {
    // viewRanking sets this flag when it shows a season whose time is over.
    if (to.player().season.isEndSeen) endSeason(to);
}

Answers arenaAnswers() {
    // The requests with reply 0 are answered by notices or by the messages of offer and give, so a
    // refusal has to be a notice too.
    return {
        {{11377, "AllPatrolView"}, viewPatrols},
        {{11379, "ChoosePatrol"}, meetOnPatrol},
        {{11801, "LoadAllianceRank"}, viewRanking, false, nullptr, refuseByNotice},
        {{11803, "LoadRankAwardOnce"}, [](Session& to, Request&) { sendAwards(to); }, false, nullptr, refuseByNotice},
        {{11805, "ReadyAllianceRank", 0}, challenge, false, nullptr, refuseByNotice},
        {{11807, "ReciveAward", 0}, takeAward, false, nullptr, refuseByNotice},
        {{11809, "ExchangeItem", 0}, exchange, false, nullptr, refuseByNotice},
        {{11811, "WatchTeam"}, watchTeam, false, nullptr, refuseByNotice}};
}

}  // namespace practice
