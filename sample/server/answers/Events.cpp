#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"

#include <algorithm>
#include <ctime>

// What has its hours.

namespace practice {

namespace {

/// Seconds since midnight of a time such as 1230.
int secondsOf(int time) {
    return time / 100 * 3600 + time % 100 * 60;
}

int secondsToday() {
    const std::time_t now = std::time(nullptr);
    std::tm today{};
    localtime_r(&now, &today);
    return today.tm_hour * 3600 + today.tm_min * 60 + today.tm_sec;
}

bool isOn(Tables& tables, int event) {
    const engine::Value& row = tables.row("ActivityInfo", event);
    const int now = secondsToday();
    return now >= secondsOf(row["StarTime"].asInt()) && now < secondsOf(row["EndTime"].asInt());
}

void viewEvents(Session& to, Request&) {
    Tables& tables = to.world.tables;
    const auto event = [&](Fields& out, int id) { out.int32(id).int32(isOn(tables, id)); };
    to.reply(Fields().blocks32(tables.ids("ActivityInfo"), event));
}

constexpr int kMeal = 5;  // its event

void viewMeal(Session& to, Request&) {
    enum { Closed, Served, Eaten };
    to.reply(Fields().byte(to.player().hasEaten ? Eaten : isOn(to.world.tables, kMeal) ? Served : Closed));
}

void eat(Session& to, Request&) {
    constexpr int kNotStarted = 100007, kReceived = 150024, kStamina = 50;
    Player& player = to.player();
    if (player.hasEaten) return to.refuse(tip::takenAlready);
    if (!isOn(to.world.tables, kMeal)) return to.refuse(kNotStarted);
    player.hasEaten = true;
    player.stamina += kStamina;
    to.reply(Fields().flag(true).block(kReceived, reason));
    tellRole(to, {{"act", player.stamina}});
}

}  // namespace

int secondsUntilBoss(Tables& tables) {
    constexpr int kBoss = 1, kDay = 86400;
    const int now = secondsToday();
    int wait = kDay;
    for (const int event : tables.ids("ActivityInfo")) {
        const engine::Value& row = tables.row("ActivityInfo", event);
        if (row["ActivityType"].asInt() != kBoss) continue;
        wait = std::min(wait, (secondsOf(row["StarTime"].asInt()) - now + kDay) % kDay);
    }
    return wait;
}

Answers eventAnswers() {
    return {{11885, "ActivityStatus", 11886, viewEvents},
            {12051, "EatChickenView", 12052, viewMeal},
            {12053, "EatChicken", 12054, eat}};
}

}  // namespace practice
