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
#include "Views/home/Openers.h"
#include "Views/map/Openers.h"
#include "engine/host/HostBridge.h"

namespace {

enum MainScene { AdventureMap = 1, Area = 2 };

/// A player who has only just come has none.
bool areWhole(const RZ::LoadGameZoneDataResponse& zones) {
    return !zones.worldZones.isCutShort;
}

/// The teams are the last of the player's data. By then the state has his role, if the server has sent one.
bool hasRole(const RZ::LoadGameQueueDataResponse&) {
    return RZ::RZUserData::sharedInstance()->getRoleData() != nullptr;
}

void openFirstScreen() {
    engine::HostBridge::shared().send("loginCallBackPlatForm");
    switch (RZ::player().mainSceneType) {
        case AdventureMap:
            return LoadingLayer::replaceScene(RZ::RZLoadingGameBattleMapData::create(
                RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(RZ::player().mapInfoID)));
        case Area:
            return LoadingLayer::replaceScene(LoadingAreaData::create());
        default:
            return LoadingLayer::replaceScene(LoadingMainData::create());
    }
}

}  // namespace

LoadingData* LoadingNoneData::create() {
    return LoadingData::create({
        .name = "LoadingNoneData",
        .units = {serverRequest<RZ::LoadGameZoneDataResponse>(RZ::LoadGameZoneDataRequest{}, areWhole),
                  serverRequest<RZ::LoadGameQueueDataResponse>(RZ::LoadGameRoleDataRequest{}, hasRole)},
        .next = openFirstScreen,
        .givenUp = [] { RZApplication::loseServer("服务器没有送来玩家数据，请重新登录。"); },
    });
}
