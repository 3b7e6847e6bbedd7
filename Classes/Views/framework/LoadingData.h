#pragma once

#include "Views/framework/LoadingDataUnit.h"
#include "Views/framework/Patience.h"
#include "engine/base/Object.h"
#include "engine/scene/Node.h"

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

/// The results with which most popups close.
namespace Closing {
constexpr int Used = 0;  ///< the player has used the item, or has gone to the shop for it
constexpr int Cancelled = 1;
constexpr int Confirmed = 10;
}  // namespace Closing

template <class Type>
concept PointsToRecord = std::is_pointer_v<Type> && std::derived_from<std::remove_pointer_t<Type>, engine::Object>;

/// Returns a function that makes a screen, for an opener's `view`. The arguments go to the screen's constructor. The
/// function may run much later, so records must be passed as a Ref.
template <class Screen, class... Arguments>
requires(!PointsToRecord<Arguments> && ...) std::function<engine::Node*()> makeScreen(Arguments... arguments) {
    return [arguments...]() -> engine::Node* {
        const auto screen = engine::Ref<Screen>::adopt(new Screen(arguments...));
        if (!screen->init()) return nullptr;
        screen->retain();
        return engine::autoreleased(screen.get());
    };
}

/// Opens one screen: lists what must be loaded first, and makes the screen. The screen keeps its opener, and with it
/// everything that was loaded, as long as it lives.
///
/// How to add a screen. Derive it from RZBaseScene (a full page) or RZBaseLayer (a popup), pass what it shows to its
/// constructor, and add its content in `build`. Declare the opener in its area's Openers.h, with a `create` for each
/// way to open the screen:
///
///     struct LoadingItemInfoData {
///         static LoadingData* create(engine::Ref<RZItemUserData> item, std::function<void()> onSold = {});
///     };
///
/// and define it in the screen's .cpp, with the sprite sheets and server data that the screen needs:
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
/// The player's state stores what the server sends, so the data are there when `build` runs. To open the screen, pass
/// the opener to LoadingLayer within the same frame:
///
///     LoadingLayer::showLayer(LoadingItemInfoData::create(item), this);
class LoadingData : public engine::Object {
public:
    /// What differs between screens.
    struct Plan {
        std::string name;  ///< for the log
        /// What has to be loaded. The loading begins in this order; requests wait for their answers together.
        std::vector<LoadingDataUnit> units;
        /// Makes the page or the popup.
        std::function<engine::Node*()> view;
        int sceneTag = engine::Node::kNoTag;  ///< tag of the page's scene
        /// For `LoadingLayer::replaceNone`: runs in place of `view` when everything has been loaded.
        std::function<void()> next;
        /// Runs when the server refuses or doesn't answer, or when `view` makes no page, and must open something else.
        /// Without this function, a refused screen doesn't open. If no answer comes, the player can repeat the request
        /// or go on without the answer.
        std::function<void()> onGivenUp;
        /// How long to wait for answers. To be shared by openers of which each is another attempt at the same.
        std::shared_ptr<Patience> patience = std::make_shared<Patience>();
    };
    static LoadingData* create(Plan plan) { return engine::autoreleased(new LoadingData(std::move(plan))); }

    Plan plan;
    /// An answer was missing while loading, so the screen may show old data or none.
    bool isIncomplete = false;
    /// The screen has begun to close.
    bool isClosing = false;
    /// Called when the screen begins to close, while a popup is still shrinking. If the screen can't open, called with
    /// `Closing::Cancelled`. Not called when a page closes that `LoadingLayer::replaceScene` has opened. `result` is
    /// usually one of `Closing`.
    std::function<void(int result)> closeFunc;
    int tag = engine::Node::kNoTag;  ///< tag of the popup, if greater than 0
    /// If set, this function is called with the finished popup and has to place it. LoadingLayer doesn't place it then.
    std::function<void(engine::Node* view)> callFunc;

private:
    explicit LoadingData(Plan screen) : plan(std::move(screen)) {}
};

/// Whether the opener's screen has begun to close, has been removed or couldn't open. False while it still has to load.
inline bool hasClosed(const engine::WeakRef<LoadingData>& opener) {
    return !opener.get() || opener.get()->isClosing;
}
