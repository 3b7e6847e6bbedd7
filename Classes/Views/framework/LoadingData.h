#pragma once

#include "Views/framework/LoadingDataUnit.h"
#include "engine/base/Object.h"
#include "engine/scene/Node.h"

#include <concepts>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

template <class Type>
concept PointsToRecord = std::is_pointer_v<Type> && std::derived_from<std::remove_pointer_t<Type>, engine::Object>;

/// What makes a screen, as an opener's `view`: the arguments go to its constructor. It may be a while until then, so
/// records come as a Ref.
template <class Screen, class... Arguments>
requires(!PointsToRecord<Arguments> && ...) std::function<engine::Node*()> makeScreen(Arguments... arguments) {
    return [arguments...]() -> engine::Node* {
        const auto screen = engine::Ref<Screen>::adopt(new Screen(arguments...));
        if (!screen->init()) return nullptr;
        screen->retain();
        return engine::autoreleased(screen.get());
    };
}

/// Opens one screen: says what must be loaded before it, and makes it. The screen keeps its opener, and with it all
/// that was loaded, for as long as it lives.
///
/// How to add a screen. Derive it from RZBaseScene (a full page) or RZBaseLayer (a popup), let its constructor take
/// what it is to show, and let it build itself in `build`. Declare the opener in its area's Openers.h, with a `create`
/// for each way to open the screen:
///
///     struct LoadingItemInfoData {
///         static LoadingData* create(engine::Ref<RZItemUserData> item, std::function<void()> onSold = {});
///     };
///
/// and say in the screen's .cpp what it takes:
///
///     LoadingData* LoadingItemInfoData::create(engine::Ref<RZItemUserData> item, std::function<void()> onSold) {
///         return LoadingData::create({
///             .name = "LoadingItemInfoData",
///             .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"),
///                       serverRequest<RZ::LoadShopListResponse>(RZ::LoadShopListRequest{})},
///             .view = makeScreen<RZItemInfoLayer>(std::move(item), std::move(onSold)),
///         });
///     }
///
/// The player's state files what the server sends by itself: when the screen is built, it is there. Whoever opens the
/// screen hands the opener to LoadingLayer within the same frame:
///
///     LoadingLayer::showLayer(LoadingItemInfoData::create(item), this);
class LoadingData : public engine::Object {
public:
    /// What differs from screen to screen.
    struct Plan {
        std::string name;  ///< for the log
        /// Loaded in this order, one after the other.
        std::vector<LoadingDataUnit> units;
        /// Makes the page or the popup.
        std::function<engine::Node*()> view;
        int sceneTag = engine::Node::kNoTag;  ///< of the scene that a page stands in
        /// For an opener that shows nothing by itself: runs when all is loaded.
        std::function<void()> next;
        /// For an opener that can't do without a reply: runs when the server refuses it or is silent, and leads
        /// elsewhere. Without it, the loader goes on when a reply takes too long.
        std::function<void()> givenUp;
    };
    static LoadingData* create(Plan plan) { return engine::autoreleased(new LoadingData(std::move(plan))); }

    Plan plan;
    /// The server was silent while this was loaded: what the screen shows may be old, or missing.
    bool isIncomplete = false;
    /// The screen closes, with one of `Closing`'s: a popup still shrinks away. A full page that replaces the others has
    /// nobody left to tell.
    std::function<void(int result)> closeFunc;
    /// Places the popup that was made, in the loader's stead.
    std::function<void(engine::Node* view)> callFunc;

private:
    explicit LoadingData(Plan screen) : plan(std::move(screen)) {}
};
