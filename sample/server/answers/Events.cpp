#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Lists.h"

#include <algorithm>
#include <ctime>

// What has its hours, and codes from friends.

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

void viewEvents(Session& to, Request&) {
    Tables& tables = to.world.tables;
    const int now = secondsToday();
    to.reply(Fields().blocks32(tables.ids("ActivityInfo"), [&](Fields& out, int event) {
        const engine::Value& row = tables.row("ActivityInfo", event);
        const bool isOn = now >= secondsOf(row["StarTime"].asInt()) && now < secondsOf(row["EndTime"].asInt());
        out.int32(event).int32(isOn);
    }));
}

void viewInvitations(Session& to, Request&) {
    to.reply(Fields()
                 .text("DUSK00000001")
                 .flag(true)
                 .int32(0)
                 .blocks8(to.world.tables.ids("InviteAward"), [](Fields& out, int) { out.int16(0).byte(0); }));
}

/// No code is the right one here.
void refuseCode(Session& to, Request& in) {
    in.text();
    to.refuse(tip::codeWrong);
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
            {11901, "KeyCode", 11902, refuseCode},
            {11921, "SetUpView", 11922, viewInvitations},
            {11953, "GiftExchange", 11954, refuseCode}};
}

}  // namespace practice
