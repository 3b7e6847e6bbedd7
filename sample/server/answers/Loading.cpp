#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Maps.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Supplies.h"

#include <algorithm>

// The player's data after the login, and what the main page asks for each time it opens.

namespace practice {

namespace {

/// The function id of the button that shows a stage's whole map.
constexpr int kMapButton = 70011002;

/// A world with those of its areas that the player has reached.
struct Zone {
    int world = 0;
    std::vector<Area> areas;
    bool isCleared = false;
};

/// The worlds and areas that the player has reached, on the ordinary map or on the event's.
std::vector<Zone> zonesOf(Tables& tables, const Player& player) {
    std::vector<Zone> zones;
    const std::vector<int> stages = tables.ids("ZoneMapInfo");
    for (const Area& area : player.areas) {
        if (area.isOfEvent() != player.isOnEventMap) continue;
        const int world = tables.number("ZoneInfo", area.id, "FatherID");
        if (zones.empty() || zones.back().world != world) zones.push_back({.world = world});
        Area& shown = zones.back().areas.emplace_back(area);
        if (!area.isCleared) continue;
        // A cleared area has all of its stages open, also those that were added later.
        const auto isItsOwn = [&](int stage) {
            return tables.number("ZoneMapInfo", stage, "BattleMapPointID") == area.id;
        };
        shown.openStage = static_cast<int>(std::ranges::count_if(stages, isItsOwn));
    }
    for (Zone& zone : zones) {
        const std::vector<int> all = tables.ids("ZoneInfo");
        const auto inWorld =
            std::ranges::count_if(all, [&](int id) { return tables.number("ZoneInfo", id, "FatherID") == zone.world; });
        zone.isCleared = std::ranges::count(zone.areas, true, &Area::isCleared) == inWorld;
    }
    return zones;
}

enum ZoneType { World = 1, Place };

void place(Fields& out, const Area& area, int world) {
    out.text("zone-" + std::to_string(area.id)).int32(area.id).flag(area.isCleared);
    out.byte(Place).int32(world).byte(area.openStage).int32(0);
}

void zone(Fields& out, const Zone& zone) {
    out.text("zone-" + std::to_string(zone.world)).int32(zone.world).flag(zone.isCleared);
    out.byte(World).blocks16(zone.areas, [&](Fields& inner, const Area& area) { place(inner, area, zone.world); });
}

void sendZones(Session& to) {
    const Player& player = to.player();
    to.send(message::LoadGameZoneData,
            Fields().flag(player.isOnEventMap).blocks16(zonesOf(to.world.tables, player), zone));
}

/// Whether the player is still at the towers after their hours. He may finish the stage that he is on.
bool isInTheDark(Session& to) {
    return to.player().isOnEventMap && !to.player().journey && !areTowersLit(to.world);
}

void loadZones(Session& to, Request&) {
    if (isInTheDark(to)) to.player().isOnEventMap = false;
    sendZones(to);
}

void switchMap(Session& to, Request& in) {
    endStage(to);
    to.player().isOnEventMap = !to.player().isOnEventMap;
    loadZones(to, in);
}

/// The missions that are under way.
std::vector<Mission> missionsOf(const Player& player) {
    std::vector<Mission> missions = player.missions;
    std::erase_if(missions, [](const Mission& each) { return each.status != MissionStatus::Accepted; });
    return missions;
}

void loadRole(Session& to) {
    Player& player = to.player();
    const Card& main = player.mainCard();
    const auto isNew = [](const auto& each) { return !each.isRead; };
    Properties properties = suppliesOf(player);
    properties.insert(properties.end(),
                      {{"level", main.level},
                       {"exp", main.exp},
                       {"vip", player.vip},
                       {"coin", player.stack(item::coin).count},
                       {"unionDoller", player.stack(item::allianceCoin).count},
                       {"quantity", player.stack(item::trainingPill).count},
                       {"cardcapacity", kCardCapacity},
                       {"bag1", player.journey ? player.journey->woodenBoxes : 0},
                       {"bag2", player.journey ? player.journey->goldenBoxes : 0},
                       {"missonNumber", static_cast<int>(std::ranges::count_if(missionsOf(player), isNew))},
                       {"noticeNumber", static_cast<int>(std::ranges::count_if(player.letters, isNew))},
                       {"itemNumber", static_cast<int>(player.warehouse.size())}});
    Fields role;
    role.text(player.guid).text(player.name).blocks16(properties, property);
    role.blocks16(player.cards, [&](Fields& out, const Card& each) { cardWithRing(out, each, player.reincarnation); });
    role.byte(static_cast<int>(player.firstPage)).flag(player.journey.has_value());
    if (player.journey) role.int32(player.journey->stage);
    to.reply(role.int32(secondsUntil(player.loot.end)).int32(secondsUntil(player.patrol.end)));
}

void pressButton(Session& to, Request& in) {
    if (in.int32() == kMapButton) noteDeed(to, Deed::LookAtMap);
}

void loadMissions(Session& to, Request& in) {
    in.byte();  // the kind of missions to load; this server sends all kinds
    sendMissions(to);
}

void readMissions(Session& to, Request& in) {
    in.byte();  // the kind of missions that were read; always all
    for (Mission& each : to.player().missions) each.isRead = true;
}

/// Sends all of the player's data. The teams come last: they tell the game that its data is complete, and it needs the
/// cards before the teams that hold them.
void loadPlayer(Session& to, Request&) {
    dropWhatIsOver(to.player());
    const Player& player = to.player();
    loadRole(to);
    std::vector<Stack> bag = player.bag;
    std::erase_if(bag, [](const Stack& each) { return each.count == 0; });
    to.send(message::LoadGameContainerData, Fields().blocks16(bag, stack));
    to.send(message::LoadAllFormationSet, Fields().numbers16(player.formations));
    sendMissions(to);
    to.send(message::LoadEnbaledFunctions, Fields().numbers16(player.functions));
    to.send(message::Announce,
            Fields().text("城头告示").text("4今晚#3轮到东门添灯油。#4提醒#3看见会动的影子，请先问它姓名。"));
    offerRewardCards(to);
    sendTeams(to);
}

/// Answers how many seconds are left of the loot, of the patrol, or until the world boss comes. The request names one
/// of these counters by its id.
void synchronize(Session& to, Request& in) {
    const int counter = in.int16();
    to.player().season.isEndSeen = false;  // this request comes from the home page, so he has left the ranking
    enum { Loot = 12, Patrol, WorldBoss };
    const int seconds = counter == Loot        ? secondsUntil(to.player().loot.end)
                        : counter == Patrol    ? secondsUntil(to.player().patrol.end)
                        : counter == WorldBoss ? secondsUntilBoss(to.world)
                                               : 0;
    to.reply(Fields().int16(counter).int32(seconds));
}

}  // namespace

void sendMissions(Session& to) {
    constexpr int kAwaitedButtons = 1;
    to.send(message::LoadMissionData,
            Fields().blocks8(missionsOf(to.player()), mission).byte(kAwaitedButtons).int32(kMapButton));
}

void leaveDarkTowers(Session& to) {
    if (!isInTheDark(to)) return;
    to.player().isOnEventMap = false;
    sendZones(to);
}

void tellArea(Session& to, const Area& area, bool isNew) {
    constexpr int kAdded = 1, kChanged = 3;
    const std::vector<Zone> zones = zonesOf(to.world.tables, to.player());
    const int world = to.world.tables.number("ZoneInfo", area.id, "FatherID");
    const auto around = std::ranges::find(zones, world, &Zone::world);
    // A world that is new to the game is sent with its first area.
    if (isNew && around != zones.end() && around->areas.size() == 1) {
        return to.send(message::UpdateZoneData, Fields().byte(kAdded).block(*around, zone));
    }
    to.send(message::UpdateZoneData,
            Fields().byte(isNew ? kAdded : kChanged).block(area, [&](Fields& out, const Area& changed) {
                place(out, changed, world);
            }));
}

Answers loadingAnswers() {
    return {{{11101, "LoadGameZoneData"}, loadZones},
            {{11105, "SwitchGameZoneData", message::LoadGameZoneData}, switchMap, false, nullptr, sayNothing},
            {{11001, "LoadGameRoleData"}, loadPlayer},
            {{11501, "LoadMissionData"}, loadMissions},
            {{11509, "ReadMissionData", 0}, readMissions},
            {{11503, "ButtonPressMission", 0}, pressButton},
            {{11063, "SynchroGameRole", message::UpdateNumbericValue}, synchronize}};
}

}  // namespace practice
