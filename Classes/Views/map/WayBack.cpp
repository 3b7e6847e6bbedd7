#include "Views/map/WayBack.h"

#include "UserData/RZRoleUserData.h"
#include "Views/framework/LoadingLayer.h"

void openWithWayBack(LoadingData* page) {
    RZ::player().hasHome() ? LoadingLayer::replaceScene(page) : LoadingLayer::pushScene(page);
}
