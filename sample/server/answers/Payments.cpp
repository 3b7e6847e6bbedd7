#include "sample/server/answers/Payments.h"

#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"

#include <algorithm>
#include <sstream>

// The articles that are paid for with real money.

namespace practice {

namespace {

/// What has to be paid for each VIP level, in yuan.
constexpr int kVipLevels[] = {6, 30, 98, 198, 328, 648, 1296, 2592, 5184};

/// How many yuan the player still has to pay to reach the next VIP level.
int missingToNextLevel(const Player& player) {
    const auto next = std::ranges::upper_bound(kVipLevels, player.recharged);
    return next == std::end(kVipLevels) ? 0 : *next - player.recharged;
}

/// What the player gets on top of an article, and for how long this is offered.
struct Bonus {
    int points = 0;
    std::string items;
    int seconds = 0;
    std::string words;
};

Bonus bonusOf(Player& player, int article) {
    constexpr std::chrono::minutes kOffer{90};
    switch (article) {
        case 2: {
            if (!player.bonusEnd) player.bonusEnd = Clock::now() + kOffer;
            if (hasPassed(*player.bonusEnd)) return {};
            return {.points = 30, .seconds = secondsUntil(*player.bonusEnd), .words = "灯油涨价以前，多送一点。"};
        }
        case 4:
            return {.points = 200, .items = "2,30013602,1;2,30013201,3", .words = "附赠金灯芯，还有路上喝的。"};
        case 6:
            return {.points = 1500, .items = "2,30013602,5;2,30014401,50000"};
        default:
            return {};
    }
}

void viewArticles(Session& to, Request&) {
    Player& player = to.player();
    const auto article = [&](Fields& out, int id) {
        const Bonus bonus = bonusOf(player, id);
        out.int32(id).int32(bonus.points).text(bonus.items).int32(bonus.seconds).text(bonus.words);
    };
    to.reply(Fields()
                 .blocks8(to.world.tables.ids("PayInfo"), article)
                 .flag(player.recharged == 0)
                 .int32(missingToNextLevel(player)));
}

/// After a payment, the game shows only how much of the paid currency the player has bought, so all other gifts are
/// sent by mail.
void sendGifts(Session& to, const std::vector<Ware>& gifts) {
    for (const Ware& gift : gifts) {
        const char* table = gift.kind == Kind::Card ? "CardPropInfo" : "ItemInfo";
        const std::string name = to.world.tables.row(table, gift.id)["Name"].asText();
        sendLetter(to, {.tab = Tab::Gifts, .text = "充值的礼物：" + name, .ware = gift});
    }
}

void deliver(Session& to, int article) {
    Tables& tables = to.world.tables;
    Player& player = to.player();
    if (player.recharged == 0) {
        for (const int gift : tables.ids("PayFirst")) {
            // Adds the count 1 for gifts without a count. Behind a count, the extra number is ignored.
            sendGifts(to, waresIn(tables.row("PayFirst", gift)["AwardItem"].asText() + ",1"));
        }
    }
    const Bonus bonus = bonusOf(player, article);
    give(to, {{Kind::Item, item::allianceCoin, tables.number("PayInfo", article, "Point") + bonus.points}});
    sendGifts(to, waresIn(bonus.items));

    player.recharged += tables.number("PayInfo", article, "Money");
    player.vip = static_cast<int>(std::ranges::upper_bound(kVipLevels, player.recharged) - std::begin(kVipLevels));
    to.send(message::UpdateVipLevel, Fields().int32(player.vip).int32(missingToNextLevel(player)));
}

}  // namespace

bool takeReceipt(World& world, const std::string& order, const std::string& receipt) {
    std::istringstream parts(order);
    std::string article, guid;
    std::getline(std::getline(parts, article, ':'), guid, ':');
    const Login* buyer = world.findLoginOf(guid);
    const int id = std::atoi(article.c_str());
    if (!buyer || world.tables.row("PayInfo", id).isNull()) {
        world.complain("An order can't be served.");
        return false;
    }
    const bool isPaid = receipt != "worthless";
    if (isPaid && !world.servedOrders.insert(order).second) return true;

    Player& player = *world.findPlayer(*buyer);
    // If the player isn't in the game, a session that sends nothing takes his place.
    Session absent(world, [](const std::string&) {});
    absent.login = *buyer;
    if (!player.session) absent.enter(player);
    Session& to = *player.session;

    constexpr int kNotPaid = 110008;
    if (isPaid) deliver(to, id);
    to.send(message::PayResult, isPaid ? Fields().flag(true).byte(id) : Fields().flag(false).block(kNotPaid, reason));
    return isPaid;
}

Answers paymentAnswers() {
    return {{{11701, "LoadPayList"}, viewArticles}};
}

}  // namespace practice
