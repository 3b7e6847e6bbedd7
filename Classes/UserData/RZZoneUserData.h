#pragma once

#include "UserData/RZMapUserData.h"

#include <vector>

namespace RZ {
struct LoadGameZoneDataResponse;
struct ZoneUnit;
}  // namespace RZ

/// A place of the adventure: a world, an area of one, or the root that holds the worlds. Each owns the places and the
/// stages in it, in the order of their ids. The tables say what there is, the server how far the player has got.
///
/// The next place to open hangs behind the last one, locked, until the server adds it.
class RZZoneUserData : public RowUserData<RZZoneUserData, RZZoneInfoData> {
public:
    /// The root. It goes with all that it holds whenever the server sends the places anew; a screen that shows one
    /// longer than that keeps a Ref.
    static RZZoneUserData* sharedInstance();
    static void clearSharedInstance();

    int zoneType = 2;  // 1 contains areas, 2 is one
    int state = 0;     // the server's mark of an area
    bool isUnLock = true;
    bool isPass = false;
    bool isLast = false;  // as far as the player has got

    RZ::Records<RZZoneUserData> zoneUserDatas;
    RZZoneUserData* currentZoneData = nullptr;  // the one among them where the player is
    RZ::Records<RZMapUserData> mapUserDatas;
    RZMapUserData* currentMap = nullptr;  // the last one that is open, or the one that the player picked

    /// Of the root: the stage on which the player fights.
    engine::Ref<RZMapUserData> fightMapData;

    std::string getName() const { return getCfgdata()->getAreaName(); }

    void init() override;

    // --- Of the root.
    /// Fills the tree, unless it is filled. Gives whether these are the zones of an event; false when nothing was done.
    bool putDataWithMessageInMap(const RZ::LoadGameZoneDataResponse& response);
    /// There is an event to go to.
    bool getIsActivity() const;
    /// Looks for the stage on which the role says that he is.
    void findFightMap();

    // --- Changes during play.
    /// Adds a place to this one, or opens the one that hung here locked.
    void putDataWithAddResponseInMap(const RZ::ZoneUnit& unit);
    /// Opens and clears the stages of this one.
    void putDataWithUpResponseInMap(const RZ::ZoneUnit& unit);

    // --- Look-ups, through all that is in this place. Null for none.
    RZZoneUserData* getZoneByResID(int id) const;
    RZMapUserData* getMapByResID(int id) const;
    RZMapUserData* getMapByIndex(int index) const;
    /// The place of currentZoneData, or -1.
    int getCurrentZoneDataIndex() const;

private:
    /// Takes a record of the server's, with all that lies in it.
    void putDataWithUnitInMap(const RZ::ZoneUnit& unit);
    RZZoneUserData* takeZone(const RZ::ZoneUnit& unit);
    void takeZones(const std::vector<RZ::ZoneUnit>& units);
    void openMaps(const RZ::ZoneUnit& unit);
    /// Null when nothing follows.
    static const RZZoneInfoData* rowAfter(const RZZoneUserData& zone);
    /// Hangs the place behind the last one that opens after it.
    void announceNext();

    RZZoneUserData* previous_ = nullptr;  // of a locked one: the one behind which it hangs
};
