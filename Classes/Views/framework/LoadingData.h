#pragma once

#include "Views/framework/LoadingDataUnit.h"
#include "engine/base/Object.h"
#include "engine/scene/Node.h"

#include <any>
#include <concepts>
#include <functional>
#include <string>
#include <utility>
#include <vector>

/// What makes a screen, as an opener's `view`.
template <class Screen>
engine::Node* makeScreen() {
    return engine::createObject<Screen>();
}

/// Opens one screen: says what must be loaded before it, makes it, and carries what it is to show. The screen keeps its
/// opener, and with it all that was loaded, for as long as it lives.
///
/// How to add a screen. Derive it from RZBaseScene (a full page) or RZBaseLayer (a popup), and let it build itself in
/// `setUserData`, where `getLoadingData()` has all that this opener carries. Declare the opener beside it:
///
///     struct LoadingShopData {
///         static LoadingData* create();
///     };
///
/// and say in the screen's .cpp what it takes:
///
///     LoadingData* LoadingShopData::create() {
///         return LoadingData::create({
///             .name = "LoadingShopData",
///             .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"),
///                       serverRequest(LoadShopListRequest{}, [](const LoadShopListResponse& list) {
///                           RZUserData::sharedInstance()->putShopDatas(list);
///                       })},
///             .view = makeScreen<RZShopLayer>,
///             .sceneTag = 607,
///         });
///     }
///
/// Whoever opens the screen adds what it is to show, and hands the opener to LoadingLayer within the same frame:
///
///     LoadingData* opener = LoadingItemInfoData::create();
///     opener->dataType = 3;
///     opener->setUserData(item);
///     LoadingLayer::showLayer(opener, this);
class LoadingData : public engine::Object {
public:
    /// What differs from screen to screen.
    struct Plan {
        std::string name;  ///< for the log
        /// Loaded in this order, one after the other.
        std::vector<LoadingDataUnit> units;
        /// Messages that come along with the replies, and end no unit.
        std::vector<RZ::MessageHandler> alsoFiled;
        /// Makes the page or the popup.
        std::function<engine::Node*()> view;
        int sceneTag = engine::Node::kNoTag;  ///< of the scene that a page stands in
        /// For an opener that shows nothing by itself: runs when all is loaded.
        std::function<void()> next;
        /// For an opener that can't do without the replies it waits for: runs when one takes too long, and leads
        /// elsewhere. Without it the loader goes on.
        std::function<void()> givenUp;
    };
    static LoadingData* create(Plan plan) { return engine::autoreleased(new LoadingData(std::move(plan))); }

    // --- What the screen is to show.
    int dataType = 0;                ///< its mode; each screen has its own
    int tag = engine::Node::kNoTag;  ///< above 0, a popup takes it

    /// A record (any of the engine's objects), a list by value, or a table's row. Objects and lists stay alive as long
    /// as the opener, also those that were made only to be shown.
    template <class Data>
    void setUserData(Data data) {
        userData_ = std::move(data);
    }
    template <std::derived_from<engine::Object> Record>
    void setUserData(Record* record) {
        userData_ = engine::Ref<engine::Object>(record);
    }
    template <std::derived_from<engine::Object> Record>
    void setUserData(const engine::Ref<Record>& record) {
        setUserData(record.get());
    }
    /// Null when there is none, or one of another type.
    template <class Data>
    Data* getUserData() {
        if constexpr (std::derived_from<Data, engine::Object>) {
            const auto* record = std::any_cast<engine::Ref<engine::Object>>(&userData_);
            return record ? dynamic_cast<Data*>(record->get()) : nullptr;
        } else {
            Data* const* row = std::any_cast<Data*>(&userData_);
            return row ? *row : std::any_cast<Data>(&userData_);
        }
    }

    // --- Whom it tells. A full page that replaces the others has nobody left to tell.
    std::function<void(engine::Object*)> actionFunc;  ///< the player has done in it what it is for
    std::function<void(int result)> closeFunc;        ///< it has closed; 1 for cancelled, 10 for confirmed
    /// Places the popup that was made, in the loader's stead.
    std::function<void(engine::Node* view)> callFunc;

    Plan plan;

private:
    explicit LoadingData(Plan screen) : plan(std::move(screen)) {}

    std::any userData_;
};
