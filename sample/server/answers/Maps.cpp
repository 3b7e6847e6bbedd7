#include "sample/server/answers/Maps.h"

#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Fights.h"
#include "sample/server/answers/Lessons.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Supplies.h"

#include <algorithm>
#include <array>

// The player's way over the map of a stage: entering it, walking, and what waits on the road.

namespace practice {

namespace {

constexpr int kWoodenBox = 30016201, kGoldenBox = 30016202;
constexpr int kNoStamina = 110002, kAllHaveFallen = 130001, kLocked = 100010, kOver = 100014;

Journey& journeyOf(Session& to) {
    if (!to.player().journey) throw Malformed("the player is on no map");
    return *to.player().journey;
}

// --- Coming and going

/// Null when the player hasn't reached the stage's area.
Area* areaOf(Session& to, int stage) {
    auto& areas = to.player().areas;
    const int id = to.world.tables.number("ZoneMapInfo", stage, "BattleMapPointID");
    const auto area = std::ranges::find(areas, id, &Area::id);
    return area == areas.end() ? nullptr : &*area;
}

/// The id of the tip that says why the player can't enter the stage; 0 if he can.
int whyClosed(Session& to, int stage) {
    const engine::Value& row = to.world.tables.row("ZoneMapInfo", stage);
    const Area* area = areaOf(to, stage);
    if (row.isNull() || !area) return kLocked;
    if (!area->isCleared && area->openStage < row["Level"].asInt()) return kLocked;
    if (area->isOfEvent() && !areTowersLit(to.world)) return kLocked;
    return to.player().stamina < row["PhysicalConsume"].asInt() ? kNoStamina : 0;
}

void enter(Session& to, Request& in) {
    enum { Enter = 1, Return };
    Player& player = to.player();
    if (in.byte() == Return) {
        if (!player.journey) return to.reply(Fields().flag(false).block(kOver, reason).byte(0));
    } else {
        const int stage = in.int32();
        if (const int tip = whyClosed(to, stage)) {
            return to.reply(Fields().flag(false).block(tip, reason).byte(0));
        }
        endStage(to);
        player.journey = Journey{.stage = stage};
        change(to, kStamina, -to.world.tables.number("ZoneMapInfo", stage, "PhysicalConsume"));
        offerLesson(to, Moment::SetsOut);
    }
    to.reply(Fields().flag(true).add(teamOnStage(to.world, player)));
}

/// If the player has left the map in the middle of a walk, puts him back to the start of the walk, and returns the
/// stamina.
void turnBack(Session& to) {
    if (!to.player().journey) return;
    Journey& journey = *to.player().journey;
    journey.goal = journey.story = 0;
    if (const int steps = std::exchange(journey.steps, 0)) change(to, kStamina, steps);
}

void leave(Session& to, Request& in) {
    enum { Leave = 1, GiveUp };
    if (in.byte() != GiveUp) return turnBack(to);
    endStage(to);
    // Giving up revives the fallen cards, so that the player can start again without a lamp, the item that revives
    // them.
    for (Card& each : to.player().cards) {
        if (each.hp > 0) continue;
        each.hp = each.hpMax / 2;
        tellCard(to, each, {{"hp", each.hp}});
    }
}

// --- The road

enum PointType { Start = 1, End, Fork, Merge, Point, Boss };

struct PointOfRoad {
    int index = 0;
    int type = Point;
    std::vector<int> directions;
};

/// The next point in a direction, three tiles further. The lowest byte of an index is the tile's column, the rest its
/// row.
int stepFrom(int index, int direction) {
    constexpr int kColumn = 3, kRow = 3 << 8;
    constexpr std::array<int, 8> kSteps{kColumn + kRow, kRow - kColumn, -kColumn - kRow, kColumn - kRow,
                                        kRow,           -kColumn,       kColumn,         -kRow};
    if (direction >= std::ssize(kSteps)) throw Malformed("a road leads nowhere");
    return index + kSteps[direction];
}

void layRoads(Journey& journey, const std::vector<PointOfRoad>& points) {
    for (const PointOfRoad& point : points) {
        for (const int direction : point.directions) {
            int from = point.index;
            do {
                constexpr std::size_t kLongest = 5000;
                const int next = stepFrom(from, direction);
                if (journey.roads.size() > kLongest) throw Malformed("a road has no end");
                journey.roads[from].push_back(next);
                from = next;
            } while (std::ranges::find(points, from, &PointOfRoad::index) == points.end());
        }
        journey.roads.try_emplace(point.index);
    }
}

/// The row of ZoneMapMonstersInfo that shows this card on the road; 0 for none.
int groupOf(Tables& tables, int card) {
    for (const int id : tables.ids("ZoneMapMonstersInfo")) {
        if (tables.number("ZoneMapMonstersInfo", id, "Sign") == card) return id;
    }
    return 0;
}

void populate(World& world, Journey& journey, const std::vector<PointOfRoad>& points) {
    Tables& tables = world.tables;
    constexpr int kWood = 23010201, kGold = 23010202, kCoins = 23010203;
    const std::vector<int> monsters = numbersIn(tables.row("ZoneMapInfo", journey.stage)["BattleMonster"].asText());
    int place = 0, things = 0;
    for (const auto& [index, next] : journey.roads) {
        const auto point = std::ranges::find(points, index, &PointOfRoad::index);
        if (point != points.end()) {
            if (point->type == Boss) journey.waiting[index] = groupOf(tables, monsters.back());
            continue;
        }
        // The game sends only some points of the road. On the points between them, every third one gets a monster, and
        // every sixth one something to find.
        switch (++place % 6) {
            case 2:
            case 5:
                journey.waiting[index] = groupOf(tables, monsters.front());
                break;
            case 3:
                journey.waiting[index] = std::array{kWood, kCoins, kGold, kCoins}[things++ % 4];
                break;
        }
    }
}

void sendPlaces(Session& to, const Journey& journey) {
    Fields places;
    places.int16(std::ssize(journey.waiting));
    for (const auto& [point, group] : journey.waiting) places.int32(point).int32(group);
    to.reply(places.int32(journey.location));
}

// --- What waits on the road

void findCoins(Session& to) {
    const int coins = 100 + static_cast<int>(to.world.dice() % 9) * 50;
    const Awards found = give(to, {{Kind::Item, item::coin, coins}});
    to.send(message::OpenBoxAward, Fields().block(found.front(), award));
}

void findBox(Session& to, int box, int& boxes) {
    ++boxes;
    to.send(message::UpdateClearBoxData, Fields().int32(box).int16(boxes));
}

void meet(Session& to, Journey& journey) {
    enum { Monster = 1, Boss };
    const auto place = journey.waiting.find(journey.location);
    if (place == journey.waiting.end()) return;
    const engine::Value& group = to.world.tables.row("ZoneMapMonstersInfo", place->second);
    const int type = group["MonsterType"].asInt(), sign = group["Sign"].asInt();
    if (type == Monster || type == Boss) {
        Battle battle = meetMonsters(to.world, to.player(), journey.stage, sign);
        battle.isOnRoad = true;
        return announce(to, std::move(battle));
    }
    journey.waiting.erase(place);
    if (sign == item::coin) findCoins(to);
    if (sign == kWoodenBox) findBox(to, sign, journey.woodenBoxes);
    if (sign == kGoldenBox) findBox(to, sign, journey.goldenBoxes);
}

/// Receives the road, which the game has read from the map's file.
void takeRoads(Session& to, Request& in) {
    std::vector<PointOfRoad> points(static_cast<std::size_t>(in.int16()));
    for (PointOfRoad& each : points) {
        each.index = in.int32();
        each.type = in.byte();
        each.directions.resize(static_cast<std::size_t>(in.byte()));
        for (int& direction : each.directions) direction = in.byte();
    }
    std::map<int, int> fixed;
    for (int count = in.int16(); count > 0; --count) {
        const int point = in.int32();
        fixed[point] = in.int32();
    }

    Journey& journey = journeyOf(to);
    const bool isBack = !journey.roads.empty();
    if (!isBack) {
        layRoads(journey, points);
        const auto start = std::ranges::find(points, Start, &PointOfRoad::type);
        if (start == points.end()) throw Malformed("the road has no start");
        journey.location = start->index;
        populate(to.world, journey, points);
        for (const auto& [point, group] : fixed) journey.waiting[point] = group;
    }
    turnBack(to);
    sendPlaces(to, journey);
    if (!isBack) return;
    // The player comes back to the map: if an enemy stood in his way when he left, the fight begins again.
    forgetBattles(to.player());
    meet(to, journey);
}

// --- Walking

void walk(Session& to, Request& in) {
    std::vector<int> steps(static_cast<std::size_t>(in.byte()));
    for (int& step : steps) step = in.int32();
    const int story = in.flag() ? in.int32() : 0;

    Journey& journey = journeyOf(to);
    // The player may have thrown the die before the game was told that the lost fight has moved him back.
    const int lostAt = std::exchange(journey.lostAt, 0);
    if (!steps.empty() && lostAt != 0 && std::ranges::count(journey.roads[lostAt], steps.front()) > 0) {
        return to.refuse(tip::notYet);
    }
    int from = journey.location;
    for (const int step : steps) {
        if (std::ranges::count(journey.roads[from], step) == 0) throw Malformed("no road leads there");
        from = step;
    }
    if (steps.empty()) throw Malformed("the walk has no step");
    if (!canFight(to.world, to.player())) return to.refuse(kAllHaveFallen);
    if (to.player().stamina < std::ssize(steps)) return to.refuse(kNoStamina);
    journey.goal = from;
    journey.steps = static_cast<int>(std::ssize(steps));
    if (story != 0 && to.world.tables.row("GutInfo", story).isNull()) throw Malformed("there is no such story");
    journey.story = story;
    to.reply(Fields().flag(true));
    to.send(message::SpendActPointNotice, Fields().byte(std::ssize(steps)));
    change(to, kStamina, -static_cast<int>(std::ssize(steps)));
}

// --- The end of the road

/// Unlocks the next stage or area. Tells the game which page follows: the preparation of the next stage, or the areas.
void openNext(Session& to, int stage) {
    enum { Prepare = 1, Areas };
    Tables& tables = to.world.tables;
    auto& areas = to.player().areas;
    Area& area = *areaOf(to, stage);
    const int level = tables.number("ZoneMapInfo", stage, "Level");
    const bool isNew = level == area.openStage && !area.isCleared;
    if (tables.row("ZoneMapInfo", stage + 1).isNull()) {
        area.isCleared = true;
        if (isNew) tellArea(to, area, false);
        const int next = tables.number("ZoneInfo", area.id, "UnlockAera");
        if (next != 0 && std::ranges::find(areas, next, &Area::id) == areas.end()) {
            tellArea(to, areas.emplace_back(Area{.id = next}), true);
        }
        return to.send(message::NextZone, Fields().byte(Areas).text("").text(""));
    }
    if (isNew) {
        area.openStage = level + 1;
        tellArea(to, area, false);
    }
    to.send(message::NextZone, Fields().byte(Prepare).int32(stage + 1).byte(0));
}

std::vector<Ware> contentsOf(World& world, int boxes, int worth) {
    constexpr std::array kInside{30013101, 30013601, 30016001, item::coin};
    std::vector<Ware> wares;
    for (; boxes > 0; --boxes) {
        const int id = kInside[world.dice() % kInside.size()];
        wares.push_back({Kind::Item, id, id == item::coin ? worth * 200 : worth});
    }
    return wares;
}

/// Unlocks the home page for a new player who has begun on a map or on the page of the areas.
void openHome(Session& to) {
    constexpr int kMainScene = 21, kHome = 0;
    if (std::exchange(to.player().firstPage, FirstPage::Home) == FirstPage::Home) return;
    to.send(message::UpdateNumbericValue, Fields().int16(kMainScene).int32(kHome));
}

void clear(Session& to) {
    const Journey journey = *std::exchange(to.player().journey, {});
    // Missions are finished first, since the game shows their rewards before those of the stage. Each reward says how
    // many of the item the player had before, so the rewards must be given in the sequence in which they are shown.
    noteDeed(to, Deed::ClearStage, 1, journey.stage);
    const Awards cleared = give(to, {{Kind::Item, item::coin, 800}});
    const Awards wood = give(to, contentsOf(to.world, journey.woodenBoxes, 1));
    const Awards gold = give(to, contentsOf(to.world, journey.goldenBoxes, 3));
    offerLesson(to, Moment::HasCleared);
    openHome(to);
    openNext(to, journey.stage);
    to.send(message::ClearZoneScene,
            Fields().flag(false).blocks8(cleared, award).blocks8(wood, award).blocks8(gold, award));
}

void arrive(Session& to, Request& in) {
    const int goal = in.int32();
    // He may have turned back, or given up the stage, in the moment in which the walk ended.
    if (!to.player().journey || to.player().journey->goal == 0) return to.reply(Fields().flag(false));
    Journey& journey = *to.player().journey;
    if (goal != journey.goal) throw Malformed("the walk led elsewhere");
    journey.cameFrom = std::exchange(journey.location, std::exchange(journey.goal, 0));
    journey.steps = 0;
    const bool isAtEnd = journey.roads[journey.location].empty();
    if (const int story = std::exchange(journey.story, 0); story != 0 && journey.toldStories.insert(story).second) {
        to.send(message::GutStart, Fields().int32(story));
    }
    meet(to, journey);
    if (isAtEnd) clear(to);
    // After this reply the player may walk on. So the server first sends all that he finds or meets here.
    to.reply(Fields().flag(false));
}

}  // namespace

bool hasCleared(Session& to, int stage) {
    const Area* area = areaOf(to, stage);
    return area && (area->isCleared || to.world.tables.number("ZoneMapInfo", stage, "Level") < area->openStage);
}

void endStage(Session& to) {
    settleBattle(to);
    to.player().journey.reset();
}

void endFightOnMap(Session& to, bool isWon) {
    if (!to.player().journey) return;
    // Cards may have gained levels by the fight, so the map gets their new values.
    for (const Fields& each : fightersOnStage(to.world, to.player())) to.send(message::UpdateFightUnitProps, each);
    Journey& journey = *to.player().journey;
    if (isWon) {
        journey.waiting.erase(journey.location);
        offerLesson(to, Moment::HasFought);
    } else if (journey.cameFrom != 0) {
        journey.lostAt = std::exchange(journey.location, journey.cameFrom);
        to.send(message::ResetMapLocation, Fields().int32(journey.location));
    }
}

void swapInTeam(Session& to, int column) {
    Team& team = to.player().mainTeam();
    std::swap(team.cards[column - 1], team.substitutes[column - 1]);
    tellTeam(to, team);
}

void swapOnMap(Session& to, int column) {
    // The player may have chosen the fighter before he was told that the stage is over.
    if (!to.player().journey) return to.refuse(Fields().byte(kOnMap), tip::notYet);
    const Team& team = to.player().mainTeam();
    if (column < 1 || column > std::ssize(team.cards)) throw Malformed("there is no such column");
    const std::string in = team.substitutes[column - 1], out = team.cards[column - 1];
    if (in.empty() || out.empty()) return to.refuse(Fields().byte(kOnMap), tip::noCard);
    noteDeed(to, Deed::BringIn, 1, column);
    to.reply(Fields().byte(kOnMap).flag(true).text(in).text(out));
    swapInTeam(to, column);
}

Answers mapAnswers() {
    return {{{11303, "StartToPVE", message::LoadMapInfo}, enter},
            {{11305, "UploadMapInfo", message::LoadMapMonstersData}, takeRoads},
            {{11307, "GoForward"}, walk},
            {{11309, "ArrivedAtTheLocation"}, arrive, false, nullptr, refuseByNotice},
            {{11311, "LeaveZoneScene", 0}, leave},
            {{11317, "LoadSceneDataFinished", 0}, [](Session&, Request&) {}},
            {{11103, "GutFinish", 0}, [](Session& to, Request& in) { noteStory(to, in.int32()); }}};
}

}  // namespace practice
