/*
 * Sells articles at fixed prices with a daily limit, and a random choice of bargains that belongs
 * to each player. Both kinds of purchase check the goods first, then take the alliance coins, and
 * only then count the sale, hand over the goods and reply. The bargains stay in the player's data
 * between requests, with the number left of each, until `layOut` replaces them.
 */
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Missions.h"

#include <algorithm>

// The shop, and the black market beside it.

namespace practice {

namespace {

/// How often an article may still be bought today; -1 if there is no limit.
int timesLeft(Session& to, int article) {
    constexpr int kUnlimited = -1, kADay = 10;
    if (!to.world.tables.row("ShopInfo", article)["IsLimitNum"].asBool()) return kUnlimited;
    // With 3 bought today, 7 are left.
    return kADay - to.player().boughtToday[article];
}

void buy(Session& to, Request& in) {
    const int article = in.int32(), count = in.byte();
    const engine::Value& row = to.world.tables.row("ShopInfo", article);
    if (row.isNull() || count == 0) return to.refuse(tip::noItem);
    const int left = timesLeft(to, article);
    constexpr int kUsedUp = 100006;
    // An article without a limit has -1 here and skips this check. With 7 left, a request for 8 is
    // refused as a whole, not cut down to 7.
    if (left >= 0 && left < count) return to.refuse(kUsedUp);
    // The last check, so no later refusal has to give the coins back. At a price of 15, 3 pieces
    // cost 45.
    if (!take(to, item::allianceCoin, count * row["ItemPrice"].asInt())) return to.refuse(tip::tooFewAllianceCoins);

    to.player().boughtToday[article] += count;
    give(to, {{Kind::Item, row["ItemID"].asInt(), count}});
    // `timesLeft` is asked again after the purchase was counted: 2 bought before and 3 now leave
    // 5.
    to.reply(Fields().flag(true).int32(article).int32(timesLeft(to, article)));
    noteDeed(to, Deed::Buy, count);
}

/// Fills the black market with a new random choice of goods.
void layOut(Session& to) {
    // Each entry has an id, the ware, its price and, for two of them, how often it can be bought.
    // The price is for the whole ware: the 5 pieces of bargain 3 cost 60 together.
    const std::vector<Bargain> all{{1, {Kind::Card, 12011042, 1}, 880}, {2, {Kind::Card, 12011061, 1}, 880},
                                   {3, {Kind::Item, 30018001, 5}, 60},  {4, {Kind::Item, 30018004, 5}, 160},
                                   {5, {Kind::Item, 30013602, 1}, 240}, {6, {Kind::Item, 30013401, 2}, 48, 3},
                                   {7, {Kind::Item, 30015002, 1}, 25},  {8, {Kind::Item, 30011401, 3}, 50, 2}};
    constexpr int kPlaces = 4;
    // `sample` appends, so without this the old goods would stay beside the new ones.
    to.player().bargains.clear();
    // Picks four different bargains and keeps them in the order of the list.
    std::ranges::sample(all, std::back_inserter(to.player().bargains), kPlaces, to.world.dice);
}

/// When the goods change: the seconds until the next day, and how often the player may still change them for free.
Fields marketHours(Session& to) {
    constexpr int kDay = 86400;
    // At 82800 seconds into the day, 3600 are left.
    return Fields().int32(kDay - to.world.secondsToday()).int32(to.player().freeBargainRounds).flag(true);
}

void bargain(Fields& out, const Bargain& bargain) {
    constexpr int kAllianceCoins = 2;
    out.int32(bargain.id);
    ware(out, bargain.ware);
    out.byte(kAllianceCoins).int32(bargain.price).int32(bargain.left);
}

void viewMarket(Session& to) {
    // Sold-out bargains stay in the list with 0 left, so buying everything doesn't bring new
    // goods.
    if (to.player().bargains.empty()) layOut(to);
    to.send(message::MysteryShopView, Fields().blocks32(to.player().bargains, bargain).add(marketHours(to)));
}

void buyBargain(Session& to, Request& in) {
    const int id = in.int32();
    const auto bargain = std::ranges::find(to.player().bargains, id, &Bargain::id);
    // An id that is no longer on offer after a change of goods is refused like a sold-out one.
    if (bargain == to.player().bargains.end() || bargain->left == 0) return to.refuse(tip::noItem);
    if (!take(to, item::allianceCoin, bargain->price)) return to.refuse(tip::tooFewAllianceCoins);

    --bargain->left;
    give(to, {bargain->ware});
    to.reply(Fields().flag(true).int32(id).int32(bargain->left));
}

void changeMarket(Session& to, Request&) {
    constexpr int kTicket = 30018908;
    // Free rounds are used up first; a ticket is taken only when none is left.
    if (to.player().freeBargainRounds > 0) {
        --to.player().freeBargainRounds;
    } else if (!take(to, kTicket, 1)) {
        return to.refuse(tip::tooFewItems);
    }
    layOut(to);
    to.reply(Fields().flag(true));
}

Fields articles(Session& to) {
    const auto article = [&](Fields& out, int id) { out.int32(id).int32(timesLeft(to, id)); };
    return Fields().blocks8(to.world.tables.ids("ShopInfo"), article);
}

}  // namespace

void sendShop(Session& to) {
    to.send(message::LoadShopList, articles(to));
}

Answers shopAnswers() {
    return {{{11421, "LoadShopList"}, [](Session& to, Request&) { to.reply(articles(to)); }},
            {{11423, "PurchaseItem"}, buy},
            {{11427, "MysteryShopView"}, [](Session& to, Request&) { viewMarket(to); }},
            {{11429, "MysteryShopBuy"}, buyBargain},
            {{11431, "MysteryShopReflash"}, changeMarket},
            {{11433, "MysteryShopRemainTime"}, [](Session& to, Request&) { to.reply(marketHours(to)); }}};
}

}  // namespace practice
