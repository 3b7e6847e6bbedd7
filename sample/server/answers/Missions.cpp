#include "sample/server/answers/Missions.h"

#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Maps.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <ranges>
#include <set>

namespace practice {

namespace {

/// Whether the deed counts for the mission.
bool waitsFor(Session& to, const Mission& mission, Deed deed, int what) {
    const std::vector<int> condition =
        numbersIn(to.world.tables.row("MissionInfo", mission.id)["FinishConditions"].asText());
    if (condition.empty() || condition[0] != static_cast<int>(deed)) return false;
    const bool isAboutOneThing = deed == Deed::ClearStage || deed == Deed::UseItem || deed == Deed::BringIn;
    if (!isAboutOneThing) return true;
    return condition.size() > 1 && condition[1] == what;
}

/// How far the player is with a mission that wants a level or a full team; nothing for missions that wait for a deed.
std::optional<int> belongingsFor(Session& to, const std::vector<int>& condition) {
    Player& player = to.player();
    switch (condition.empty() ? Deed() : static_cast<Deed>(condition[0])) {
        case Deed::ReachLevel:
            return player.mainCard().level;
        case Deed::FillTeam: {
            // The mission's arrow leads to each of the teams.
            const auto isFilled = [](const std::string& place) { return !place.empty(); };
            const auto countCards = [&](const Team& team) {
                return static_cast<int>(std::ranges::count_if(team.cards, isFilled) +
                                        std::ranges::count_if(team.substitutes, isFilled));
            };
            return std::ranges::max(player.teams | std::views::transform(countCards));
        }
        default:
            return std::nullopt;
    }
}

void tellMission(Session& to, const Mission& changed, const Awards& awards = {}) {
    constexpr bool kBringsFormation = false;
    to.send(message::UpdateMissionData, Fields().block(changed, mission).blocks8(awards, award).flag(kBringsFormation));
}

/// Whether the mission wants a stage that the player has already cleared.
bool isBehindHim(Session& to, int mission) {
    const std::vector<int> condition =
        numbersIn(to.world.tables.row("MissionInfo", mission)["FinishConditions"].asText());
    return condition.size() > 1 && condition[0] == static_cast<int>(Deed::ClearStage) && hasCleared(to, condition[1]);
}

void finish(Session& to, Mission mission);

/// After a mission of the main line, begins the one with the next id.
void beginNext(Session& to, int ended) {
    constexpr int kMainLine = 1;
    Tables& tables = to.world.tables;
    const auto isOfLine = [&](int id) { return tables.number("MissionInfo", id, "QuestType") == kMainLine; };
    if (!isOfLine(ended)) return;
    const std::vector<int> ids = tables.ids("MissionInfo");
    const auto next = std::ranges::find_if(ids, [&](int id) { return id > ended && isOfLine(id); });
    if (next == ids.end()) return;
    if (isBehindHim(to, *next)) {
        // He gets the awards at once, instead of being sent back there.
        Mission& done = addMission(to.world, to.player(), *next);
        done.status = MissionStatus::Finished;
        done.reached = done.wanted;
        return finish(to, done);
    }
    begin(to, *next);
    // The player may already have what the new mission wants.
    noteBelongings(to);
}

bool isDaily(Tables& tables, const Mission& mission) {
    constexpr int kDaily = 5;
    return tables.number("MissionInfo", mission.id, "QuestType") == kDaily;
}

/// The experience or coins that a daily mission pays at this level, calculated by one of the game's formulas.
int paidAt(int level, Tables& tables, int formula) {
    double sum = 0;
    for (const char* factor : {"a", "b", "c", "d"}) sum = (sum + tables.factor(formula, factor)) * level;
    return static_cast<int>(std::lround(sum));
}

void finish(Session& to, Mission mission) {
    Tables& tables = to.world.tables;
    constexpr int kExpFormula = 3, kCoinFormula = 7;
    const auto pay = [&](const char* column, int formula) {
        return isDaily(tables, mission) ? paidAt(to.player().mainCard().level, tables, formula)
                                        : tables.number("MissionInfo", mission.id, column);
    };
    const int exp = pay("AwardExp", kExpFormula), coins = pay("AwardCoin", kCoinFormula);
    std::vector<Ware> wares = tables.wares("MissionInfo", mission.id, "ItemIcon");
    if (coins > 0) wares.push_back({Kind::Item, item::coin, coins});
    const Awards awards = give(to, wares);
    Card& hero = to.player().mainCard();
    teach(to, hero, exp);
    tellRole(to, {{"level", hero.level}, {"exp", hero.exp}});

    tellMission(to, mission, awards);
    beginNext(to, mission.id);
}

/// Updates the missions for which `waits` is true, and ends those that have reached their goal. `reach` returns a
/// mission's new progress.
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

void noteBelongings(Session& to) {
    const auto conditionOf = [&](const Mission& each) {
        return numbersIn(to.world.tables.row("MissionInfo", each.id)["FinishConditions"].asText());
    };
    advance(
        to,
        [&](const Mission& each) {
            const std::optional<int> count = belongingsFor(to, conditionOf(each));
            return count && std::min(*count, each.wanted) != each.reached;
        },
        [&](const Mission& each) { return *belongingsFor(to, conditionOf(each)); });
}

void renewDailyMissions(World& world, Player& player) {
    std::set<int> daily;
    for (const Mission& each : player.missions) {
        if (isDaily(world.tables, each)) daily.insert(each.id);
    }
    std::erase_if(player.missions, [&](const Mission& each) {
        return daily.contains(each.id) && each.status != MissionStatus::Accepted;
    });
    // They stay in the list until the next day, for `tellOfFailedMissions`.
    for (Mission& each : player.missions) {
        if (daily.contains(each.id)) each.status = MissionStatus::Failed;
    }
    for (const int id : daily) addMission(world, player, id);
}

void tellOfFailedMissions(Session& to) {
    for (const Mission& each : to.player().missions) {
        if (each.status == MissionStatus::Failed) tellMission(to, each);
    }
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
