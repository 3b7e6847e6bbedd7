// What the server says of the places that the player has reached.

#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/UpdateZoneDataResponse.h"
#include "UserData/Activities.h"
#include "UserData/Filing.h"
#include "UserData/RZZoneUserData.h"

namespace RZ {

namespace {

/// After the login, and whenever the player goes to an event's places or comes back from them.
void loadZones(const LoadGameZoneDataResponse& response) {
    if (response.worldZones.empty() && response.worldZones.isCutShort) return;
    RZZoneUserData::clearSharedInstance();
    RZZoneUserData* root = RZZoneUserData::sharedInstance();
    activities().isActivityMap = root->putDataWithMessageInMap(response);
    root->findFightMap();
}

void updateZone(const UpdateZoneDataResponse& response) {
    constexpr int kAdded = 1, kChanged = 3;
    RZZoneUserData* root = RZZoneUserData::sharedInstance();
    const ZoneUnit& unit = response.zoneUnit;
    if (response.updateType == kAdded) {
        RZZoneUserData* parent = root->getZoneByResID(unit.worldZoneID);
        (parent ? parent : root)->putDataWithAddResponseInMap(unit);
    }
    if (response.updateType == kChanged) {
        if (RZZoneUserData* zone = root->getZoneByResID(unit.resID)) zone->putDataWithUpResponseInMap(unit);
    }
}

}  // namespace

Filing fileZones() {
    return {on(loadZones), on(updateZone)};
}

}  // namespace RZ
