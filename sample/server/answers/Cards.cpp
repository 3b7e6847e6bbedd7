#include "sample/server/world/Cards.h"
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Missions.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <set>

// How cards come to the player, and how they leave.

namespace practice {

namespace {

struct Pool {
    std::string title;
    std::string text;
    int worst;  ///< quality
    int best;
};

/// By the ids of the table that tells what they cost.
const std::map<int, Pool> kPools{{1, {"点一支灯芯", "谁先看见谁先来。", 1, 3}},
                                 {2, {"点一支金灯芯", "烧得慢，照得远，来的人也远。", 3, 5}},
                                 {3, {"联盟的旧名册", "名册上的人，给联盟币就来。", 2, 4}}};

std::vector<int> cardsIn(Tables& tables, const Pool& pool) {
    std::vector<int> cards = tables.ids("CardPropInfo");
    std::erase_if(cards, [&](int id) {
        const engine::Value& row = tables.row("CardPropInfo", id);
        const int quality = row["Quality"].asInt();
        return row["CardUsage"].asInt() != 1 || row["Rank"].asInt() != 1 || quality < pool.worst || quality > pool.best;
    });
    return cards;
}

std::string join(const auto& ids) {
    std::string text;
    for (const int id : ids) text += (text.empty() ? "" : ",") + std::to_string(id);
    return text;
}

void viewPools(Session& to, Request&) {
    constexpr int kAtOnce = 10;
    Tables& tables = to.world.tables;
    to.reply(Fields().text("").blocks8(kPools, [&](Fields& out, const auto& entry) {
        const auto& [id, pool] = entry;
        const engine::Value& row = tables.row("DrawoffCardStyle", id);
        const int price = row["CostNum"].asInt();
        out.int32(id).int32(row["CostItem"].asInt()).int32(price);
        const std::string coin = tables.row("ItemInfo", row["CostItem"].asInt())["Name"].asText();
        out.text(pool.title).text(pool.text).text("每次" + coin + "×" + std::to_string(price));
        out.flag(true).int16(kAtOnce).text(join(cardsIn(tables, pool))).byte(0).flag(false);
    }));
}

void draw(Session& to, Request& in) {
    const int id = in.int32(), count = in.byte();
    const auto pool = kPools.find(id);
    if (pool == kPools.end() || count == 0) throw Malformed("there is nothing to draw");
    const engine::Value& row = to.world.tables.row("DrawoffCardStyle", id);
    std::vector<Card>& cards = to.player().cards;
    if (cards.size() + count > kCardCapacity) return to.refuse(tip::tooManyCards);
    if (!take(to, row["CostItem"].asInt(), count * row["CostNum"].asInt())) return to.refuse(tip::tooFewItems);

    const std::vector<int> choice = cardsIn(to.world.tables, pool->second);
    std::vector<Ware> drawn;
    for (int i = 0; i < count; ++i) drawn.push_back({Kind::Card, choice[to.world.dice() % choice.size()]});
    // The game has to know the cards before it shows them.
    give(to, drawn);
    std::vector<std::string> guids;
    std::transform(cards.end() - count, cards.end(), std::back_inserter(guids),
                   [](const Card& card) { return card.guid; });
    to.reply(Fields().flag(true).texts8(guids).flag(false));
    noteDeed(to, Deed::Recruit, count);
}

/// What the forge shows as the price before the player agrees.
int priceOf(Tables& tables, const Card& card) {
    double price = tables.number("CardPropInfo", card.id, "Price");
    for (const auto& [parameter, power] : {std::pair("a", 4), {"b", 3}, {"c", 2}, {"d", 1}}) {
        price += tables.factor(12, parameter) * std::pow(card.level, power);
    }
    return static_cast<int>(price + 0.5);
}

/// The cards that the player wants to part with; nothing when one of them has to stay.
std::optional<std::vector<Card>> findLeaving(Session& to, const std::vector<std::string>& guids) {
    if (std::set(guids.begin(), guids.end()).size() != guids.size()) throw Malformed("a card is named twice");
    std::vector<Card> leaving;
    std::ranges::copy_if(to.player().cards, std::back_inserter(leaving), [&](const Card& card) {
        return !card.isMain && card.master.empty() && !card.isServed() && std::ranges::count(guids, card.guid) > 0;
    });
    if (leaving.size() != guids.size()) return {};
    return leaving;
}

void sell(Session& to, Request& in) {
    const std::vector<std::string> guids = in.texts8();
    const std::optional<std::vector<Card>> leaving = findLeaving(to, guids);
    if (!leaving) return to.refuse(tip::noCard);
    int coins = 0;
    for (const Card& card : *leaving) coins += priceOf(to.world.tables, card);
    removeCards(to, guids);
    give(to, {{Kind::Item, item::coin, coins}});
    to.reply(Fields().flag(true));
}

/// What the forge promises when one card learns from another.
int lessonOf(Tables& tables, const Card& pupil, const Card& teacher) {
    constexpr int kLesson = 11;
    Card next = pupil;
    ++next.level;
    grow(tables, next);
    const double skill = tables.number("CardPropInfo", teacher.id, "Quality") * tables.factor(kLesson, "b") +
                         tables.factor(kLesson, "a");
    return static_cast<int>(next.expMax * (double{1} * teacher.level / pupil.level) * skill / 100 + 0.5);
}

/// Its price grows with every level that the pupil then has above the role.
int priceOfLessons(Session& to, const Card& pupil, int exp) {
    constexpr int kPrice = 13;
    Tables& tables = to.world.tables;
    Card taught = pupil;
    gainExperience(tables, taught, exp);
    const int above = std::max(taught.level - to.player().mainCard().level, 0);
    return static_cast<int>(static_cast<int>(exp * tables.factor(kPrice, "a")) *
                            std::pow(tables.factor(kPrice, "b"), above));
}

/// One card gets the experience of others, which leave.
void feed(Session& to, Request& in) {
    const std::string guid = in.text();
    const std::vector<std::string> teachers = in.texts8();
    std::vector<Card>& cards = to.player().cards;
    const auto pupil = std::ranges::find(cards, guid, &Card::guid);
    if (pupil == cards.end() || teachers.empty() || std::ranges::count(teachers, guid) > 0)
        return to.refuse(tip::noCard);
    const std::optional<std::vector<Card>> leaving = findLeaving(to, teachers);
    if (!leaving) return to.refuse(tip::noCard);

    int exp = 0;
    for (const Card& teacher : *leaving) exp += lessonOf(to.world.tables, *pupil, teacher);
    if (!take(to, item::coin, priceOfLessons(to, *pupil, exp))) return to.refuse(tip::tooFewCoins);
    teach(to, *pupil, exp);
    removeCards(to, teachers);
    to.reply(Fields().flag(true).text(guid).int32(exp));
    noteDeed(to, Deed::Feed);
}

}  // namespace

Answers cardAnswers() {
    return {{11157, "SellCards", 11164, sell},
            {11169, "EatExp", 11170, feed},
            {11177, "LoadCardImages", 11178,
             [](Session& to, Request&) { to.reply(Fields().text(join(to.player().seenCards))); }},
            {11401, "DrawableCardList", 11402, viewPools},
            {11403, "DrawCard", 11404, draw}};
}

}  // namespace practice
