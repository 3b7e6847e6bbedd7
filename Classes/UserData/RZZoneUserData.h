#pragma once

#include "UserData/RZMapUserData.h"

#include <vector>

namespace RZ {
struct LoadGameZoneDataResponse;
struct ZoneUnit;
}  // namespace RZ

/// A node in the tree of the adventure's zones: the root, a world, or an area of a world. Each node owns its child
/// zones and its stages, sorted by id; only the zones of a cleared world keep the server's order. The tables say what
/// exists, the server how far the player has got.
///
/// The next zone that can be unlocked is already in the list, locked, after the last one.
class RZZoneUserData : public RowUserData<RZZoneUserData, RZZoneInfoData> {
public:
    /// The root of the tree. When the server sends the zones again, a new tree replaces the old one, so a screen that
    /// shows a zone for longer must keep a Ref.
    static RZZoneUserData* sharedInstance();
    static void clearSharedInstance();

    int zoneType = 2;  // 1: a world, which contains areas; 2: an area
    int state = 0;     // for an area: above 2, it can't be entered yet
    bool isUnLock = true;
    bool isPass = false;
    bool isLast = false;  // the furthest zone that the player has reached

    RZ::Records<RZZoneUserData> zoneUserDatas;
    // the last child zone that isn't cleared, or the one that the player has selected
    RZZoneUserData* currentZoneData = nullptr;
    RZ::Records<RZMapUserData> mapUserDatas;
    RZMapUserData* currentMap = nullptr;  // the last unlocked stage, or the one that the player has selected

    /// For the root: the stage that the player is on.
    engine::Ref<RZMapUserData> fightMapData;

    std::string getName() const { return getCfgdata()->getAreaName(); }

    void init() override;

    // --- For the root.
    /// Fills the tree with the server's zones. Returns whether they are the zones of an event. Does nothing and returns
    /// false if the tree isn't empty.
    bool putDataWithMessageInMap(const RZ::LoadGameZoneDataResponse& response);
    /// Whether there is an event with zones of its own.
    bool getIsActivity() const;
    /// Finds the stage that the player is on, by his role's `mapInfoID`.
    void findFightMap();

    // --- Changes during the game.
    /// Adds a zone to this one, or unlocks it.
    void putDataWithAddResponseInMap(const RZ::ZoneUnit& unit);
    /// Updates this zone: its status and its unlocked stages.
    void putDataWithUpResponseInMap(const RZ::ZoneUnit& unit);

    // --- Look-ups by id search the whole subtree, `getMapByIndex` only this zone's own stages. Null if there is none.
    RZZoneUserData* getZoneByResID(int id) const;
    RZMapUserData* getMapByResID(int id) const;
    RZMapUserData* getMapByIndex(int index) const;
    /// Index of currentZoneData, or -1.
    int getCurrentZoneDataIndex() const;

private:
    /// Stores a zone from the server, with its child zones.
    void putDataWithUnitInMap(const RZ::ZoneUnit& unit);
    RZZoneUserData* takeZone(const RZ::ZoneUnit& unit);
    void takeZones(const std::vector<RZ::ZoneUnit>& units);
    void openMaps(const RZ::ZoneUnit& unit);
    /// Null when nothing follows.
    static const RZZoneInfoData* rowAfter(const RZZoneUserData& zone);
    /// Adds the zone that will be unlocked after the last one.
    void announceNext();

    RZZoneUserData* previous_ = nullptr;  // for a locked zone: the zone before it
};
