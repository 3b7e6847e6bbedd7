/*
 * Hands each request to the installed opener, or to a fallback that only logs the screen's name.
 * The way passed along depends on whether the adventure map is the running scene at that moment.
 */
#include "ScreenRequest.h"

#include "engine/base/Log.h"
#include "engine/scene/Director.h"

#include <utility>

namespace {

constexpr int kAdventureMap = 602;

using Opener = std::function<void(const ScreenRequest&, ScreenRequest::Way)>;
Opener opener;

/// The one place that knows which opener each screen has.
void open(const ScreenRequest& request, ScreenRequest::Way) {
    // Indexed by the value of Screen, so the order must match the enum: Item is 5 and gives
    // "item".
    static constexpr const char* names[] = {"confirmation",     "replay", "story", "warning",
                                            "reward animation", "item",   "card"};
    engine::log("There is no %s screen yet; it would open now.", names[static_cast<int>(request.screen)]);
}

}  // namespace

bool isOnAdventureMap() {
    const engine::Scene* scene = engine::Director::shared().getRunningScene();
    return scene && scene->getTag() == kAdventureMap;
}

void requestScreen(const ScreenRequest& request) {
    const ScreenRequest::Way way = isOnAdventureMap() ? request.onMap : request.elsewhere;
    opener ? opener(request, way) : open(request, way);
}

void setScreenOpener(Opener newOpener) {
    opener = std::move(newOpener);
}
