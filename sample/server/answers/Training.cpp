/*
 * Improves a single card in two ways. A training rolls changes and keeps them on the card as an
 * offer, which a second request accepts or drops. A servant is another card that lends a share of
 * its values to the card it serves. This link is stored twice, as `servant` in the place and as
 * `servedCard` on the servant, and `placeServant` changes both together. `tellPlace` then
 * recalculates the gains, so it has to run after the level or the servant has changed.
 */
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"

#include <algorithm>
#include <numeric>

// Trainings and servants, which improve a single card.

namespace practice {

namespace {

constexpr int kTooLow = 100005, kCantGoOn = 100010;

// --- Trainings

/// The most that a value can lose and gain, for each kind of training.
constexpr std::array<std::pair<int, int>, 4> kTrainings{{{0, 2}, {3, 5}, {8, 12}, {20, 24}}};

void train(Session& to, Request& in) {
    Card* card = to.player().findCard(in.text());
    const int way = in.int32();
    if (way < 1 || way > std::ssize(kTrainings)) throw Malformed("there is no training " + std::to_string(way));
    if (!card) return to.refuse(tip::noCard);
    if (card->potential <= 0) return to.refuse(kCantGoOn);
    if (!take(to, item::trainingPill, 1)) return to.refuse(tip::tooFewItems);

    const auto [loss, gain] = kTrainings[way - 1];
    Training training{.potential = card->potential};
    for (int& change : training.change) {
        // Gives a value from `-loss` to `gain`. Way 2 has 3 and 5: the remainder is 0 to 8, the
        // change -3 to 5.
        change = static_cast<int>(to.world.dice() % (loss + gain + 1)) - loss;
        // Rises are paid from the potential, and losses give nothing back. With a potential of 4,
        // a roll of 5 becomes 4, and later rises in this training become 0.
        change = std::min(change, training.potential);
        training.potential -= std::max(change, 0);
    }
    // Only an offer: the card's own potential and values are still the old ones. Another training
    // replaces an offer that wasn't settled.
    card->training = training;
    Fields answer = Fields().flag(true).text("");
    for (const int change : training.change) answer.int32(change);
    to.reply(answer.int32(training.potential));
}

void settleTraining(Session& to, Request& in) {
    const bool keeps = in.flag();
    Card* card = to.player().findCard(in.text());
    if (!card || !card->training) return to.refuse(tip::noCard);
    // Removes the offer whether or not it is kept, so a second request to settle it is refused.
    const Training training = *std::exchange(card->training, std::nullopt);
    if (keeps) {
        std::ranges::transform(card->trained, training.change, card->trained.begin(), std::plus());
        card->potential = training.potential;
        tellValues(to, *card);
    }
    to.reply(Fields().flag(true).text(""));
}

// --- Servants

/// The row of CardServa for a level of a place; 0 beyond the last level.
int stepOf(Session& to, int place, int step) {
    // Place 2 at level 3 has the id 15010203.
    const int id = 15010000 + 100 * place + step;
    return std::ranges::count(to.world.tables.ids("CardServa"), id) ? id : 0;
}

void servantPlace(Session& to, Fields& out, const Card& card, int place) {
    const ServantPlace& state = card.servants[place - 1];
    // A closed place has level 0 and shows the row of level 1. The servant's guid follows only if
    // the flag is true.
    out.int32(stepOf(to, place, std::max(state.level, 1))).flag(state.level > 0);
    if (state.level > 0) out.text(state.servant);
    out.byte(state.level).blocks8(propertiesOf(state.gains), property);
}

/// Calculates what the servant at a place adds to a card, and tells the game. To be called after each change of the
/// place or of its servant.
void tellPlace(Session& to, Card& card, int place) {
    ServantPlace& state = card.servants[place - 1];
    // Without a servant the gains stay cleared, so emptying a place also takes away what it added.
    state.gains = {};
    if (const Card* servant = to.player().findCard(state.servant)) {
        const int share = to.world.tables.number("CardServa", stepOf(to, place, state.level), "AttributeAdd");
        state.gains = {servant->hpMax, servant->attack, servant->defense, servant->intelligence, servant->agile};
        // The share counts in ten-thousandths and the result is cut to a whole number: 800 at a
        // share of 1500 gives 120.
        for (int& gain : state.gains) gain = gain * share / 10000;
    }
    tellValues(to, card);
    to.send(message::ServantUpdatePosition,
            Fields().text("").block(place, [&](Fields& out, int number) { servantPlace(to, out, card, number); }));
}

void viewServants(Session& to, Request& in) {
    const Card* card = to.player().findCard(in.text());
    if (!card) throw Malformed("there is no such card");
    std::array<int, 6> places;
    std::iota(places.begin(), places.end(), 1);
    to.reply(Fields().text(card->guid).blocks8(places, [&](Fields& out, int place) {
        servantPlace(to, out, *card, place);
    }));
}

int placeIn(Request& in, const Card* card) {
    const int place = in.int32();
    // The number is read even without a card, so that the next field is read from the right
    // position. It is unchecked then, and callers must refuse a missing card before they use it as
    // an index.
    if (card && (place < 1 || place > std::ssize(card->servants))) {
        throw Malformed("there is no place " + std::to_string(place));
    }
    return place;
}

/// Opens a servant's place, or raises its level.
void raisePlace(Session& to, Request& in) {
    Card* card = to.player().findCard(in.text());
    const int place = placeIn(in, card);
    if (!card) return to.refuse(tip::noCard);
    ServantPlace& state = card->servants[place - 1];
    // Opening is the step from level 0 to 1, so it takes the same path as a raise. Beyond the last
    // level this is 0.
    const int next = stepOf(to, place, state.level + 1);
    if (next == 0) return to.refuse(kCantGoOn);
    Tables& tables = to.world.tables;
    if (card->level < tables.number("CardServa", next, "CharLevel")) return to.refuse(kTooLow);
    const int money = tables.number("CardServa", next, "CoinType") == 1 ? item::coin : item::allianceCoin;
    if (!take(to, money, tables.number("CardServa", next, "Price"))) return to.refuse(tooFewOf(money));
    ++state.level;
    to.reply(Fields().flag(true));
    tellPlace(to, *card, place);
}

bool isInTeam(Session& to, const std::string& guid) {
    return std::ranges::any_of(to.player().teams, [&](const Team& team) { return team.contains(guid); });
}

/// Puts the servant with this guid at a place. With an empty guid, clears the place.
void placeServant(Session& to, Request& in) {
    Card* card = to.player().findCard(in.text());
    const int place = placeIn(in, card);
    const std::string guid = in.text();
    Card* servant = to.player().findCard(guid);
    if (!card || (!servant && !guid.empty())) return to.refuse(tip::noCard);
    ServantPlace& state = card->servants[place - 1];
    if (state.level == 0) return to.refuse(kCantGoOn);
    const Reincarnation& ring = to.player().reincarnation;
    const bool isReborn = ring.contains(card->guid) || ring.contains(guid);
    // These rules apply only to placing a servant; an empty guid clears the place regardless. A
    // card that already serves is refused even at its present place.
    if (servant && (servant == card || servant->isMain || !servant->servedCard.empty() || isReborn)) {
        return to.refuse(tip::cardAway);
    }
    if (servant && isInTeam(to, guid)) {
        return to.refuse(to.player().isAway(guid) ? tip::cardAway : tip::cardInTeam);
    }
    // The former servant is released first, or it would still count as serving and couldn't be
    // placed again.
    if (Card* before = to.player().findCard(state.servant)) {
        before->servedCard.clear();
        tellValues(to, *before);
    }
    if (servant) {
        servant->servedCard = card->guid;
        tellValues(to, *servant);
    }
    state.servant = guid;
    to.reply(Fields().flag(true));
    tellPlace(to, *card, place);
}

}  // namespace

Answers trainingAnswers() {
    return {{{11179, "CardExtr"}, train},
            {{11181, "CardExtrSave"}, settleTraining},
            {{12101, "ServantView"}, viewServants},
            {{12103, "ServantOpenPosition"}, raisePlace},
            {{12107, "ServantAddOrUpdate"}, placeServant}};
}

}  // namespace practice
