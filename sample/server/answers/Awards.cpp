/*
 * Works out which awards a player can take, lists them and hands them out. For login and level
 * awards, one function per table derives the state from the player's progress and the set of
 * awards already taken; the lists and takeAward both rely on it, so they agree. Online awards need
 * just a counter and a due time, and the face-down cards a count of turns. Each handler records
 * that an award is used up before it replies, and gives the things last.
 */
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"

#include <cstdlib>

// Awards for logging in, for staying in the game and for reaching levels.

namespace practice {

namespace {

enum AwardState { NotYet, Ready, Taken };

AwardState stateOf(bool isReached, bool isTaken) {
    // Taken is tested first, so an award that has been taken is never offered again.
    return isTaken ? Taken : isReached ? Ready : NotYet;
}

AwardState loginAwardState(Session& to, int days) {
    // The award's number is also the count of days it needs. After 3 days, awards 1 to 3 are Ready
    // unless taken, and 4 is NotYet.
    return stateOf(days <= to.player().loginDays, to.player().takenLoginAwards.contains(days));
}

AwardState levelAwardState(Session& to, int award) {
    const int level = to.world.tables.number("LevelAwards", award, "Level");
    // The level of the main card counts as the player's level.
    return stateOf(to.player().mainCard().level >= level, to.player().takenLevelAwards.contains(award));
}

/// The awards of a table, each with its state.
auto awardsIn(Session& to, const char* table, AwardState (*stateOf)(Session&, int)) {
    // Here stateOf is the parameter, which hides the function of the same name above.
    return Fields().blocks32(to.world.tables.ids(table),
                             [&](Fields& out, int award) { out.int32(award).byte(stateOf(to, award)); });
}

Fields loginAwards(Session& to) {
    return Fields().int32(to.player().loginDays).add(awardsIn(to, "LoginAward", loginAwardState));
}

void viewOnlineAward(Session& to) {
    const Player& player = to.player();
    const int awards = static_cast<int>(to.world.tables.ids("OnlineAward").size());
    to.send(message::OnlineAwardView, Fields()
                                          .int32(player.onlineAward)
                                          .int32(secondsUntil(player.onlineAwardDue))
                                          .flag(player.onlineAward < awards));
}

/// Gives the player an award from a table, and adds it to `taken`.
void takeAward(Session& to, const char* table, const char* column, int award, AwardState state, std::set<int>& taken) {
    if (to.world.tables.row(table, award).isNull()) throw Malformed("there is no award " + std::to_string(award));
    // Refusals begin with the award's number, as the successful reply does, so the game can tell
    // which award is meant.
    if (state == NotYet) return to.refuse(Fields().int32(award), tip::notYet);
    if (state == Taken) return to.refuse(Fields().int32(award), tip::takenAlready);
    // `taken` is the player's own set, so the next request for this award finds the state Taken.
    taken.insert(award);
    to.reply(Fields().int32(award).flag(true));
    give(to, to.world.tables.wares(table, award, column));
}

void takeOnlineAward(Session& to, Request& in) {
    Player& player = to.player();
    const int award = in.int32();
    // Just the award whose turn it is can be taken. Earlier and later numbers are refused alike,
    // and so is a number without a row, which is where the counter arrives after the last award.
    if (award != player.onlineAward || to.world.tables.row("OnlineAward", award).isNull())
        return to.refuse(tip::takenAlready);
    if (player.onlineAwardDue > Clock::now()) return to.refuse(tip::notYet);

    // For each award, the player waits a minute longer than for the one before.
    player.onlineAwardDue = Clock::now() + std::chrono::minutes(award);
    // `award` keeps the old number, so the things given below still belong to the award just
    // taken. After award 3, the next one is due in 3 minutes and the counter stands at 4.
    ++player.onlineAward;
    to.reply(Fields().flag(true));
    give(to, to.world.tables.wares("OnlineAward", award, "AwardItem"));
}

/// The rewards on the face-down cards. The player may turn over some of these cards.
const std::vector<Ware> kHidden{
    {Kind::Item, item::coin, 3000}, {Kind::Item, 30013601, 1}, {Kind::Item, 30013101, 3},
    {Kind::Card, 12011010, 1},      {Kind::Item, 30013201, 1}, {Kind::Item, item::allianceCoin, 50},
    {Kind::Item, 30012201, 2},      {Kind::Item, 30013602, 1}, {Kind::Item, 30016001, 5}};

void turnCard(Session& to, Request& in) {
    const std::string place = in.text();  // the card's index and a separator, such as "3#"
    const std::vector<int> places = numbersIn(place);
    // The cast turns a negative number into a huge one, so this comparison refuses it too. The
    // nine rewards allow the indexes 0 to 8.
    if (places.size() != 1 || static_cast<std::size_t>(places[0]) >= kHidden.size())
        throw Malformed("there is no card " + place);
    if (to.player().turnableCards == 0) return to.refuse(tip::takenAlready);
    --to.player().turnableCards;
    to.reply(Fields().flag(true));
    give(to, {kHidden[places[0]]});
}

}  // namespace

void sendDailyAwards(Session& to) {
    to.send(message::LoginAwardView, loginAwards(to));
    viewOnlineAward(to);
}

void offerRewardCards(Session& to) {
    const int cards = to.player().turnableCards;
    if (cards == 0) return to.send(message::ContinueLoginAwardView, Fields().flag(false));
    // The rewards go out in the order of kHidden, and turnCard applies the game's index to the
    // same list.
    to.send(message::ContinueLoginAwardView, Fields().flag(true).int32(cards).blocks32(kHidden, ware));
}

void addTimeInGame(Session& to, int seconds) {
    // Moving the due time back has the same effect as waiting: an award due in 100 seconds is due
    // in 70 after adding 30. A due time in the past does no harm, as takeOnlineAward just compares
    // it with the present.
    to.player().onlineAwardDue -= std::chrono::seconds(seconds);
    viewOnlineAward(to);
}

Answers awardAnswers() {
    const auto award = [](Session&, Request& in) { return Fields().int32(in.int32()); };
    return {
        {{11941, "LoginAwardView"}, [](Session& to, Request&) { to.reply(loginAwards(to)); }},
        {{11943, "LoginAwardRecieve"},
         [](Session& to, Request& in) {
             // Read into a variable first, because the number is needed several times below and
             // each read moves on in the request.
             const int days = in.int32();
             takeAward(to, "LoginAward", "EncorageItem", days, loginAwardState(to, days), to.player().takenLoginAwards);
         },
         false,
         award},
        {{11945, "OnlineAwardView"}, [](Session& to, Request&) { viewOnlineAward(to); }},
        {{11947, "OnlineAwardRecieve"}, takeOnlineAward},
        {{11951, "ContinueLoginAwardRec"}, turnCard},
        {{11955, "LevelAwardView"},
         [](Session& to, Request&) { to.reply(awardsIn(to, "LevelAwards", levelAwardState)); }},
        {{11957, "LevelAwardRecieve"},
         [](Session& to, Request& in) {
             const int award = in.int32();
             takeAward(to, "LevelAwards", "AwardItem", award, levelAwardState(to, award), to.player().takenLevelAwards);
         },
         false,
         award}};
}

}  // namespace practice
