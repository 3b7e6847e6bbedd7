#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/world/Cards.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <set>

// The forge: selling, feeding, evolving and reincarnating cards, teaching them skills, and setting gems into them.

namespace practice {

namespace {

constexpr int kNotFull = 100010;

/// The price for selling a card. The game shows the same price before the player agrees.
int priceOf(Tables& tables, const Card& card) {
    double price = tables.number("CardPropInfo", card.id, "Price");
    for (const auto& [parameter, power] : {std::pair("a", 4), {"b", 3}, {"c", 2}, {"d", 1}}) {
        price += tables.factor(12, parameter) * std::pow(card.level, power);
    }
    return static_cast<int>(price + 0.5);
}

bool isAnyAway(Session& to, const std::vector<std::string>& guids) {
    return std::ranges::any_of(guids, [&](const std::string& guid) { return to.player().isAway(guid); });
}

bool isReborn(Session& to, const Card& card) {
    return to.player().reincarnation.contains(card.guid);
}

/// Returns the cards that the player wants to give away. If one of them has to stay, refuses the request and returns
/// nothing.
std::optional<std::vector<Card>> findLeaving(Session& to, const std::vector<std::string>& guids) {
    if (std::set(guids.begin(), guids.end()).size() != guids.size()) throw Malformed("a card is named twice");
    std::vector<Card> leaving;
    std::ranges::copy_if(to.player().cards, std::back_inserter(leaving), [&](const Card& card) {
        return !card.isMain && !isReborn(to, card) && card.servedCard.empty() && !card.isServed() &&
               std::ranges::count(guids, card.guid) > 0;
    });
    const bool isAway = isAnyAway(to, guids);
    if (!isAway && leaving.size() == guids.size()) return leaving;
    to.refuse(isAway ? tip::cardAway : tip::noCard);
    return {};
}

void sell(Session& to, Request& in) {
    const std::vector<std::string> guids = in.texts8();
    const std::optional<std::vector<Card>> leaving = findLeaving(to, guids);
    if (!leaving) return;
    int coins = 0;
    for (const Card& card : *leaving) coins += priceOf(to.world.tables, card);
    removeCards(to, guids);
    give(to, {{Kind::Item, item::coin, coins}});
    to.reply(Fields().flag(true));
}

/// The experience that a card gets from another card. The game shows the same amount before the player agrees.
int lessonOf(Tables& tables, const Card& pupil, const Card& teacher) {
    constexpr int kLesson = 11;
    Card next = pupil;
    ++next.level;
    grow(tables, next);
    const double skill = tables.number("CardPropInfo", teacher.id, "Quality") * tables.factor(kLesson, "b") +
                         tables.factor(kLesson, "a");
    return static_cast<int>(next.expMax * (double{1} * teacher.level / pupil.level) * skill / 100 + 0.5);
}

/// The price for giving a card experience. It grows with each level by which the card will be above the player's hero.
int priceOfLessons(Session& to, const Card& pupil, int exp) {
    constexpr int kPrice = 13;
    Tables& tables = to.world.tables;
    Card taught = pupil;
    gainExperience(tables, taught, exp);
    const int above = std::max(taught.level - to.player().mainCard().level, 0);
    return static_cast<int>(static_cast<int>(exp * tables.factor(kPrice, "a")) *
                            std::pow(tables.factor(kPrice, "b"), above));
}

/// Gives a card the experience of other cards, which are used up.
void feed(Session& to, Request& in) {
    const std::string guid = in.text();
    const std::vector<std::string> teachers = in.texts8();
    Card* pupil = to.player().findCard(guid);
    if (!pupil || teachers.empty() || std::ranges::count(teachers, guid) > 0) return to.refuse(tip::noCard);
    const std::optional<std::vector<Card>> leaving = findLeaving(to, teachers);
    if (!leaving) return;

    int exp = 0;
    for (const Card& teacher : *leaving) exp += lessonOf(to.world.tables, *pupil, teacher);
    if (!take(to, item::coin, priceOfLessons(to, *pupil, exp))) return to.refuse(tip::tooFewCoins);
    teach(to, *pupil, exp);
    removeCards(to, teachers);
    to.reply(Fields().flag(true).text(guid).int32(exp));
    noteDeed(to, Deed::Feed);
}

/// Drill masters improve a card's skill, and are used up.
void teachSkill(Session& to, Request& in) {
    constexpr int kLessons = 17, kOwnKind = 5, kHighest = 20;
    const std::string guid = in.text();
    const std::vector<std::string> masters = in.texts8();
    Card* pupil = to.player().findCard(guid);
    if (!pupil || !pupil->skill || masters.empty() || std::ranges::count(masters, guid) > 0)
        return to.refuse(tip::noCard);
    const std::optional<std::vector<Card>> leaving = findLeaving(to, masters);
    if (!leaving) return;

    Tables& tables = to.world.tables;
    int exp = 0, price = 0;
    for (const Card& master : *leaving) {
        int lesson = tables.number("CardPropInfo", master.id, "EatExp");
        if (tables.number("CardPropInfo", pupil->id, "Feed") == master.id) lesson *= kOwnKind;
        exp += lesson;
        price += static_cast<int>(
            tables.number("CardPropInfo", master.id, "Quality") * tables.factor(kLessons, "a") * lesson + 0.5);
    }
    if (!take(to, item::coin, price)) return to.refuse(tip::tooFewCoins);
    Skill& taught = *pupil->skill;
    taught.exp += exp;
    while (taught.level < kHighest && taught.exp >= taught.expMax) {
        taught.exp -= taught.expMax;
        ++taught.level;
        const std::string column = "TC" + tables.row("SkillInfo", taught.id)["StuntGrowType"].asText() + "Exp";
        taught.expMax = tables.number("SkillUpgrade", taught.level, column);
    }
    const Skill learned = taught;
    removeCards(to, masters);
    to.reply(Fields().flag(true).text(guid).block(learned, skill));
    noteDeed(to, Deed::TeachSkill);
}

/// The id of the card that is one rank higher in the same evolution line; 0 if there is none.
int nextRankOf(Tables& tables, int id) {
    const int line = tables.number("CardPropInfo", id, "Feed"), rank = tables.number("CardPropInfo", id, "Rank");
    for (const int each : tables.ids("CardPropInfo")) {
        const engine::Value& row = tables.row("CardPropInfo", each);
        if (line > 0 && row["Feed"].asInt() == line && row["Rank"].asInt() == rank + 1) return each;
    }
    return 0;
}

/// Turns two cards of the same evolution line, both at their highest level, into one card of the next rank. The new
/// card gets a part of the second card's values.
void evolve(Session& to, Request& in) {
    constexpr int kEvolution = 16;
    constexpr double kKept = 0.3;
    const std::vector<std::string> guids{in.text(), in.text()};
    const Card* first = to.player().findCard(guids[0]);
    const Card* second = to.player().findCard(guids[1]);
    if (!first || !second || first == second || !first->servedCard.empty() || !second->servedCard.empty())
        return to.refuse(tip::noCard);
    if (isAnyAway(to, guids)) return to.refuse(tip::cardAway);
    const Card base = *first, material = *second;
    Tables& tables = to.world.tables;
    const auto column = [&](const Card& card, const char* name) {
        return tables.number("CardPropInfo", card.id, name);
    };
    const int next = nextRankOf(tables, base.id);
    if (next == 0 || column(base, "Feed") != column(material, "Feed") || isReborn(to, base) || isReborn(to, material))
        return to.refuse(tip::noCard);
    if (base.level < column(base, "LevelLimit") || material.level < column(material, "LevelLimit"))
        return to.refuse(kNotFull);
    const int price =
        static_cast<int>(column(base, "Quality") * tables.factor(kEvolution, "a") * column(base, "Price") + 0.5);
    if (!take(to, item::coin, price)) return to.refuse(tip::tooFewCoins);

    std::vector<Team> teams = to.player().teams;
    removeCards(to, guids);
    Card& evolved = addCard(tables, to.player(), next, base.level);
    evolved.isMain = base.isMain;
    evolved.gems = base.gems;
    evolved.servants = base.servants;
    if (base.skill && evolved.skill) {
        evolved.skill->level = base.skill->level;
        evolved.skill->exp = base.skill->exp;
        evolved.skill->expMax = base.skill->expMax;
    }
    const Values gains{material.hpMax, material.attack, material.defense, material.intelligence, material.agile};
    for (std::size_t i = 0; i < gains.size(); ++i) {
        evolved.trained[i] = base.trained[i] + static_cast<int>(gains[i] * kKept);
    }
    grow(tables, evolved);
    Fields answer = Fields().flag(true).block(evolved, card);
    for (int i = 0; i < 5; ++i)
        answer.block(Properties{}, [](Fields& out, const Properties& none) { out.blocks8(none, property); });
    to.reply(answer);

    // The servants of the first card now serve the evolved card. The servants of the second card are free.
    for (Card& servant : to.player().cards) {
        if (servant.servedCard == base.guid) servant.servedCard = evolved.guid;
        if (servant.servedCard != material.guid) continue;
        servant.servedCard.clear();
        tellValues(to, servant);
    }
    // The evolved card takes the first card's places in the teams.
    for (std::size_t i = 0; i < teams.size(); ++i) {
        for (const auto places : {&Team::cards, &Team::substitutes}) {
            const auto place = std::ranges::find(teams[i].*places, base.guid);
            if (place == (teams[i].*places).end()) continue;
            (to.player().teams[i].*places)[place - (teams[i].*places).begin()] = evolved.guid;
            tellTeam(to, to.player().teams[i]);
        }
    }
    noteDeed(to, Deed::Evolve);
}

/// Sets gems into a card.
void empower(Session& to, Request& in) {
    constexpr int kMostAtOnce = 8, kMostOfAColour = 99;
    const std::string guid = in.text();
    std::map<std::string, int> wanted;
    for (int kinds = in.byte(); kinds > 0; --kinds) {
        const std::string stack = in.text();
        wanted[stack] += in.byte();
    }
    Card* target = to.player().findCard(guid);
    if (!target) return to.refuse(tip::noCard);
    std::vector<Ware> gems;
    int count = 0;
    for (const auto& [stack, amount] : wanted) {
        const auto found = std::ranges::find(to.player().bag, stack, &Stack::guid);
        constexpr int kGem = 1;
        if (found == to.player().bag.end() || to.world.tables.number("ItemInfo", found->id, "ItemType") != kGem)
            return to.refuse(tip::noItem);
        if (found->count < amount) return to.refuse(tip::tooFewItems);
        gems.push_back({Kind::Item, found->id, amount});
        count += amount;
    }
    if (count == 0 || count > kMostAtOnce) throw Malformed("nobody sets " + std::to_string(count) + " gems");
    std::map<int, int> set = target->gems;
    for (const Ware& gem : gems) set[gem.id] += gem.count;
    if (std::ranges::any_of(set, [](const auto& gem) { return gem.second > kMostOfAColour; })) {
        return to.refuse(tip::noRoomForGem);
    }

    const Card before = *target;
    for (const Ware& gem : gems) take(to, gem.id, gem.count);
    target->gems = set;
    grow(to.world.tables, *target);
    const Properties gained{
        {"hp", target->hpMax - before.hpMax},          {"attack", target->attack - before.attack},
        {"defense", target->defense - before.defense}, {"intelligence", target->intelligence - before.intelligence},
        {"agile", target->agile - before.agile},       {"combatpower", target->combatPower - before.combatPower}};
    to.reply(Fields().flag(true).block(*target, card).block(gained, [](Fields& out, const Properties& all) {
        out.blocks8(all, property);
    }));
    noteDeed(to, Deed::SetGem, count);
}

// --- Reincarnation: each step uses up one of eight cards, and brings a new one for it. A place that the player leaves
// empty counts as a card of the lowest quality.

constexpr int kPlaces = 8;

/// Ends the reincarnation: removes the cards that it has used up, and frees the others.
void endReincarnation(Session& to) {
    Reincarnation& state = to.player().reincarnation;
    const std::vector<std::string> used = std::exchange(state.used, {});
    state.steps = 0;
    state.cards.clear();
    if (!used.empty()) removeCards(to, used);
}

int priceOfStep(Session& to) {
    constexpr int kRebirth = 14;
    double price = 0;
    for (const std::string& guid : to.player().reincarnation.cards) {
        const int quality = to.world.tables.number("CardPropInfo", to.player().findCard(guid)->id, "Quality");
        if (quality > 1) price += to.world.tables.factor(kRebirth, std::to_string(quality));
    }
    return static_cast<int>(price);
}

/// Picks a new card. Its quality is that of the used card, or one higher.
int rebornFrom(Session& to, int quality) {
    Tables& tables = to.world.tables;
    std::vector<int> choice = tables.ids("CardPropInfo");
    std::erase_if(choice, [&](int id) {
        const engine::Value& row = tables.row("CardPropInfo", id);
        const int reached = row["Quality"].asInt();
        return row["CardUsage"].asInt() != 1 || row["Rank"].asInt() != 1 || reached < quality || reached > quality + 1;
    });
    return choice[to.world.dice() % choice.size()];
}

void reincarnate(Session& to, Request& in) {
    constexpr int kCancel = -100;
    const int steps = in.int32();
    std::vector<std::string> named = in.texts8();
    Reincarnation& state = to.player().reincarnation;
    // Some of the cards may have left with their team since the last step.
    if (isAnyAway(to, steps == kCancel ? state.used : state.cards)) return to.refuse(tip::cardAway);
    if (steps == kCancel) {
        endReincarnation(to);
        return to.send(message::ReincarnateEndResult);
    }
    if (steps != state.steps || named.size() < kPlaces) throw Malformed("that isn't the next step");
    std::erase(named, "1000");
    if (state.steps == 0) {
        const auto chosen = findLeaving(to, named);
        if (!chosen) return;
        if (chosen->size() < 3) return to.refuse(tip::noCard);
        state.cards = named;
    }
    if (state.freeSteps > 0) {
        --state.freeSteps;
    } else if (!take(to, item::allianceCoin, priceOfStep(to))) {
        if (state.steps == 0) state.cards.clear();
        return to.refuse(tip::tooFewAllianceCoins);
    }

    std::vector<std::string> left = state.cards;
    std::erase_if(left, [&](const std::string& guid) { return std::ranges::count(state.used, guid) > 0; });
    const int strangers =
        kPlaces - static_cast<int>(state.cards.size()) - (state.steps - static_cast<int>(state.used.size()));
    const std::size_t lot = to.world.dice() % (left.size() + static_cast<std::size_t>(std::max(strangers, 0)));
    const std::string gone = lot < left.size() ? left[lot] : "1000";
    const int quality =
        lot < left.size() ? to.world.tables.number("CardPropInfo", to.player().findCard(gone)->id, "Quality") : 1;
    if (lot < left.size()) state.used.push_back(gone);
    const int reborn = rebornFrom(to, quality);
    give(to, {{Kind::Card, reborn}});
    if (++state.steps == kPlaces) endReincarnation(to);
    to.reply(Fields().flag(true).int32(state.steps).int32(state.freeSteps).int32(0).text(gone).int32(reborn));
    noteDeed(to, Deed::Reincarnate);
}

/// Sends how many steps of the reincarnation are done, and which cards take part.
void viewReincarnation(Session& to, Request&) {
    const Reincarnation& state = to.player().reincarnation;
    to.reply(
        Fields().int32(state.steps).int32(state.freeSteps).int32(0).int32(0).texts16(state.cards).texts16(state.used));
}

}  // namespace

Answers forgeAnswers() {
    return {{{11153, "SkillUpgrade", message::SkillUpgrade}, teachSkill},
            {{11155, "Evolve"}, evolve},
            {{11157, "SellCards", message::SellCardsResult}, sell},
            {{11159, "Empower"}, empower},
            {{11169, "EatExp"}, feed},
            {{11171, "ReincarnateInit"}, viewReincarnation},
            {{11173, "Reincarnate"}, reincarnate}};
}

}  // namespace practice
