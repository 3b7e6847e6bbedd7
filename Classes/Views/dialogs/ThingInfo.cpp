#include "Views/dialogs/ThingInfo.h"

#include "Data/ThingKind.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZItemUserData.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/LoadingLayer.h"

std::function<void()> tellOf(const RZWareUserData& thing, engine::Node* screen) {
    return [type = thing.type, id = thing.resIDC, screen] {
        if (type == ThingKind::Card) {
            LoadingLayer::showLayer(commonScreens().card(RZCardUserData::createFromRow(id)), screen);
        }
        if (type == ThingKind::Item) {
            const auto item = RZItemUserData::create();
            item->initWithIDC(id);
            LoadingLayer::showLayer(commonScreens().item(item), screen);
        }
    };
}
