#pragma once

#include "Views/framework/LoadingData.h"
#include "Views/framework/LoadingOverlay.h"
#include "Views/framework/RZBaseLayerInterface.h"
#include "Views/framework/UnitLoader.h"
#include "engine/scene/Scene.h"

#include <deque>

class RZViewCtrlLayer;

/// The way in which all screens after the start screen open. It loads what an opener asks for, makes the screen and
/// puts it on the stage, one screen after the other: who asks meanwhile has to wait.
///
///     Idle ──▶ Loading ──▶ Building ──▶ Waiting ──▶ Fading ──▶ Idle
///
/// Idle      Nothing is asked for, or what is asked for can't start yet.
/// Loading   The overlay shows, and the units of the opener load. When its place on the stage goes, as a popup's does
///           with the screen it was meant for, the load is given up.
///           When the server is silent, the player is asked whether to ask again or to go on without. An opener that
///           can't do without a reply gives up by itself.
/// Building  The opener makes the screen, which may already ask for the next one.
/// Waiting   The overlay shows on until the pictures of the new screen are there.
/// Fading    The new screen takes the place of the old one, until it stands alone.
class LoadingLayer : public engine::Object {
public:
    // --- Opening screens. An opener that has to wait is kept.
    /// A full page in place of all others.
    static void replaceScene(LoadingData* opener);
    /// The same for a page that leaves by itself: once it shows, and the player has closed what lies over it.
    static void replaceOnceRead(engine::Node* page, LoadingData* opener);
    /// A full page over the one that shows, which comes back afterwards.
    static void pushScene(LoadingData* opener);
    /// Only loads, in place of all pages; the opener's `next` then says what comes.
    static void replaceNone(LoadingData* opener);
    /// A popup over a part of a screen, or over whatever shows. One that has to wait goes with its parent.
    static void showLayer(LoadingData* opener, engine::Node* parent = nullptr);
    /// The same for what may be asked for twice: nothing happens while another screen loads.
    static void showSingleLayer(LoadingData* opener, engine::Node* parent = nullptr);
    /// A popup in the queue of those that show one at a time; see RZViewCtrlLayer for the order.
    static void pushLayer(LoadingData* opener, bool showNow);

    // --- What shows.
    static bool getIsLoading();
    /// The page that the last `replaceScene` brought, also while others are pushed over it; null once it is gone.
    static engine::Scene* getMainScene();
    static engine::Scene* getTopScene();
    /// Null while the page that shows has no queued popups.
    static RZViewCtrlLayer* getPopScene();
    /// For what opens on a scene: it stands over all popups that have opened there before, and below messages.
    static int orderAbovePopups(const engine::Node& scene);
    /// A message or a popup lies over the page that shows, and would go with it.
    static bool isAnythingToRead();
    /// Whether a page was pushed over another.
    static bool isPopScene();

    /// Gives up all that loads, waits or is asked, for the start of the game.
    static void clearSharedInstance();

    static constexpr int kViewLayerTag = 100;  ///< of a page in its scene

private:
    enum class State { Idle, Loading, Building, Waiting, Fading };
    struct Request {
        engine::Ref<LoadingData> opener;
        ShowViewTypeEnum viewType = kShowViewNone;
        bool isForParent = false;  ///< a popup for `parent`, or a page in its place; otherwise for whatever shows
        engine::WeakRef<engine::Node> parent;
        bool isOnceRead = false;
        std::optional<bool> queuedNow;  ///< a popup for the queue, and its `showNow`

        bool isDropped() const { return isForParent && !parent.get(); }
        bool canStart() const;
    };

    static engine::Ref<LoadingLayer>& instance();
    static void ask(Request request);

    void update(float elapsed);
    void load(float elapsed);
    void forget();
    void tellOfSilence();
    bool isTellingOfSilence() const { return silence_.get() && silence_.get()->getParent(); }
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
    /// What made the last full page, without what it had loaded: opens it anew when the next one can't open.
    engine::Ref<LoadingData> lastPage_;
    // While something loads:
    Request current_;
    engine::Ref<UnitLoader> units_;
    engine::Ref<engine::Node> view_;  ///< the popup, or the scene with the page, while it waits
    engine::Ref<LoadingOverlay> overlay_;
    engine::WeakRef<engine::Node> silence_;  ///< the dialog about it
};
