#pragma once

#include "Views/framework/LoadingData.h"
#include "Views/framework/LoadingOverlay.h"
#include "Views/framework/RZBaseLayerInterface.h"
#include "Views/framework/UnitLoader.h"
#include "engine/scene/Scene.h"

#include <deque>

class RZViewCtrlLayer;

/// Opens all screens after the start screen: loads what an opener lists, makes the screen and shows it. One screen at a
/// time; further openers wait in a queue.
///
///     Idle ──▶ Loading ──▶ Building ──▶ Waiting ──▶ Fading ──▶ Idle
///
/// Idle      Nothing to open, or nothing that can open yet.
/// Loading   The overlay is visible while the opener's units load. If a popup's parent closes, its loading is given up;
///           if another page covers the parent, the popup loads again afterwards. If the server doesn't answer, the
///           player can repeat the request or go on without the answer. An opener that needs the answer gives up by
///           itself (`onGivenUp`).
/// Building  The opener makes the screen, which may already ask for the next one.
/// Waiting   The overlay stays until the pictures of the new screen have been loaded.
/// Fading    A page of `replaceScene` fades in through black. Other screens are visible at once.
class LoadingLayer : public engine::Object {
public:
    // --- Opening screens. While the loader is busy, openers wait in its queue.
    /// Closes all open pages and opens a new one.
    static void replaceScene(LoadingData* opener);
    /// Opens a full page that the player hasn't asked for. Waits until `page` is visible and the player has closed
    /// everything above it.
    static void replaceOnceRead(engine::Node* page, LoadingData* opener);
    /// Opens a full page above the current one, which comes back afterwards.
    static void pushScene(LoadingData* opener);
    /// Closes all open pages, and loads what the opener lists. Leaves out the opener's own page, if it has one: its
    /// `next` then opens another.
    static void replaceNone(LoadingData* opener);
    /// Opens a popup on `parent`, or on the current scene if `parent` is null. If the popup has to wait and `parent` is
    /// gone by then, it doesn't open.
    static void showLayer(LoadingData* opener, engine::Node* parent = nullptr);
    /// Like `showLayer`, but does nothing while another screen is loading. For buttons that could be pressed twice.
    static void showSingleLayer(LoadingData* opener, engine::Node* parent = nullptr);
    /// Loads what the opener lists, then reads a scene file (`engine::TimelineScene`) and hands its node to the
    /// opener's `callFunc`, which places it. No screen uses it yet: those that show such a scene read the file
    /// themselves.
    static void builder(LoadingData* opener, const std::string& sceneFile);
    /// Adds a popup to the queue of those that open one at a time. Without `showNow`, the popup first waits as long as
    /// the current page is busy, so that it comes after the page's result.
    static void pushLayer(LoadingData* opener, bool showNow);

    // --- The current state.
    static bool getIsLoading();
    /// The page of the last `replaceScene`, even while other pages cover it; null once it is gone.
    static engine::Scene* getMainScene();
    static engine::Scene* getTopScene();
    /// The current scene's queue of popups; null if there is none.
    static RZViewCtrlLayer* getPopScene();
    /// The z-order for a new node on the scene: in front of all earlier popups, but behind messages.
    static int orderAbovePopups(const engine::Node& scene);
    /// Whether a message or popup is open on the current page. Replacing the page would remove it.
    static bool isAnythingToRead();
    /// Whether the current page covers another one.
    static bool isPopScene();

    /// Cancels everything that is loading or waiting, and all open requests. To be called when the game starts again.
    static void clearSharedInstance();

    static constexpr int kViewLayerTag = 100;  ///< tag of a page in its scene, and of the queue of popups

private:
    enum class State { Idle, Loading, Building, Waiting, Fading };
    struct Request {
        engine::Ref<LoadingData> opener;
        ShowViewTypeEnum viewType = kShowViewNone;
        /// true: a popup opens on `parent`, and a page opens only while `parent` is visible; false: `parent` isn't used
        bool isForParent = false;
        engine::WeakRef<engine::Node> parent;
        bool isOnceRead = false;
        /// set for a popup that goes into the queue: the `showNow` of `pushLayer`; empty for all other screens
        std::optional<bool> queuedNow;

        /// Whether this popup comes after the result that a busy page still has to show.
        bool isAfterResult() const { return queuedNow == false; }
        bool isDropped() const { return isForParent && !parent.get(); }
        bool canStart() const;
    };

    static engine::Ref<LoadingLayer>& instance();
    static void ask(Request request);

    void update(float elapsed);
    void load(float elapsed);
    void forget();
    void offerRetry();
    bool isOfferingRetry() const { return silence_.get() && silence_.get()->getParent(); }
    void build();
    void show();
    void giveUp();
    void goBack(const Request& request);
    void goOn(const std::function<void()>& next);
    void settle();
    void serveQueue();
    void start(const Request& request);
    void showOverlay();

    State state_ = State::Idle;
    std::deque<Request> queue_;
    engine::WeakRef<engine::Scene> mainScene_;
    /// Opener of the last page of `replaceScene`, without its resources. If the next such page can't open, this one is
    /// opened again.
    engine::Ref<LoadingData> lastPage_;
    // While something is loading:
    Request current_;
    engine::Ref<UnitLoader> units_;
    engine::Ref<engine::Node> view_;  ///< the finished popup or page, until its pictures have been loaded
    engine::Ref<LoadingOverlay> overlay_;
    engine::WeakRef<engine::Node> silence_;  ///< the dialog that asks whether to repeat the request
};
