/*
 * Decides whether a page is pushed above the current scene or takes the place of all. If there is
 * an adventure map, the map itself carries out the change, with the page as its destination.
 */
#include "Views/map/WayBack.h"

#include "Protocol/LeaveZoneSceneRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/RZRoleUserData.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/map/RZGameBattleMap.h"

void openWithWayBack(LoadingData* page) {
    if (RZ::player().hasHome()) {
        openInPlaceOfAll(page);
    } else {
        LoadingLayer::pushScene(page);
    }
}

void giveUpStage() {
    RZ::sendMsg(RZ::LeaveZoneSceneRequest{RZGameBattleMap::kGiveUp});
    RZ::player().setIsAtWar(false);
}

void openInPlaceOfAll(LoadingData* page) {
    auto* map = dynamic_cast<RZGameBattleMap*>(getNewsMap());
    if (!map) return LoadingLayer::replaceScene(page);
    engine::Node* above = LoadingLayer::getTopScene()->getChildByTag(LoadingLayer::kViewLayerTag);
    // Without a view above the map, the cast yields null and this step is skipped. An open one
    // must leave before the map does.
    if (auto* open = dynamic_cast<RZBaseScene*>(above)) open->doLeave();
    map->leaveZone(RZGameBattleMap::kGoHome, page);
}
