/*
 * Builds and updates the tree of zones from the server's messages. A full load goes down
 * recursively: takeZones calls takeZone for each unit, which calls putDataWithUnitInMap, which
 * takes the child zones in turn and then opens the stages. After that, single messages unlock a
 * zone or update one in place. Zones that aren't cleared also get a locked successor from the
 * tables, linked by previous_ to the zone before it.
 */
#include "UserData/RZZoneUserData.h"

#include "Data/Ids.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "UserData/RZRoleUserData.h"

#include <algorithm>
#include <utility>

namespace {

engine::Ref<RZZoneUserData> root;

constexpr int kLastOrdinaryZone = 21010006;  // the zones of events have higher ids, and so has the arena

}  // namespace

RZZoneUserData* RZZoneUserData::sharedInstance() {
    if (!root) root = create();
    return root.get();
}

// The next sharedInstance() creates an empty tree. This has to come before a reload, since
// putDataWithMessageInMap refuses to fill a tree that has zones.
void RZZoneUserData::clearSharedInstance() {
    root.reset();
}

void RZZoneUserData::init() {
    RZBaseUserData::init();
    bind("zoneType", zoneType, 2);
}

bool RZZoneUserData::putDataWithMessageInMap(const RZ::LoadGameZoneDataResponse& response) {
    if (!zoneUserDatas.empty()) return false;
    takeZones(response.worldZones);
    return response.isActivity;
}

// Looks at two levels, the worlds and their areas. Zones that are only announced are locked and
// don't count, and the arena is excluded by its id although it lies above the limit.
bool RZZoneUserData::getIsActivity() const {
    const auto isOfEvent = [](const auto& zone) {
        return zone->isUnLock && zone->resIDC > kLastOrdinaryZone && zone->resIDC != Zone::Arena;
    };
    return std::ranges::any_of(zoneUserDatas, [&](const auto& world) {
        return isOfEvent(world) || std::ranges::any_of(world->zoneUserDatas, isOfEvent);
    });
}

void RZZoneUserData::findFightMap() {
    // An unknown id leaves the former stage in place.
    if (RZMapUserData* map = getMapByResID(RZ::player().mapInfoID)) fightMapData = map;
}

void RZZoneUserData::putDataWithUnitInMap(const RZ::ZoneUnit& unit) {
    zoneType = unit.zoneType;
    state = unit.state;
    isPass = unit.isLevelClear;
    isLast = !isPass;
    // isPass has to be set before this, since takeZones announces a next zone only in a zone that
    // isn't cleared.
    takeZones(unit.subZones);

    RZDataCache& tables = *RZDataCache::sharedRZDataCache();
    for (RZZoneMapInfoData* row : tables.rowsWhere<&RZZoneMapInfoData::getBattleMapPointID>(resIDC)) {
        // Stages that are already listed keep their records, so pointers to them stay valid when
        // the zone is sent again.
        if (RZ::findByIDC(mapUserDatas, row->getFID())) continue;
        mapUserDatas.push_back(RZMapUserData::create());
        mapUserDatas.back()->initWithData(row);
    }
    // The rows say nothing about progress, so the new stages get their locks only here.
    openMaps(unit);
}

RZZoneUserData* RZZoneUserData::takeZone(const RZ::ZoneUnit& unit) {
    // A zone that was announced as locked is found here and unlocked, instead of being added
    // twice.
    engine::Ref<RZZoneUserData> zone = RZ::findByIDC(zoneUserDatas, unit.resID);
    if (!zone) {
        zone = createWithIDC(unit.resID);
        zoneUserDatas.push_back(zone);
    }
    zone->guid = unit.guid;
    zone->isUnLock = true;
    zone->putDataWithUnitInMap(unit);
    return zone.get();
}

void RZZoneUserData::takeZones(const std::vector<RZ::ZoneUnit>& units) {
    for (const RZ::ZoneUnit& unit : units) {
        RZZoneUserData* zone = takeZone(unit);
        // The last uncleared zone in the server's order wins; if all are cleared, the former value
        // stays.
        if (!zone->isPass) currentZoneData = zone;
    }
    if (!isPass && !zoneUserDatas.empty()) announceNext();
}

