#include "Views/start/LoadingNoneData.h"

#include "Data/RZDataCache.h"
#include "Data/WorldTables.h"
#include "Protocol/LoadAllFormationSetResponse.h"
#include "Protocol/LoadEnbaledFunctionsResponse.h"
#include "Protocol/LoadGameContainerDataResponse.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/LoadMissionDataResponse.h"
#include "RZApplication.h"
#include "UserData/RZUserData.h"
#include "UserData/RZZoneUserData.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/PendingScreens.h"
#include "engine/host/HostBridge.h"

using RZ::RZUserData;

namespace {

enum MainScene { AdventureMap = 1, Area = 2 };

RZUserData& hub() {
    return *RZUserData::sharedInstance();
}

bool fileZones(const RZ::LoadGameZoneDataResponse& zones) {
    // Every player has reached some place.
    if (zones.worldZones.empty()) return false;
    hub().isActivityMap = RZZoneUserData::sharedInstance()->putDataWithMessageInMap(zones);
    return true;
}

/// Finds its map among the zones, which have come before.
void fileRole(const RZ::LoadGameRoleDataResponse& response) {
    const auto role = RZRoleUserData::create();
    role->putDataWithMessage(response);
    hub().setRoleData(role.get());
}

void fileBag(const RZ::LoadGameContainerDataResponse& bag) {
    hub().setItemDatas(RZItemUserData::putDatasWithMessage(bag));
}

void fileFormations(const RZ::LoadAllFormationSetResponse& formations) {
    hub().setFormationDatas(RZFormationUserData::putDatasWithMessage(formations));
}

void fileMissions(const RZ::LoadMissionDataResponse& missions) {
    hub().putMissionDataWithMessage(missions);
}

void fileFunctions(const RZ::LoadEnbaledFunctionsResponse& functions) {
    hub().putFunctionsDataWithMessage(functions);
    // What the player starts with isn't new to him.
    if (RZRoleUserData* role = hub().getRoleData()) role->newCardCount = 0;
}

/// The last of the player's data. The hub has filed them already.
bool awaitTeams(const RZ::LoadGameQueueDataResponse&) {
    return hub().getRoleData() != nullptr;
}

void openFirstScreen() {
    engine::HostBridge::shared().send("loginCallBackPlatForm");
    const RZRoleUserData& role = *hub().getRoleData();
    if (role.mainSceneType == AdventureMap) {
        LoadingData* map = RZ::RZLoadingGameBattleMapData::create();
        map->setUserData(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(role.mapInfoID));
        LoadingLayer::replaceScene(map);
    } else {
        LoadingLayer::replaceScene(role.mainSceneType == Area ? LoadingAreaData::create() : LoadingMainData::create());
    }
}

}  // namespace

LoadingData* LoadingNoneData::create() {
    return LoadingData::create({
        .name = "LoadingNoneData",
        .units = {serverRequest(RZ::LoadGameZoneDataRequest{}, fileZones),
                  serverRequest(RZ::LoadGameRoleDataRequest{}, awaitTeams)},
        .alsoFiled = {fileRole, fileBag, fileFormations, fileMissions, fileFunctions},
        .next = openFirstScreen,
        .givenUp = [] { RZApplication::loseServer("服务器没有送来玩家数据，请重新登录。"); },
    });
}
