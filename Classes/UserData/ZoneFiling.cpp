// Stores the server's messages about the zones that the player has reached.

#include "Protocol/ClearZoneSceneResponse.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/UpdateZoneDataResponse.h"
#include "UserData/Activities.h"
#include "UserData/Filing.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZZoneUserData.h"

#include <utility>

namespace RZ {

namespace {

/// The server usually sends the zones as the answer to a request. If it sends them without a request, the player has to
/// go to the page with the areas.
void loadZones(const LoadGameZoneDataResponse& response) {
    activities().isCalledToPlaces = !activities().placeRequests.takeAnswer();
    if (response.worldZones.empty() && response.worldZones.isCutShort) return;
    const bool isFirst = RZZoneUserData::sharedInstance()->zoneUserDatas.empty();
    RZZoneUserData::clearSharedInstance();
    RZZoneUserData* root = RZZoneUserData::sharedInstance();
    const bool wasActivityMap = std::exchange(activities().isActivityMap, root->putDataWithMessageInMap(response));
    // A player who asks for other worlds leaves his stage. At the login, the role says whether he is on one.
    const bool hasMoved = !isFirst && activities().isActivityMap != wasActivityMap;
    if (hasMoved && !activities().isCalledToPlaces) player().setIsAtWar(false);
    root->findFightMap();
}

/// The area in its world, as the server sends them at the next login.
ZoneUnit withWorld(const ZoneUnit& area) {
    constexpr int kWorld = 1;
    ZoneUnit world;
    world.resID = area.worldZoneID;
    world.zoneType = kWorld;
    world.subZones.push_back(area);
    return world;
}

void updateZone(const UpdateZoneDataResponse& response) {
    constexpr int kAdded = 1, kChanged = 3;
    RZZoneUserData* root = RZZoneUserData::sharedInstance();
    const ZoneUnit& unit = response.zoneUnit;
    if (response.updateType == kAdded) {
        RZZoneUserData* world = root->getZoneByResID(unit.worldZoneID);
        if (world && world->isUnLock) return world->putDataWithAddResponseInMap(unit);
        // The first area of a new world may come without the world.
        root->putDataWithAddResponseInMap(unit.worldZoneID > 0 ? withWorld(unit) : unit);
    }
    if (response.updateType == kChanged) {
        if (RZZoneUserData* zone = root->getZoneByResID(unit.resID)) zone->putDataWithUpResponseInMap(unit);
    }
}

/// The stage may end after the player has gone home.
void endStage(const ClearZoneSceneResponse&) {
    player().setIsAtWar(false);
}

}  // namespace

Filing fileZones() {
    return {on(loadZones), on(updateZone), on(endStage)};
}

}  // namespace RZ
