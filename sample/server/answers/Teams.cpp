#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/fights/Battle.h"
#include "sample/server/world/Cards.h"

#include <algorithm>
#include <functional>
#include <set>

namespace practice {

namespace {

/// The team that a request names.
Team& teamIn(Session& to, const std::string& guid) {
    const auto team = std::ranges::find(to.player().teams, guid, &Team::guid);
    if (team == to.player().teams.end()) throw Malformed("there is no team " + guid);
    return *team;
}

/// The place in the team that a card leaves or takes; null if the card comes from outside or leaves the team.
std::string* placeIn(Team& team, int place, bool isSubstitute) {
    constexpr int kOutside = 255;
    if (place == kOutside) return nullptr;
    if (place < 1 || place > std::ssize(team.cards)) throw Malformed("there is no place " + std::to_string(place));
    return &(isSubstitute ? team.substitutes : team.cards)[place - 1];
}

/// Moves a card within the team, into it or out of it. If another card is at the new place, that card takes the old
/// place, or leaves the team.
void moveCard(Session& to, Request& in) {
    Team& team = teamIn(to, in.text());
    const int fromPlace = in.byte();
    std::string* const from = placeIn(team, fromPlace, in.flag());
    const std::string card = in.text();
    const int toPlace = in.byte();
    std::string* const target = placeIn(team, toPlace, in.flag());

    // The team may have changed after the game sent this request.
    const bool isElsewhere = from && *from != card;
    if (isElsewhere || !to.player().findCard(card)) return to.refuse(tip::noCard);
    // A card that is in this team may move or leave it, even while it is away with another team.
    const bool isTaken = !from && (team.contains(card) || to.player().isAway(card));
    if (isTaken || to.player().isAway(team)) return to.refuse(tip::cardAway);

    const std::string replaced = target ? std::exchange(*target, card) : std::string();
    if (from) *from = replaced;
    tellTeam(to, team);
}

/// Whether the card can be in the team. Cards that are in it already may stay, even while they are away with another
/// team. Only the player's own hero can be in several teams.
bool isFreeFor(Session& to, const Team& team, const Card& card) {
    const bool isElsewhere = std::ranges::any_of(to.player().teams, [&](const Team& other) {
        return other.contains(card.guid) && (!card.isMain || to.player().isAway(other));
    });
    return (!isElsewhere || team.contains(card.guid)) && card.servedCard.empty() &&
           !isDrillMaster(to.world.tables, card.id);
}

bool hasHeroOf(Session& to, const Team& team, const Card& card) {
    return std::ranges::any_of(to.player().cards, [&](const Card& each) {
        return team.contains(each.guid) && heroOf(to.world.tables, each.id) == heroOf(to.world.tables, card.id);
    });
}

/// The cards that can be in a team, the strongest first, and each hero only once.
std::vector<Card> freeCards(Session& to, const Team& team) {
    std::vector<Card> free = to.player().cards;
    std::erase_if(free, [&](const Card& card) { return !isFreeFor(to, team, card); });
    std::ranges::stable_sort(free, std::greater(), &Card::combatPower);
    std::set<int> heroes;
    std::erase_if(free, [&](const Card& card) { return !heroes.insert(heroOf(to.world.tables, card.id)).second; });
    return free;
}

/// Fills a team with the strongest free cards. The next strongest card becomes the substitute at the second place.
void arrange(Session& to, Request& in) {
    Team& team = teamIn(to, in.text());
    if (to.player().isAway(team)) return to.refuse(tip::cardAway);

    std::vector<Card> free = freeCards(to, team);
    team.cards = team.substitutes = {};
    const std::size_t places = to.world.tables.number("FormationInfo", team.formation, "MaxUnitCount");
    if (free.size() > places) team.substitutes[1] = free[places].guid;
    free.resize(std::min(free.size(), places));
    std::ranges::transform(free, team.cards.begin(), &Card::guid);
    tellTeam(to, team);
}

/// Prepares the team for a formation with only `count` places: moves the cards from the other places to free ones. If
/// no place is free, the card leaves the team until a formation has its old place again.
void closeRanks(Places& places, Places& withoutPlace, int count) {
    const auto end = places.begin() + count;
    for (auto card = end; card != places.end(); ++card) {
        if (const auto free = std::find(places.begin(), end, ""); free != end) std::swap(*free, *card);
        if (!card->empty()) withoutPlace[card - places.begin()] = std::exchange(*card, "");
    }
}

/// Brings back the cards that had no place in a smaller formation. A card stays out if its place is taken by now, if
/// the team has another card of the same hero, or if the card isn't free any more, for example because it has joined
/// another team.
void openRanks(Session& to, const Team& team, Places& places, Places& withoutPlace, int count) {
    for (int i = 0; i < count; ++i) {
        const std::string guid = std::exchange(withoutPlace[i], "");
        const Card* card = to.player().findCard(guid);
        const bool isThere = card && !hasHeroOf(to, team, *card);
        if (isThere && places[i].empty() && isFreeFor(to, team, *card)) places[i] = guid;
    }
}

void changeFormation(Session& to, Request& in) {
    Team& team = teamIn(to, in.text());
    const int formation = in.int32();
    if (std::ranges::count(to.player().formations, formation) == 0) return to.refuse(tip::notYet);
    if (to.player().isAway(team)) return to.refuse(tip::cardAway);
    team.formation = formation;
    to.reply(Fields().flag(true).byte(0).int32(formation));
    const Team before = team;
    const int places = to.world.tables.number("FormationInfo", formation, "MaxUnitCount");
    closeRanks(team.cards, team.cardsWithoutPlace, places);
    closeRanks(team.substitutes, team.substitutesWithoutPlace, places);
    openRanks(to, team, team.cards, team.cardsWithoutPlace, places);
    openRanks(to, team, team.substitutes, team.substitutesWithoutPlace, places);
    if (team.cards != before.cards || team.substitutes != before.substitutes) tellTeam(to, team);
}

void chooseDefault(Session& to, Request& in) {
    to.player().defaultTeam = teamIn(to, in.text()).guid;
    to.reply(Fields().flag(true).text(to.player().defaultTeam));
}

/// Answers whether the team for a stage, for looting or for a patrol can leave.
void check(Session& to, Request& in) {
    const int purpose = in.byte();
    enum { Stage, Looting, Patrol };
    if (purpose > Patrol) throw Malformed("there is no purpose " + std::to_string(purpose));
    const Team& team = purpose == Stage ? to.player().mainTeam() : to.player().teams[purpose];
    const int stepsAway = purpose == Looting  ? to.player().loot.steps
                          : purpose == Patrol ? to.player().patrol.steps
                                              : 0;
    if (stepsAway > 0) return to.refuse(Fields().byte(purpose), tip::cardAway);
    if (!hasFighters(to.world.tables, team)) return to.refuse(Fields().byte(purpose), tip::nobodyInTeam);
    to.reply(Fields().byte(purpose).flag(true).int32(0));
}

}  // namespace

void sendTeams(Session& to) {
    to.send(message::LoadGameQueueData, Fields().text(to.player().defaultTeam).blocks8(to.player().teams, team));
}

Answers teamAnswers() {
    return {{{11203, "SwitchDefaultQueue", message::SwitchDefaultQueue}, chooseDefault},
            {{11205, "ChangeCardPosition", message::UpdateQueueData}, moveCard},
            {{11207, "AutoSortCards", message::UpdateQueueData}, arrange},
            {{11209, "SwitchFormation"}, changeFormation},
            {{11343, "CheckQueue"}, check, false, [](Session&, Request& in) { return Fields().byte(in.byte()); }}};
}

}  // namespace practice
