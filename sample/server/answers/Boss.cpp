#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Lists.h"

#include <algorithm>

// The boss that all players fight together.

namespace practice {

namespace {

constexpr int kOthers = 9;

using Fighters = std::vector<BossVisit::Fighter>;

Fighters ranked(Fighters fighters) {
    std::ranges::stable_sort(fighters, std::greater(), &BossVisit::Fighter::damage);
    return fighters;
}

BossVisit::Fighter& fighterOf(BossVisit& visit, const Rival& who) {
    const auto known = std::ranges::find(visit.fighters, who.id, [](const auto& each) { return each.who.id; });
    return known != visit.fighters.end() ? *known : visit.fighters.emplace_back(BossVisit::Fighter{who});
}

Rival asRival(Player& player) {
    return {.id = player.guid, .name = player.name, .card = player.mainCard().id};
}

/// Writes the damage of all fighters, the highest first. After the boss's visit, the row of the player `own` also says
/// whether he has received his reward.
void ranking(Fields& out, const BossVisit& visit, const std::string& own) {
    enum { Watched, Waits, Received };
    std::vector<std::pair<int, BossVisit::Fighter>> rows;
    for (const auto& each : ranked(visit.fighters)) rows.emplace_back(std::ssize(rows) + 1, each);
    out.blocks32(rows, [&](Fields& row, const auto& place) {
        const auto& [rank, fighter] = place;
        const bool isOver = visit.state != BossVisit::Here, isKiller = isOver && fighter.who.name == visit.killer;
        const int status = !isOver || fighter.who.id != own ? Watched : fighter.isRewarded ? Received : Waits;
        row.text(fighter.who.id).int32(isKiller ? 0 : rank).text(fighter.who.name).int32(fighter.damage).int32(status);
    });
}

/// Sends whether the boss is here, the seconds until it comes, and how its last visit went.
void sendView(Session& to, bool isHere, int seconds, const BossVisit& last) {
    std::string best;
    const Fighters fighters = ranked(last.fighters);
    for (std::size_t i = 0; i < std::min<std::size_t>(3, fighters.size()); ++i)
        best += (i ? "、" : "") + fighters[i].who.name;
    const bool wasKilled = last.state == BossVisit::Killed;
    Fields view;
    view.int32(to.world.boss.level).flag(isHere).int32(seconds).text(best).flag(wasKilled);
    if (wasKilled) view.int32(last.seconds).text(last.killer);
    to.send(message::WorldBossView, view);
}

void sendView(Session& to) {
    const bool isHere = to.world.boss.state == BossVisit::Here;
    sendView(to, isHere, isHere ? 0 : secondsUntilBoss(to.world), to.world.lastBoss);
}

int rankOf(const BossVisit& visit, const std::string& id) {
    const Fighters fighters = ranked(visit.fighters);
    return static_cast<int>(std::ranges::find(fighters, id, [](const auto& each) { return each.who.id; }) -
                            fighters.begin()) +
           1;
}

std::vector<Ware> rewardFor(int rank) {
    return {{Kind::Item, item::coin, 20000 / rank},
            {Kind::Item, item::allianceCoin, 100 / rank},
            {Kind::Item, 30013401, 1},
            {Kind::Item, 30013601, 3}};
}

/// Moves the boss's current visit to `lastBoss`. Players can no longer ask for rewards of the visit that was stored
/// there, so they get those by mail.
void endVisit(World& world) {
    const BossVisit before = std::exchange(world.lastBoss, world.boss);
    for (const BossVisit::Fighter& each : before.fighters) {
        const Login* login = world.findLoginOf(each.who.id);
        if (!login || each.isRewarded) continue;
        const int rank = rankOf(before, each.who.id);
        sendByMail(*world.findPlayer(*login), "遮日之战第" + std::to_string(rank) + "名的奖励，替你收着呢。",
                   rewardFor(rank));
    }
}

/// Takes hit points from the boss, and ends its visit when it has none left.
void strike(World& world, const Rival& who, int damage) {
    BossVisit& boss = world.boss;
    damage = std::min(damage, boss.hp);
    fighterOf(boss, who).damage += damage;
    boss.hp -= damage;
    if (boss.hp > 0) return;
    boss.state = BossVisit::Killed;
    boss.killer = who.name;
    boss.seconds =
        static_cast<int>(std::chrono::duration_cast<std::chrono::seconds>(Clock::now() - boss.start).count());
    endVisit(world);
    for (Session* each : world.sessions()) {
        if (each->player().isAtBoss) sendView(*each);
    }
}

/// Tells the player how long he still has to rest before he can fight again.
void tellOfRest(Session& to) {
    Fields rest;
    rest.int32(0).int32(secondsUntil(to.player().bossRest));
    ranking(rest, to.world.boss, to.player().guid);
    to.send(message::WorldBossFailView, rest);
}

void join(Session& to, Request&) {
    moveBoss(to.world);
    if (to.world.boss.state != BossVisit::Here) return sendView(to);
    tellOfBoss(to);
    Fields places;
    places.int32(0);
    ranking(places, to.world.boss, to.player().guid);
    to.reply(places);
    // The player may have left the page since his last fight, and come back before his rest is over.
    if (!hasPassed(to.player().bossRest)) tellOfRest(to);
}

// --- A fight against the boss

/// Gives the player his reward. Called when the fight's script has been sent, so that the game has the reward before
/// the battle closes.
void reward(Session& to, const Battle& battle) {
    to.player().isStrongAtBoss = false;
    constexpr int kDamagePerCoin = 10, kPill = 1;
    const int damage = damageOf(battle);
    const std::vector<Ware> wares{{Kind::Item, item::coin, 100 + damage / kDamagePerCoin},
                                  {Kind::Item, item::trainingPill, kPill}};
    if (to.world.boss.state == BossVisit::Here) strike(to.world, asRival(to.player()), damage);
    to.send(message::WorldBossEndAward, Fields().int32(damage).blocks32(wares, ware));
    give(to, wares);
}

void fall(Session& to, const Battle&) {
    if (to.world.boss.state != BossVisit::Here) return sendView(to);
    constexpr int kRest = 30;
    to.player().bossRest = Clock::now() + std::chrono::seconds(kRest);
    tellOfRest(to);
    tellOfBoss(to);
}

void startFight(Session& to, Request& in) {
    enum { Rested, Revived, Stronger };
    constexpr int kRevival = 10, kStrongRevival = 20;
    const int kind = in.byte();
    Player& player = to.player();
    moveBoss(to.world);
    if (to.world.boss.state != BossVisit::Here) return to.refuse(tip::notYet);
    if (kind == Rested && !hasPassed(player.bossRest)) return to.refuse(tip::notYet);
    if (!hasFighters(to.world.tables, player.mainTeam())) return to.refuse(tip::nobodyInTeam);
    const int price = kind == Rested ? 0 : kind == Revived ? kRevival : kStrongRevival;
    if (!take(to, item::allianceCoin, price)) return to.refuse(tip::tooFewAllianceCoins);

    player.bossRest = {};
    player.isStrongAtBoss |= kind == Stronger;
    to.reply(Fields().flag(true));
    Battle battle = meetBoss(to.world, player);
    for (Fighter& each : battle.fighters) {
        if (each.team == 1 && player.isStrongAtBoss) each.card.attack = each.card.attack * 3 / 2;
    }
    battle.onFought = reward;
    battle.onEnded = fall;
    announce(to, std::move(battle));
}

void takeReward(Session& to, Request&) {
    BossVisit& last = to.world.lastBoss;
    const std::string& guid = to.player().guid;
    const auto own = std::ranges::find(last.fighters, guid, [](const auto& each) { return each.who.id; });
    // The game may still show the list of an older boss visit, whose rewards were sent by mail.
    if (own == last.fighters.end()) return to.notify(tip::inMail);
    if (own->isRewarded) return to.notify(tip::takenAlready);
    own->isRewarded = true;
    const int rank = rankOf(last, guid);
    const std::vector<Ware> wares = rewardFor(rank);
    to.reply(Fields().int32(own->damage).int32(rank).blocks32(wares, ware));
    give(to, wares);
}

void viewLast(Session& to, Request&) {
    const BossVisit& last = to.world.lastBoss;
    const bool wasKilled = last.state == BossVisit::Killed;
    Fields view;
    view.int32(last.level).flag(wasKilled);
    if (wasKilled) view.int32(last.seconds).text(last.killer);
    ranking(view, last, to.player().guid);
    to.reply(view);
}

}  // namespace

void moveBoss(World& world, bool isSudden) {
    constexpr int kHealth = 2'000'000;
    BossVisit& boss = world.boss;
    const auto now = Clock::now();
    const int stay = secondsWithBoss(world);
    // While nobody plays, this function isn't called. So the boss may still be here from an earlier visit when the
    // hours of its next visit have begun. `boss.end` shows that the earlier visit is over.
    const bool leaves = boss.state != BossVisit::Away && (stay == 0 || now >= boss.end);
    if (leaves) {
        const bool hasEscaped = boss.state == BossVisit::Here;
        boss.state = BossVisit::Away;
        if (hasEscaped) endVisit(world);
    }
    const bool comes = boss.state == BossVisit::Away && stay > 0;
    if (comes) {
        boss = {.state = BossVisit::Here,
                .level = boss.level,
                .hp = kHealth,
                .start = now,
                .end = now + std::chrono::seconds(stay)};
    }
    if (!leaves && !comes && !isSudden) return;
    // Players on the boss's page are told when it leaves. Their games count the seconds until it comes, so they are
    // told of its coming only if the clock was changed.
    constexpr int kLands = 4;
    for (Session* each : world.sessions()) {
        if (!each->player().isAtBoss) continue;
        if (!comes) {
            sendView(*each);
        } else if (isSudden) {
            sendView(*each, false, kLands, {});
        }
    }
}

void tellOfBoss(Session& to) {
    constexpr int kBlows = 7, kLeast = 600, kMore = 2600;
    World& world = to.world;
    if (!to.player().isAtBoss || world.boss.state != BossVisit::Here) return;
    std::vector<std::pair<Rival, int>> blows;
    for (int i = 0; i < kBlows && world.boss.state == BossVisit::Here; ++i) {
        blows.emplace_back(world.rivals[world.dice() % kOthers], kLeast + static_cast<int>(world.dice() % kMore));
        strike(world, blows.back().first, blows.back().second);
    }
    // otherwise the game would keep these blows, and show them all at once after the player's fight
    if (to.player().battle) return;
    to.send(message::WorldBossHurt, Fields().blocks32(blows, [](Fields& out, const auto& blow) {
        out.text(blow.first.id).int32(blow.first.card).text(blow.first.name).int32(blow.second);
    }));
}

Answers bossAnswers() {
    return {{{11851, "WorldBossView"},
             [](Session& to, Request&) {
                 moveBoss(to.world);
                 to.player().isAtBoss = true;
                 sendView(to);
             }},
            {{11853, "WorldBossJoinView"}, join, false, nullptr, sayNothing},
            {{11855, "WorldBossFightStart"}, startFight},
            {{11859, "WorldBossLastFightView"}, viewLast},
            {{11861, "WorldBossAwardRec"}, takeReward, false, nullptr, refuseByNotice}};
}

}  // namespace practice
