#include "Views/start/Openers.h"

#include "Component/MarkLayer.h"
#include "Protocol/LoadAllFormationSetResponse.h"
#include "Protocol/LoadEnbaledFunctionsResponse.h"
#include "Protocol/LoadGameContainerDataResponse.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Protocol/LoadGameZoneDataRequest.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/LoadMissionDataResponse.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "Utils/Resources.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/home/Openers.h"
#include "Views/map/Openers.h"
#include "Views/start/EntryPatience.h"
#include "Views/start/StartOver.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"
#include "engine/host/HostBridge.h"

namespace {

enum MainScene { AdventureMap = 1, Area = 2 };

/// An invisible page that takes all touches, and removes the start screen's pictures when it closes. Never shown: the
/// opener below is opened with `replaceNone`, which leaves out the page.
class RZNoneLayer : public MarkLayer {
public:
    static engine::Scene* scene() {
        auto* layer = engine::createObject<RZNoneLayer>(engine::kBlack, 0);
        layer->setTag(LoadingLayer::kViewLayerTag);
        return engine::Scene::create(layer);
    }
    ~RZNoneLayer() override {
        engine::TextureCache::shared().removeTextureForKey(getResourcePath("ui/ui-start.pvr.ccz"));
        engine::SpriteFrameCache::shared().removeSpriteFramesFromFile(getResourcePath("ui/ui-start.plist"));
    }
};

/// Whether the list of zones has arrived completely. An empty list is complete, too: a new player has no zones.
bool areWhole(const RZ::LoadGameZoneDataResponse& zones) {
    return !zones.worldZones.isCutShort;
}

bool hasRole() {
    return RZ::RZUserData::sharedInstance()->getRoleData() != nullptr;
}

/// Asks for all of the player's data. The answer is a series of messages: the role comes first, the teams last. The
/// player's state has already stored each of them when these functions run.
LoadingDataUnit playerRequest() {
    LoadingDataUnit unit = serverRequest<RZ::LoadGameQueueDataResponse>(
        RZ::LoadGameRoleDataRequest{}, [](const RZ::LoadGameQueueDataResponse&) { return hasRole(); });
    unit.isRefusal = [](const RZ::LoadGameRoleDataResponse&) { return !hasRole(); };
    unit.parts = {[](const RZ::LoadGameRoleDataResponse&) {}, [](const RZ::LoadGameContainerDataResponse&) {},
                  [](const RZ::LoadAllFormationSetResponse&) {}, [](const RZ::LoadMissionDataResponse&) {},
                  // Cards that came with the login don't count as new.
                  [](const RZ::LoadEnbaledFunctionsResponse&) { RZ::player().newCardCount = 0; }};
    return unit;
}

void openFirstScreen() {
    // The pictures of the start screen aren't needed again before the next login.
    engine::TextureCache::shared().removeUnusedTextures();
    engine::HostBridge::shared().send("loginCallBackPlatForm");
    switch (RZ::player().mainSceneType) {
        case AdventureMap:
            return LoadingLayer::replaceScene(RZ::RZLoadingGameBattleMapData::create());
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
                  playerRequest()},
        .view = RZNoneLayer::scene,
        .next = openFirstScreen,
        .onGivenUp = [] { loseServer("服务器没有送来玩家数据，请重新登录。"); },
        .patience = entryPatience(),
    });
}
