#include "Views/start/LoadingNoneData.h"

#include "Data/RZDataCache.h"
#include "Data/WorldTables.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "RZApplication.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/PendingScreens.h"
#include "engine/host/HostBridge.h"

namespace {

enum MainScene { AdventureMap = 1, Area = 2 };

/// A player who has only just come has none.
bool awaitZones(const RZ::LoadGameZoneDataResponse& zones) {
    return !zones.worldZones.isCutShort;
}

/// The last of the player's data. Without a role there is no player.
bool awaitTeams(const RZ::LoadGameQueueDataResponse&) {
    return RZ::RZUserData::sharedInstance()->getRoleData() != nullptr;
}

void openFirstScreen() {
    engine::HostBridge::shared().send("loginCallBackPlatForm");
    const int scene = RZ::player().mainSceneType;
    if (scene == AdventureMap) {
        LoadingData* map = RZ::RZLoadingGameBattleMapData::create();
        map->setUserData(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(RZ::player().mapInfoID));
        LoadingLayer::replaceScene(map);
    } else {
        LoadingLayer::replaceScene(scene == Area ? LoadingAreaData::create() : LoadingMainData::create());
    }
}

}  // namespace

LoadingData* LoadingNoneData::create() {
    return LoadingData::create({
        .name = "LoadingNoneData",
        .units = {serverRequest(RZ::LoadGameZoneDataRequest{}, awaitZones),
                  serverRequest(RZ::LoadGameRoleDataRequest{}, awaitTeams)},
        .next = openFirstScreen,
        .givenUp = [] { RZApplication::loseServer("服务器没有送来玩家数据，请重新登录。"); },
    });
}
