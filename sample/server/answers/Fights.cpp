#include "sample/server/answers/Fights.h"

#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lessons.h"
#include "sample/server/answers/Maps.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Supplies.h"

#include <algorithm>

namespace practice {

namespace {

constexpr int kBusy = 100011;
constexpr int kAnybody = 0;  // `leader` for `meetMonsters`: the stage's last monster

Battle& battleOf(Session& to) {
    if (!to.player().battle) throw Malformed("there is no battle");
    return *to.player().battle;
}

/// Offers the player some of the fallen enemies, whom he can capture. If none is on offer, the game shows a few enemies
/// that walk away.
void offerCapture(Session& to, const Battle& battle) {
    std::vector<std::string> willing, leaving;
    for (const Fighter& each : battle.fighters) {
        const bool canServe = to.world.tables.number("CardPropInfo", each.card.id, "CardUsage") == 1;
        if (each.team == 1 || each.isReserve || !canServe) continue;
        (to.world.dice() % 3 == 0 ? willing : leaving).push_back(each.card.guid);
    }
    if (!willing.empty()) leaving.clear();
    leaving.resize(std::min<std::size_t>(leaving.size(), 3));
    to.player().captures = willing;
    if (!willing.empty()) offerLesson(to, Moment::CanCapture);
    to.send(message::CapturableCards, Fields().texts8(willing).texts8(leaving));
}

/// Sets the hit points that the player's cards have after a fight. A winner gets back half of what his cards have lost
/// in this fight, so that those that fell in it live again. A loser gets none back.
void leaveWounds(Session& to, const Battle& battle) {
    for (const Fighter& each : battle.fighters) {
        Card* card = to.player().findCard(each.card.guid);
        if (each.team != 1 || !card) continue;
        int left = battle.script->hpLeft[each.number - 1];
        if (battle.isWon()) left += std::max(card->hp - left + 1, 0) / 2;
        if (card->hp == left) continue;
        card->hp = left;
        tellCard(to, *card, {{"hp", left}});
    }
}

void start(Session& to, Request&) {
    Battle& battle = battleOf(to);
    const bool isNew = !battle.script;
    const Script& script = fight(to.world, battle);
    to.reply(wholeScript(battle));
    if (const auto onFought = std::exchange(battle.onFought, nullptr)) onFought(to, battle);
    if (battle.type != Battle::OnStage || !isNew) return;
    leaveWounds(to, battle);
    for (const auto& [number, exp] : script.expGains) {
        if (Card* card = to.player().findCard(battle.fighters[number - 1].card.guid)) teach(to, *card, exp);
    }
    if (script.winner == 1) offerCapture(to, battle);
}

/// A net catches all of the offered enemies, a rope each one with a chance of 50 %.
void capture(Session& to, Request& in) {
    constexpr int kRope = 30012101, kNet = 30012201;
    const std::string guid = in.text();
    const auto tool = std::ranges::find(to.player().bag, guid, &Stack::guid);
    if (tool == to.player().bag.end() || (tool->id != kRope && tool->id != kNet)) return to.refuse(tip::noItem);
    const bool isCertain = tool->id == kNet;
    if (roomForCards(to) < std::ssize(to.player().captures)) return to.refuse(tip::tooManyCards);
    if (!take(to, tool->id, 1)) return to.refuse(tip::tooFewItems);

    std::vector<std::string> caught = std::exchange(to.player().captures, {});
    if (!isCertain) std::erase_if(caught, [&](const std::string&) { return to.world.dice() % 2 == 0; });
    std::vector<Ware> cards;
    for (const Fighter& each : battleOf(to).fighters) {
        if (std::ranges::count(caught, each.card.guid) > 0) cards.push_back({Kind::Card, each.card.id, 1});
    }
    give(to, cards);
    to.reply(Fields().flag(true).texts8(caught));
    if (!caught.empty()) noteDeed(to, Deed::Catch, static_cast<int>(std::ssize(caught)));
}

Fields fightType(Session& to) {
    return Fields().byte(to.player().battle ? to.player().battle->type : kOnMap);
}

/// Swaps a fighter and the reserve in its column, unless the fight has begun.
void swapFighters(Session& to, Request& in) {
    const int column = in.byte();
    if (!to.player().battle) return swapOnMap(to, column);
    Battle& battle = battleOf(to);
    const Fields type = fightType(to);
    const auto find = [&](bool isReserve) {
        return std::ranges::find_if(battle.fighters, [&](const Fighter& each) {
            return each.team == 1 && each.column == column && each.isReserve == isReserve;
        });
    };
    const auto out = find(false), reserve = find(true);
    if (out == battle.fighters.end() || reserve == battle.fighters.end()) return to.refuse(type, tip::noCard);
    if (battle.script) return to.refuse(type, kBusy);
    out->isReserve = true;
    reserve->isReserve = false;
    to.reply(Fields(type).flag(true).text(reserve->card.guid).text(out->card.guid));
    // The swap holds for the next fights on this road, too.
    const bool isOnRoad = battle.type == Battle::OnStage && to.player().journey;
    if (isOnRoad && to.player().mainTeam().cards[column - 1] == out->card.guid) swapInTeam(to, column);
    noteDeed(to, Deed::BringIn, 1, column);
}

// --- Fights against other players.

const Rival& rivalIn(Session& to, const std::string& id) {
    for (const Letter& each : to.player().letters) {
        if (each.winner && each.winner->id == id) return *each.winner;
    }
    throw Malformed("there is no report of a fight " + id);
}

constexpr int kRevenge = 3;

void callOut(Session& to, Request& in) {
    offer(to, {.kind = kRevenge, .rivals = {rivalIn(to, in.text())}});
}

/// Tells the game the result of a fight against another player. The map shows it, and offers a rematch after a defeat.
void tellResult(Session& to, int kind, const Rival& against, bool isWon, int winsInRow, const Awards& awards) {
    constexpr int kMissing = 0, kMostToTell = 255;
    Fields result;
    result.byte(kind)
        .block(against, [&](Fields& out, const Rival& each) { rival(out, each, to.world.tables); })
        .flag(isWon)
        .byte(std::min(winsInRow, kMostToTell))
        .byte(kMissing)
        .blocks8(awards, award)
        .flag(kind == kRevenge);
    if (kind == kRevenge) result.text(against.id).int32(kMissing).int32(kMissing);
    to.send(message::PVPFightResult, result);
}

/// Rewards the player for winning several fights in a row. On the road, the game shows the rewards with the fight's
/// result. Elsewhere they come by mail.
void countWins(Session& to, const Offer& offer, const Rival& against, bool isWon) {
    Player& player = to.player();
    const int wins = player.winsInRow + isWon;
    player.winsInRow = isWon ? wins : 0;
    std::vector<Ware> earned;
    if (isWon) earned = to.world.tables.wares("WinningAwards", wins, "AwardItem");
    if (offer.isOnRoad) return tellResult(to, offer.kind, against, isWon, wins, give(to, earned));
    sendByMail(player, std::to_string(wins) + "连胜的奖励，替你收着呢。", earned);
    if (player.journey && offer.kind == kRevenge) tellResult(to, offer.kind, against, isWon, wins, {});
}

void chooseRival(Session& to, Request& in) {
    enum { Fair = 1, WithAllStrength };
    constexpr int kAgain = 3;
    constexpr int kCoins = 300, kTooLittleEnergy = 110003;
    const int kind = in.byte();
    const std::string id = in.text(), guid = in.text();
    const int strength = in.byte();
    in.text();
    in.text();

    Player& player = to.player();
    if (!player.offer) throw Malformed("nobody is there to fight");
    const auto has = [&](const auto& offer) { return offer && std::ranges::count(offer->rivals, id, &Rival::id) > 0; };
    const auto offer = has(player.otherOffer) && !has(player.offer) ? player.otherOffer : player.offer;
    const auto chosen = std::ranges::find(offer->rivals, id, &Rival::id);
    const auto team = std::ranges::find(player.teams, guid, &Team::guid);
    if (team == player.teams.end()) throw Malformed("there is no team " + guid);
    // A new offer may have come while the player still chose among the old rivals.
    if (chosen == offer->rivals.end()) return to.refuse(tip::notYet);
    if (!hasFighters(to.world.tables, *team)) return to.refuse(tip::nobodyInTeam);
    if (!offer->isOnRoad && player.isOnErrand(*team)) return to.refuse(tip::cardAway);
    // The game enables its buttons by the same prices in energy. A first fight costs nothing, or 5 with all the
    // player's strength. Another try costs 1, or 3 with all his strength. The game sends kAgain for a first revenge
    // too, but that costs as much as a first fight.
    const bool isAgain = kind == kAgain && (offer->isOnRoad || offer->isFought);
    const int price = strength == WithAllStrength ? (isAgain ? 3 : 5) : (isAgain ? 1 : 0);
    if (player.energy < price) return to.refuse(kTooLittleEnergy);
    if (price > 0) change(to, kEnergy, -price);

    to.reply(Fields().flag(true));
    Battle battle = meetRival(to.world, player, *chosen, guid, offer->isOnRoad);
    // A lost revenge starts in the mail, but its rematch on the map.
    battle.isOnRoad = offer->isOnRoad || isAgain;
    battle.coins = kCoins * strength;
    battle.onFought = [offer](Session& to, const Battle&) {
        if (offer->pay) offer->pay(to);
    };
    battle.onEnded = [offer, against = *chosen](Session& to, const Battle& battle) {
        offer->isFought = true;
        if (battle.isWon()) give(to, {{Kind::Item, item::coin, battle.coins}});
        if (offer->settle) offer->settle(to, against, battle.isWon());
        countWins(to, *offer, against, battle.isWon());
    };
    announce(to, std::move(battle));
}

void sendReplay(Session& to, Battle battle) {
    fight(to.world, battle);
    to.send(message::ZLoadFightScript, Fields().text(wholeScript(battle).frame(message::FightScript)));
}

}  // namespace

void rival(Fields& out, const Rival& rival, Tables& tables) {
    constexpr int kRank = 0;
    const std::vector<Card> team = teamOf(tables, rival);
    int power = 0;
    for (const Card& each : team) power += each.combatPower;
    out.text(rival.id).int32(rival.card).text(rival.name).int32(rival.level).int16(kRank).int32(rival.score);
    out.int32(power).text("").blocks8(team, rivalCard).text(rival.id);
}

void rivalCard(Fields& out, const Card& card) {
    out.int32(card.id).int16(card.level);
}

void offer(Session& to, Offer offered) {
    constexpr int kSecondsToChoose = 60;
    to.send(message::ReadyToPVP,
            Fields()
                .byte(offered.kind)
                .blocks8(offered.rivals, [&](Fields& out, const Rival& each) { rival(out, each, to.world.tables); })
                .int32(kSecondsToChoose)
                .flag(false));
    Player& player = to.player();
    if (player.offer && player.offer->isOnRoad != offered.isOnRoad) player.otherOffer = player.offer;
    player.offer = std::make_shared<Offer>(std::move(offered));
}

void endBattle(Session& to) {
    const auto battle = std::exchange(to.player().battle, nullptr);
    if (auto& later = to.player().laterBattles; !later.empty()) {
        to.player().battle = later.front();
        later.pop_front();
    }
    if (battle && battle->type == Battle::OnStage) {
        endFightOnMap(to, battle->isWon());
    }
    if (battle && battle->onEnded && battle->script) battle->onEnded(to, *battle);
    if (battle && battle->isWon()) noteDeed(to, Deed::WinFight);
    to.player().captures.clear();
}

void settleBattle(Session& to) {
    if (to.player().battle && to.player().battle->script) endBattle(to);
    forgetBattles(to.player());
}

void forgetBattles(Player& player) {
    player.battle = nullptr;
    player.laterBattles.clear();
}

void announce(Session& to, Battle battle) {
    to.send(message::ReadyToFight, announcement(battle));
    Player& player = to.player();
    auto announced = std::make_shared<Battle>(std::move(battle));
    // The battle that was announced first is fought first, whether it is on the road or was chosen on a page above it.
    if (announced->isOnRoad && player.battle && (player.battle->isOnRoad || !player.battle->script)) {
        player.laterBattles.push_back(std::move(announced));
        return;
    }
    // This fight is on a page above the map. It is fought first, and the battle on the road waits.
    if (!announced->isOnRoad && player.battle && player.battle->isOnRoad && !player.battle->script) {
        player.laterBattles.push_front(std::exchange(player.battle, std::move(announced)));
        return;
    }
    // The game may have missed the battle that was announced before: the new one replaces it.
    forgetBattles(player);
    player.battle = std::move(announced);
}

bool meet(Session& to, int stage, int cards) {
    if (to.world.tables.row("ZoneMapInfo", stage).isNull()) return false;
    announce(to, meetMonsters(to.world, to.player(), stage, kAnybody, cards));
    return true;
}

bool replay(Session& to, int stage, int cards) {
    if (to.world.tables.row("ZoneMapInfo", stage).isNull()) return false;
    sendReplay(to, meetMonsters(to.world, to.player(), stage, kAnybody, cards));
    return true;
}

Answers fightAnswers() {
    return {{{11301, "StartToFight", message::FightScript}, start},
            {{11313, "CaptureCards", message::CaptureResult}, capture},
            {{11315, "ChangeFightCardPosition", message::ChangeFightCardPosition},
             swapFighters,
             false,
             [](Session& to, Request&) { return fightType(to); }},
            {{11319, "EndFight", 0}, [](Session& to, Request&) { endBattle(to); }},
            {{11321, "ChoosePVPTarget", message::ChoosePVPTarget}, chooseRival},
            {{11323, "EndPVPFight", 0}, [](Session&, Request& in) { in.byte(); }},
            {{11329, "PVPAvenge", message::ReadyToPVP}, callOut, false, nullptr, sayNothing},
            {{11331, "PVPReplay", 0},
             [](Session& to, Request& in) { sendReplay(to, meetRival(to.world, to.player(), rivalIn(to, in.text()))); },
             false,
             nullptr,
             sayNothing}};
}

}  // namespace practice
