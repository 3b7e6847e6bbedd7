/*
 * Brings stamina and energy up to date on demand, without a timer: each has an amount and the time
 * from which its next point counts. `settle` turns the time passed into points, and the other
 * functions call it before they report an amount.
 */
#include "sample/server/answers/Supplies.h"

#include "sample/server/answers/Changes.h"

#include <algorithm>

namespace practice {

namespace {

/// Adds the points that have come back since the last call. Returns false if there are none.
bool settle(Player& player, const Supply& supply) {
    int& amount = player.*supply.amount;
    Clock::time_point& since = player.*supply.since;
    const auto now = Clock::now();
    if (amount >= supply.plenty) {
        since = now;
        return false;
    }
    const auto points = (now - since) / supply.pace;
    // Moves on by whole points only, so the rest counts towards the next one: after 12 minutes at
    // 5 a point, 2 points come and 2 minutes remain.
    since += points * supply.pace;
    amount = static_cast<int>(std::min<std::int64_t>(amount + points, supply.plenty));
    return points > 0;
}

Properties stateOf(const Player& player, const Supply& supply) {
    const int amount = player.*supply.amount;
    const int secondsToNext = amount < supply.plenty ? secondsUntil(player.*supply.since + supply.pace) : 0;
    return {{supply.name, amount}, {supply.nameOfTime, secondsToNext}};
}

}  // namespace

void change(Session& to, const Supply& supply, int by) {
    // For a full supply this sets `since` to now, so the wait for a point starts with the
    // spending.
    settle(to.player(), supply);
    to.player().*supply.amount += by;
    tellRole(to, stateOf(to.player(), supply));
}

void regain(Session& to) {
    for (const Supply& each : {kStamina, kEnergy}) {
        if (settle(to.player(), each)) tellRole(to, stateOf(to.player(), each));
    }
}

void addRestTime(Session& to, int seconds) {
    for (const Supply& each : {kStamina, kEnergy}) to.player().*each.since -= std::chrono::seconds(seconds);
    regain(to);
}

Properties suppliesOf(Player& player) {
    Properties all;
    for (const Supply& each : {kStamina, kEnergy}) {
        settle(player, each);
        std::ranges::copy(stateOf(player, each), std::back_inserter(all));
        all.emplace_back(each.nameOfPlenty, each.plenty);
    }
    return all;
}

}  // namespace practice
