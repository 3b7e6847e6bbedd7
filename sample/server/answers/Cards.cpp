/*
 * Shows the pools from which players can draw cards, and carries out the draws. Each pool takes
 * its price from DrawoffCardStyle and its cards from CardPropInfo, and both answers use `cardsIn`,
 * so the list that the player sees is the one that is drawn from. A draw goes through its checks
 * first, then takes the price, and only then rolls the cards and hands them to `give`.
 */
#include "sample/server/world/Cards.h"
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Missions.h"

#include <algorithm>

// Recruiting cards.

namespace practice {

namespace {

struct Pool {
    std::string title;
    std::string text;
    int worst;  ///< the lowest quality of the pool's cards
    int best;
};

/// The pools of cards. Their ids are those of DrawoffCardStyle, the table with the prices.
const std::map<int, Pool> kPools{{1, {"点一支灯芯", "谁先看见谁先来。", 1, 3}},
                                 {2, {"点一支金灯芯", "烧得慢，照得远，来的人也远。", 3, 5}},
                                 {3, {"联盟的旧名册", "名册上的人，给联盟币就来。", 2, 4}}};

// Filters all cards by their table rows. The limits of quality are inclusive: pool 2, with 3 and
// 5, keeps the qualities 3, 4 and 5.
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
    // Checked before the price is taken, so a refusal costs nothing. The guids for the reply also
    // rely on it: they are read from the last `count` entries of `cards`, and a card that went to
    // the warehouse for lack of room wouldn't be among them.
    if (roomForCards(to) < count) return to.refuse(tip::tooManyCards);
    const int price = row["CostItem"].asInt();
    if (!take(to, price, count * row["CostNum"].asInt())) return to.refuse(tooFewOf(price));

    const std::vector<int> choice = cardsIn(to.world.tables, pool->second);
    std::vector<Ware> drawn;
    // Each roll is independent, so one draw can bring the same card twice. The remainder needs a
    // pool that matches at least one card.
    for (int i = 0; i < count; ++i) drawn.push_back({Kind::Card, choice[to.world.dice() % choice.size()]});
    give(to, drawn);
    std::vector<std::string> guids;
    std::transform(cards.end() - count, cards.end(), std::back_inserter(guids),
                   [](const Card& card) { return card.guid; });
    to.reply(Fields().flag(true).texts8(guids).flag(false));
    noteDeed(to, Deed::Recruit, count);
}

}  // namespace

Answers cardAnswers() {
    return {{{11177, "LoadCardImages"},
             [](Session& to, Request&) { to.reply(Fields().text(join(to.player().seenCards))); }},
            {{11401, "DrawableCardList"}, viewPools},
            {{11403, "DrawCard"}, draw}};
}

}  // namespace practice
