/*
 * Builds the callback that makes a fresh card or item record from a table id and hands it to the
 * loading layer.
 */
#include "Views/dialogs/ThingInfo.h"

#include "Data/ThingKind.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZItemUserData.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/LoadingLayer.h"

std::function<void()> infoAction(const RZWareUserData& thing, engine::Node* screen, std::function<void()> onClosed) {
    // Copies the type and id, so the action doesn't need `thing` to live on.
    return [type = thing.type, id = thing.resIDC, screen, onClosed = std::move(onClosed)] {
        const auto show = [&](LoadingData* info) {
            if (onClosed) info->closeFunc = engine::whileAlive(screen, [onClosed](int) { onClosed(); });
            LoadingLayer::showLayer(info, screen);
        };
        if (type == ThingKind::Card) show(commonScreens().card(RZCardUserData::createFromRow(id)));
        if (type == ThingKind::Item) show(commonScreens().item(RZItemUserData::createWithIDC(id)));
    };
}
