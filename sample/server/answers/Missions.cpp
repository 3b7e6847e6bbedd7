#include "sample/server/answers/Missions.h"

#include "sample/server/answers/Changes.h"

#include <algorithm>

namespace practice {

namespace {

/// Whether it is this that the mission waits for.
bool waitsFor(Session& to, const Mission& mission, Deed deed, int what) {
    const std::vector<int> condition =
        numbersIn(to.world.tables.row("MissionInfo", mission.id)["FinishConditions"].asText());
    if (condition.empty() || condition[0] != static_cast<int>(deed)) return false;
    const bool isAboutOneThing = deed == Deed::ClearStage || deed == Deed::UseItem || deed == Deed::BringIn;
    return !isAboutOneThing || (condition.size() > 1 && condition[1] == what);
}

void tellMission(Session& to, const Mission& changed, const Awards& awards = {}) {
    constexpr bool kBringsFormation = false;
    to.send(11504, Fields().block(changed, mission).blocks8(awards, award).flag(kBringsFormation));
}

/// The main line is told in the order of its numbers.
void beginNext(Session& to, int ended) {
    constexpr int kMainLine = 1;
    Tables& tables = to.world.tables;
    if (tables.number("MissionInfo", ended, "QuestType") != kMainLine) return;
    if (tables.row("MissionInfo", ended + 1).isNull()) return;
    begin(to, ended + 1);
    // He may have what it wants already.
    noteTeam(to);
}

void finish(Session& to, Mission mission) {
    Tables& tables = to.world.tables;
    std::vector<Ware> wares = tables.wares("MissionInfo", mission.id, "ItemIcon");
    if (const int coins = tables.number("MissionInfo", mission.id, "AwardCoin")) {
        wares.push_back({Kind::Item, item::coin, coins});
    }
    const Awards awards = give(to, wares);
    Card& hero = to.player().mainCard();
    teach(to, hero, tables.number("MissionInfo", mission.id, "AwardExp"));
    tellRole(to, {{"level", hero.level}, {"exp", hero.exp}});

    tellMission(to, mission, awards);
    beginNext(to, mission.id);
}

/// Lets the missions that wait for something go on, and ends those that have reached what they want.
template <class Waits, class Reach>
void advance(Session& to, Waits waits, Reach reach) {
    std::vector<Mission> ended;
    for (Mission& each : to.player().missions) {
        if (each.status != MissionStatus::Accepted || !waits(each)) continue;
        each.reached = std::min(reach(each), each.wanted);
        if (each.reached == each.wanted) {
            each.status = MissionStatus::Finished;
            ended.push_back(each);
        } else {
            tellMission(to, each);
        }
    }
    for (const Mission& each : ended) finish(to, each);
}

}  // namespace

void begin(Session& to, int mission) {
    tellMission(to, addMission(to.world, to.player(), mission));
}

void noteDeed(Session& to, Deed deed, int times, int what) {
    advance(
        to, [&](const Mission& each) { return waitsFor(to, each, deed, what); },
        [times](const Mission& each) { return each.reached + times; });
}

void noteTeam(Session& to) {
    const Team& team = to.player().mainTeam();
    const auto countIn = [](const Places& places) {
        return std::ssize(places) - std::ranges::count(places, std::string());
    };
    const int count = static_cast<int>(countIn(team.cards) + countIn(team.substitutes));
    advance(
        to, [&](const Mission& each) { return waitsFor(to, each, Deed::FillTeam, 0) && each.reached != count; },
        [count](const Mission&) { return count; });
}

void noteStory(Session& to, int story) {
    for (Mission& each : to.player().missions) {
        const auto isStory = [&](const char* column) {
            return to.world.tables.number("MissionInfo", each.id, column) == story;
        };
        if (isStory("AcceptScript") || isStory("AwardScript") || isStory("FailScrpit")) {
            each.toldStories += std::to_string(story) + ',';
        }
    }
}

}  // namespace practice
