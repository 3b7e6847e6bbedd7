#include "Views/map/WayBack.h"

#include "UserData/RZRoleUserData.h"
#include "Views/framework/LoadingLayer.h"

void openWithWayBack(LoadingData* page) {
    RZ::player().mainSceneType > 0 ? LoadingLayer::pushScene(page) : LoadingLayer::replaceScene(page);
}