void RZZoneUserData::putDataWithAddResponseInMap(const RZ::ZoneUnit& unit) {
    RZZoneUserData* zone = takeZone(unit);
    // Once this zone is open, the one before it is no longer the furthest. Clearing the link also
    // marks this zone as no longer waiting.
    if (RZZoneUserData* previous = std::exchange(zone->previous_, nullptr)) previous->isLast = false;
    // Moves the selection forward only, so a zone with a lower id doesn't take it back.
    if (currentZoneData && currentZoneData->resIDC < zone->resIDC) currentZoneData = zone;
    if (isPass) return;
    if (!unit.isLevelClear) isLast = true;
    announceNext();
}

void RZZoneUserData::putDataWithUpResponseInMap(const RZ::ZoneUnit& unit) {
    isPass = unit.isLevelClear;
    state = unit.state;
    const RZZoneUserData* next = sharedInstance()->getZoneByResID(getCfgdata()->getUnlockAera());
    // A cleared zone stays the furthest while its successor is still locked, which shows in the
    // successor's link back to it.
    isLast = !isPass || (next && next->previous_ == this);
    openMaps(unit);
}

// With openSceneLevel 3, stages of level 1 and 2 are passed and level 4 is locked; level 3 is
// open, and passed only if isLevelClear is set. The first stage is the fallback for currentMap,
// which is null only without stages.
void RZZoneUserData::openMaps(const RZ::ZoneUnit& unit) {
    currentMap = nullptr;
    for (const auto& map : mapUserDatas) {
        const int level = map->getCfgdata()->getLevel();
        map->isUnLock = level <= unit.openSceneLevel;
        map->isPassed = level < unit.openSceneLevel || (level == unit.openSceneLevel && unit.isLevelClear);
        if (!currentMap || (map->isUnLock && map->resIDC > currentMap->resIDC)) currentMap = map.get();
    }
}

const RZZoneInfoData* RZZoneUserData::rowAfter(const RZZoneUserData& zone) {
    return RZDataCache::sharedRZDataCache()->row<RZZoneInfoData>(zone.getCfgdata()->getUnlockAera());
}

void RZZoneUserData::announceNext() {
    // Sorting comes first, since the last element is taken as the furthest zone.
    RZ::sortInVector(zoneUserDatas, &sortComp);
    RZZoneUserData& last = *zoneUserDatas.back();
    if (!currentZoneData) currentZoneData = &last;
    // If the last zone is still locked, its successor is already announced and nothing is added.
    const RZZoneInfoData* row = last.isUnLock ? rowAfter(last) : nullptr;
    // The next area may belong to another world; it is then not added here. Worlds have no parent: in their rows it is
    // 0 or -1. The root's own id is -1.
    if (!row || std::max(row->getFatherID(), 0) != std::max(resIDC, 0) || RZ::findByIDC(zoneUserDatas, row->getFID()))
        return;

    const auto next = createWithIDC(row->getFID());
    next->isUnLock = false;
    next->previous_ = &last;
    last.isLast = true;
    zoneUserDatas.push_back(next);
    RZ::sortInVector(zoneUserDatas, &sortComp);
}

// Compares the direct children first, then descends into each. The zone itself isn't compared.
RZZoneUserData* RZZoneUserData::getZoneByResID(int id) const {
    if (RZZoneUserData* zone = RZ::findByIDC(zoneUserDatas, id)) return zone;
    for (const auto& zone : zoneUserDatas) {
        if (RZZoneUserData* inside = zone->getZoneByResID(id)) return inside;
    }
    return nullptr;
}

RZMapUserData* RZZoneUserData::getMapByResID(int id) const {
    if (RZMapUserData* map = RZ::findByIDC(mapUserDatas, id)) return map;
    for (const auto& zone : zoneUserDatas) {
        if (RZMapUserData* inside = zone->getMapByResID(id)) return inside;
    }
    return nullptr;
}

RZMapUserData* RZZoneUserData::getMapByIndex(int index) const {
    return index >= 0 && index < std::ssize(mapUserDatas) ? mapUserDatas[index].get() : nullptr;
}

int RZZoneUserData::getCurrentZoneDataIndex() const {
    // Compares addresses, so a null currentZoneData matches no entry and gives -1.
    const auto found = std::ranges::find(zoneUserDatas, currentZoneData, &engine::Ref<RZZoneUserData>::get);
    return found == zoneUserDatas.end() ? -1 : static_cast<int>(found - zoneUserDatas.begin());
}
