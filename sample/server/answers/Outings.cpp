/*
 * Handles timed work for a player: teams that are away until an end time, and a rest between
 * sweeps. No timer runs here; an errand with steps above zero is away, and its end is compared
 * with the clock when a page is viewed or `bringTeamsHome` is called. Loot and patrol share
 * `sendOut` and `bringHome`, but tell the game about their state in different ways. A sweep pays
 * at once and makes the player wait afterwards. `outingAnswers` ties the requests to these
 * handlers, and `endOutings` moves the end times.
 */
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Maps.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Supplies.h"

#include <vector>

// Looting, patrols and sweeps, with which a player earns things without walking over a map.

namespace practice {

namespace {

using std::chrono::seconds;

constexpr int kBusy = 100011;
// At the most steps, a team is away for 3 * 10800 = 32400 seconds, or nine hours, and brings 1800
// coins.
constexpr int kMostSteps = 3, kSecondsPerStep = 3 * 3600, kCoinsPerStep = 600;

/// Sends a team out, for a number of steps of three hours; false when it is out already.
bool sendOut(Errand& errand, Request& in) {
    const int steps = in.int32();
    // The number comes from the request, so it is checked before the errand is touched.
    if (steps < 1 || steps > kMostSteps) throw Malformed("nobody goes out for " + std::to_string(steps) + " steps");
    // A team whose time is up still counts as out until `bringHome` has reset its steps.
    if (errand.steps > 0) return false;
    errand = {steps, Clock::now() + seconds(steps * kSecondsPerStep)};
    return true;
}

/// Brings a team home. A letter with what it has found comes only if the team has stayed away to the end.
void bringHome(Session& to, Errand& errand) {
    // Both values have to be read before the reset below, which clears the steps and the end.
    const bool isDone = errand.steps > 0 && hasPassed(errand.end);
    const int coins = errand.steps * kCoinsPerStep;
    // The reset also happens when the team is called back early. It then earns nothing, but can be
    // sent out again.
    errand = {};
    if (!isDone) return;
    // The errand is recognized by its address, so callers must pass the player's own field and not
    // a copy.
    const bool isLoot = &errand == &to.player().loot;
    const std::string who = isLoot ? "掠夺队" : "巡逻队";
    sendLetter(to, {.text = who + "回来了，东西都在这里。", .ware = {Kind::Item, item::coin, coins}});
    if (!isLoot) noteDeed(to, Deed::Patrol);
}

/// Brings a team home if it has stayed away to the end.
void bringHomeWhenDone(Session& to, Errand& errand) {
    if (errand.steps > 0 && hasPassed(errand.end)) bringHome(to, errand);
}

// --- Looting

void tellLoot(Session& to, int tip = 0) {
    const Errand& loot = to.player().loot;
    Fields state;
    // A tip is only written in the longer form, so with a tip the state never counts as over, even
    // if no team is away.
    const bool isOver = loot.steps == 0 && tip == 0;
    state.int32(loot.steps).flag(isOver);
    if (!isOver) state.int32(secondsUntil(loot.end)).block(tip, reason);
    to.send(message::EndLootResult, state);
}

/// Called when the player opens the loot's page, and when the countdown in the game has reached its end.
void viewLoot(Session& to, Request&) {
    bringHomeWhenDone(to, to.player().loot);
    tellLoot(to);
}

void startLoot(Session& to, Request& in) {
    // A successful start sends nothing from here; only a refused one is told, along with the time
    // that the present team still needs.
    if (!sendOut(to.player().loot, in)) tellLoot(to, kBusy);
}

void refuseLoot(Session& to) {
    tellLoot(to, tip::noAnswer);
}

void breakLoot(Session& to, Request&) {
    bringHome(to, to.player().loot);
}

// --- Patrol

void viewPatrol(Session& to, Request&) {
    const Errand& patrol = to.player().patrol;
    // `patrol` refers to the same errand, so after a finished patrol is brought home, the lines
    // below see zero steps and leave out the time.
    bringHomeWhenDone(to, to.player().patrol);
    Fields state;
    state.int32(patrol.steps).flag(patrol.steps > 0);
    if (patrol.steps > 0) state.int32(secondsUntil(patrol.end));
    to.reply(state);
}

void startPatrol(Session& to, Request& in) {
    sendOut(to.player().patrol, in);
}

void endPatrol(Session& to, Request&) {
    bringHome(to, to.player().patrol);
}

// --- Sweeps

void viewSweep(Session& to, Request&) {
    to.send(message::RaidsView, Fields().int32(secondsUntil(to.player().nextSweep)));
}

/// The monsters of a stage that the player can capture.
std::vector<Ware> captives(Tables& tables, int stage) {
    std::vector<Ware> cards;
    for (const int card : numbersIn(tables.row("ZoneMapInfo", stage)["BattleMonster"].asText())) {
        if (tables.number("CardPropInfo", card, "IsBOSS") == 0) cards.push_back({Kind::Card, card, 1});
    }
    return cards;
}

void sweep(Session& to, Request& in) {
    // A stage that costs 10 stamina gives 200 experience and 350 coins, and the next sweep has to
    // wait for 60 seconds.
    constexpr int kTooLittleStamina = 110002, kExpPerStamina = 20, kCoinsPerStamina = 35, kRestPerStamina = 6;
    const int stage = in.int32();
    const bool captures = in.flag();
    Player& player = to.player();
    const int stamina = to.world.tables.number("ZoneMapInfo", stage, "PhysicalConsume");
    // Both refusals come before the first change, so a refused sweep costs nothing and starts no
    // rest.
    if (!hasCleared(to, stage) || !hasPassed(player.nextSweep)) return to.refuse(tip::notYet);
    if (player.stamina < stamina) return to.refuse(kTooLittleStamina);

    player.nextSweep = Clock::now() + seconds(stamina * kRestPerStamina);
    const std::vector<Ware> cards = captures ? captives(to.world.tables, stage) : std::vector<Ware>();
    change(to, kStamina, -stamina);
    teach(to, player.mainCard(), stamina * kExpPerStamina);
    give(to, cards);
    give(to, {{Kind::Item, item::coin, stamina * kCoinsPerStamina}});

    Fields result;
    result.flag(true).int32(stamina * kExpPerStamina).int32(stamina * kCoinsPerStamina).flag(captures);
    // Without capturing, the list is empty and the count is 0, but it is still written.
    result.int32(std::ssize(cards));
    for (const Ware& each : cards) result.int32(each.id);
    to.reply(result);
}

}  // namespace

void bringTeamsHome(Session& to) {
    bringHomeWhenDone(to, to.player().loot);
    bringHomeWhenDone(to, to.player().patrol);
}

// Makes everything that is under way end `left` seconds from now. Teams aren't brought home here;
// that happens at the next check after the new end.
void endOutings(Session& to, int left) {
    constexpr int kLoot = 12, kPatrol = 13;
    const auto end = Clock::now() + seconds(left);
    const auto hurry = [&](Errand& errand, int counter) {
        if (errand.steps == 0) return;
        errand.end = end;
        to.send(message::UpdateNumbericValue, Fields().int16(counter).int32(left));
    };
    hurry(to.player().loot, kLoot);
    hurry(to.player().patrol, kPatrol);
    // A rest that is already over stays over, instead of being started again.
    if (hasPassed(to.player().nextSweep)) return;
    to.player().nextSweep = end;
    to.send(message::RaidsView, Fields().int32(left));
}

Answers outingAnswers() {
    return {{{11351, "StartLoot", 0}, startLoot, false, nullptr, refuseLoot},
            {{11353, "EndLoot"}, viewLoot},
            {{11355, "BreakLoot", 0}, breakLoot, false, nullptr, refuseLoot},
            {{11357, "JoinLoot", message::EndLootResult}, viewLoot},
            {{11371, "PatrolView"}, viewPatrol},
            {{11373, "StartPatrol", 0}, startPatrol, false, nullptr, sayNothing},
            {{11375, "EndPatrol", 0}, endPatrol, false, nullptr, sayNothing},
            {{12021, "RaidsView"}, viewSweep},
            {{12023, "StartRaids"}, sweep}};
}

}  // namespace practice
