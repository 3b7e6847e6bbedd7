/*
 * Looks up the main scene's view by its tag; a view of another kind gives null.
 */
#include "Views/map/NewsMap.h"

#include "Views/framework/LoadingLayer.h"

NewsMap* getNewsMap() {
    const engine::Scene* page = LoadingLayer::getMainScene();
    return page ? dynamic_cast<NewsMap*>(page->getChildByTag(LoadingLayer::kViewLayerTag)) : nullptr;
}
