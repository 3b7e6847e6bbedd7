/*
 * Sends an opener either to the loader or to the waiting lists of the map, depending on whether
 * the main page is a map. If a test opener is set, it receives the opener and the chosen way
 * instead.
 */
#include "Views/framework/NewsScreens.h"

#include "Views/framework/LoadingLayer.h"

namespace {

std::function<void(LoadingData*, NewsWay)> testOpener;

void open(LoadingData* opener, NewsWay way) {
    switch (way) {
        case NewsWay::AtOnce:
            return LoadingLayer::showLayer(opener);
        case NewsWay::Page:
            return LoadingLayer::pushScene(opener);
        case NewsWay::Popup:
            return LoadingLayer::pushLayer(opener, true);
        case NewsWay::LatePopup:
            return LoadingLayer::pushLayer(opener, false);
        // This way and the next need a map, so they belong in `onMap` of `openNews`, not in
        // `elsewhere`.
        case NewsWay::OnMap:
            return getNewsMap()->insertWaitingData(opener);
        case NewsWay::AfterStage:
            return getNewsMap()->insertPassWaitingData(opener);
    }
}

}  // namespace

NewsMap* getNewsMap() {
    // The main scene counts even while a pushed page covers it, so the map is still found then.
    const engine::Scene* page = LoadingLayer::getMainScene();
    return page ? dynamic_cast<NewsMap*>(page->getChildByTag(LoadingLayer::kViewLayerTag)) : nullptr;
}

void openNews(LoadingData* opener, NewsWay onMap, NewsWay elsewhere) {
    const NewsWay way = getNewsMap() ? onMap : elsewhere;
    testOpener ? testOpener(opener, way) : open(opener, way);
}

void setNewsOpener(std::function<void(LoadingData*, NewsWay)> opener) {
    testOpener = std::move(opener);
}
