#include "Views/framework/LoadingLayer.h"

#include "Component/DrawingOrders.h"
#include "Component/RZConfirmSprite.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/Questions.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/framework/RZViewCtrlLayer.h"
#include "engine/base/Log.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/TextureCache.h"
#include "engine/drawing/TimelineScene.h"
#include "engine/scene/Director.h"

#include <algorithm>

using engine::Director;
using engine::Node;
using engine::Ref;
using engine::Scene;

namespace {

constexpr float kFadeSeconds = 1;

/// Bytes of unused pictures that stay in the cache, for pages that will show them again, such as the player's heroes on
/// the hub.
constexpr std::size_t kKeptPictures = 12'000'000;

bool isWholeScreen(const Node& parent) {
    return dynamic_cast<const Scene*>(&parent);
}

RZViewCtrlLayer* findPopupQueue(Scene& scene) {
    for (const Ref<Node>& child : scene.getChildren()) {
        if (auto* queue = dynamic_cast<RZViewCtrlLayer*>(child.get())) return queue;
    }
    return nullptr;
}

RZViewCtrlLayer& popupQueueOf(Scene& scene) {
    if (RZViewCtrlLayer* queue = findPopupQueue(scene)) return *queue;
    auto* queue = RZViewCtrlLayer::create();
    scene.addChild(queue, kTopPopupOrder, LoadingLayer::kViewLayerTag);
    return *queue;
}

/// Hands a new page or popup its opener, and builds it.
void configure(Node& view, LoadingData& opener, ShowViewTypeEnum viewType) {
    // The view keeps its opener, and so everything that was loaded. This also works for views that don't implement
    // RZBaseLayerInterface.
    view.setUserObject(&opener);
    if (auto* screen = dynamic_cast<RZBaseLayerInterface*>(&view)) {
        screen->setShowViewType(viewType);
        if (viewType != kShowViewReplaceScene) {
            if (opener.closeFunc) screen->setCloseFunc(std::move(opener.closeFunc));
        }
        screen->setLoadingData(&opener);
        screen->build();
    }
}

/// Null if the opener makes no page.
Scene* makePage(LoadingData& opener, ShowViewTypeEnum viewType) {
    Node* page = opener.plan.view ? opener.plan.view() : nullptr;
    if (!page) {
        engine::log("%s makes no page", opener.plan.name.c_str());
        return nullptr;
    }
    Scene* scene = Scene::create();
    scene->setTag(opener.plan.sceneTag);
    scene->addChild(page, 0, LoadingLayer::kViewLayerTag);
    configure(*page, opener, viewType);
    return scene;
}

Ref<LoadingData> withoutResources(const LoadingData& opener) {
    LoadingData::Plan plan = opener.plan;
    for (LoadingDataUnit& unit : plan.units) unit.resource.reset();
    return Ref<LoadingData>(LoadingData::create(std::move(plan)));
}

/// Null if the opener makes no popup.
Node* makePopup(LoadingData& opener) {
    Node* popup = opener.plan.view ? opener.plan.view() : nullptr;
    if (popup) {
        configure(*popup, opener, kShowViewLayer);
        if (opener.tag > 0) popup->setTag(opener.tag);
    } else {
        engine::log("%s makes no popup", opener.plan.name.c_str());
    }
    return popup;
}

void placePopup(Node& popup, Node& parent, int order) {
    popup.setAnchorPoint(0.5f, 0.5f);
    popup.setPosition(0, 0);
    if (!popup.getParent()) parent.addChild(&popup, order);
    if (auto* screen = dynamic_cast<RZBaseLayerInterface*>(&popup)) screen->doComeOn(&parent);
}

/// Replaces the overlay by the popup.
void showPopup(Node* popup, LoadingData& opener, LoadingOverlay& overlay) {
    const Ref<Node> parent(overlay.getParent());
    overlay.removeFromParent();
    if (!popup) {
        // The code that has asked for the popup may be waiting for it to close.
        if (opener.closeFunc) opener.closeFunc(Closing::Cancelled);
        return;
    }
    if (opener.callFunc) {
        opener.callFunc(popup);
        return;
    }
    placePopup(*popup, *parent, isWholeScreen(*parent) ? LoadingLayer::orderAbovePopups(*parent) : kPopupOrder);
}

const LoadingOverlay* findOverlay(const Scene* scene) {
    if (!scene) return nullptr;
    for (const Ref<Node>& child : scene->getChildren()) {
        if (const auto* overlay = dynamic_cast<LoadingOverlay*>(child.get())) return overlay;
    }
    return nullptr;
}

/// Messages that appeared during loading move to the new page, so that the player can read them.
void moveMessages(const LoadingOverlay& overlay, Scene& page) {
    for (const Ref<Node>& message : std::vector(overlay.getParent()->getChildren())) {
        if (message.get() == &overlay) continue;
        message->removeFromParent(false);
        page.addChild(message.get(), message->getZOrder());
    }
}

const RZBaseLayerInterface* findPage(const Scene* scene) {
    return scene ? dynamic_cast<RZBaseLayerInterface*>(scene->getChildByTag(LoadingLayer::kViewLayerTag)) : nullptr;
}

bool isPopup(const Node& node) {
    return dynamic_cast<const RZBaseLayer*>(&node) && node.getTag() != LoadingLayer::kViewLayerTag;
}

/// Whether a popup or a message is open on this node or on any of its descendants.
bool isAnythingOpenOn(const Node& parent) {
    return std::ranges::any_of(parent.getChildren(), [](const Ref<Node>& child) {
        const auto* queue = dynamic_cast<RZViewCtrlLayer*>(child.get());
        return (queue && queue->isShowing()) || isPopup(*child) || dynamic_cast<RZConfirmSprite*>(child.get()) ||
               isAnythingOpenOn(*child);
    });
}

/// Whether the node is a popup or belongs to one. While a page is closing, new popups can open only on such a node.
bool isOnPopup(const Node* node) {
    for (; node; node = node->getParent()) {
        if (isPopup(*node) || dynamic_cast<const RZViewCtrlLayer*>(node)) return true;
    }
    return false;
}

}  // namespace

void LoadingLayer::replaceScene(LoadingData* opener) {
    ask({.opener = opener, .viewType = kShowViewReplaceScene});
}

void LoadingLayer::replaceOnceRead(Node* page, LoadingData* opener) {
    ask({.opener = opener, .viewType = kShowViewReplaceScene, .isForParent = true, .parent = page, .isOnceRead = true});
}

void LoadingLayer::pushScene(LoadingData* opener) {
    ask({.opener = opener, .viewType = kShowViewPushScene});
}

void LoadingLayer::replaceNone(LoadingData* opener) {
    ask({.opener = opener, .viewType = kShowViewNone});
}

void LoadingLayer::showLayer(LoadingData* opener, Node* parent) {
    ask({.opener = opener, .viewType = kShowViewLayer, .isForParent = parent != nullptr, .parent = parent});
}

void LoadingLayer::showSingleLayer(LoadingData* opener, Node* parent) {
    const LoadingLayer* loader = instance().get();
    if (loader->state_ != State::Idle && loader->state_ != State::Fading) {
        engine::log("重复提交打开界面请求！");
        return;
    }
    showLayer(opener, parent);
}

void LoadingLayer::builder(LoadingData* opener, const std::string& sceneFile) {
    opener->plan.view = [sceneFile] { return engine::TimelineScene::create(sceneFile); };
    if (!opener->callFunc) opener->callFunc = [](Node*) {};  // the loader must not place the node
    showLayer(opener);
}

void LoadingLayer::pushLayer(LoadingData* opener, bool showNow) {
    ask({.opener = opener, .viewType = kShowViewLayer, .queuedNow = showNow});
}

bool LoadingLayer::getIsLoading() {
    return instance()->state_ != State::Idle;
}

Scene* LoadingLayer::getMainScene() {
    return instance()->mainScene_.get();
}

Scene* LoadingLayer::getTopScene() {
    return Director::shared().getRunningScene();
}

bool LoadingLayer::Request::canStart() const {
    // A closing page stays until all its popups have closed. Until then, only requests for these popups or
    // for their queue can start.
    const RZBaseLayerInterface* page = findPage(getTopScene());
    if (page && page->isMakingWay() && !isOnPopup(parent.get())) return false;
    if (page && page->isBusy() && isAfterResult()) return false;
    if (isOnceRead && isAnythingToRead()) return false;
    if (isForParent) return parent.get()->isRunning();
    return viewType != kShowViewLayer || getTopScene();
}

RZViewCtrlLayer* LoadingLayer::getPopScene() {
    return getTopScene() ? findPopupQueue(*getTopScene()) : nullptr;
}

int LoadingLayer::orderAbovePopups(const Node& scene) {
    int order = kTopPopupOrder;
    for (const Ref<Node>& child : scene.getChildren()) {
        if (child->getZOrder() < kTopOverlayOrder - 1) order = std::max(order, child->getZOrder() + 1);
    }
    return order;
}

bool LoadingLayer::isAnythingToRead() {
    return getTopScene() && isAnythingOpenOn(*getTopScene());
}

bool LoadingLayer::isPopScene() {
    return Director::shared().sceneCount() > 1;
}

Ref<LoadingLayer>& LoadingLayer::instance() {
    static auto* instance = new Ref<LoadingLayer>;
    if (!*instance) *instance = Ref<LoadingLayer>::adopt(new LoadingLayer);
    return *instance;
}

void LoadingLayer::clearSharedInstance() {
    forgetQuestions();
    const Ref<LoadingLayer> leaving = std::exchange(instance(), nullptr);
    Director::shared().scheduler().unscheduleAll(leaving.get());
    if (leaving->overlay_) leaving->overlay_->removeFromParent();
}

void LoadingLayer::ask(Request request) {
    const Ref<LoadingLayer> loader = instance();
    if (loader->state_ != State::Idle) engine::log("重复提交打开场景请求！");
    // The result of a busy page must open before the popups that have waited for it.
    const auto place = request.isAfterResult()
                           ? loader->queue_.end()
                           : std::ranges::find_if(loader->queue_, std::mem_fn(&Request::isAfterResult));
    loader->queue_.insert(place, std::move(request));
    engine::Scheduler& scheduler = Director::shared().scheduler();
    scheduler.scheduleUpdate(loader.get(), [loader = loader.get()](float elapsed) { loader->update(elapsed); }, false);
    // Removes unused pictures once a second: after scrolling through hundreds of heroes, the cache is full of their
    // pictures.
    const auto tidy = [loader = loader.get()](float) {
        if (loader->state_ == State::Idle) engine::TextureCache::shared().removeUnusedTextures(kKeptPictures);
    };
    scheduler.schedule(loader.get(), "pictures", tidy, 1, engine::Scheduler::kForever, 0, false);
    loader->serveQueue();
}

void LoadingLayer::update(float elapsed) {
    switch (state_) {
        case State::Loading:
            load(elapsed);
            break;
        case State::Building:
            break;
        case State::Waiting:
            show();
            break;
        case State::Fading:
        case State::Idle:
            settle();
            break;
    }
}

void LoadingLayer::serveQueue() {
    while (state_ == State::Idle && !Director::shared().isChangingScene()) {
        std::erase_if(queue_, std::mem_fn(&Request::isDropped));
        const auto next = std::ranges::find_if(queue_, std::mem_fn(&Request::canStart));
        if (next == queue_.end()) return;
        const Request request = *next;
        queue_.erase(next);
        start(request);
    }
}

void LoadingLayer::start(const Request& request) {
    if (request.queuedNow) {
        popupQueueOf(*getTopScene()).addLayer(request.opener.get());
        return;
    }
    engine::log(".....StartLoading: %s", request.opener->plan.name.c_str());
    state_ = State::Loading;
    current_ = request;
    units_ = Ref<UnitLoader>::adopt(new UnitLoader(request.opener.get()));
    showOverlay();
}

void LoadingLayer::showOverlay() {
    const bool isPopup = current_.viewType == kShowViewLayer;
    overlay_ = LoadingOverlay::create(isPopup);
    if (isPopup) {
        // Another finger may be holding a button that would also open a screen, so all touches are cancelled.
        Director::shared().touchDispatcher().cancelTouches();
        Node* parent = current_.isForParent ? current_.parent.get() : getTopScene();
        parent->addChild(overlay_.get(), isWholeScreen(*parent) ? kTopOverlayOrder : kOverlayOrder);
        return;
    }
    Scene* scene = Scene::create();
    scene->addChild(overlay_.get());
    // If the previous load opened no page, its overlay's scene is still visible, perhaps with messages for the player.
    // They move to the new scene.
    if (const LoadingOverlay* last = findOverlay(getTopScene())) moveMessages(*last, *scene);
    if (current_.viewType == kShowViewPushScene) {
        Director::shared().pushScene(scene);
    } else {
        Director::shared().popToRootScene();
        Director::shared().replaceScene(scene);
    }
}

void LoadingLayer::load(float elapsed) {
    if (overlay_->isRunning()) {
        if (isOfferingRetry()) return;
        const UnitLoader::Progress progress = units_->step(elapsed);
        if (progress == UnitLoader::Progress::Done) build();
        if (progress == UnitLoader::Progress::Refused) giveUp();
        if (progress == UnitLoader::Progress::Silent) offerRetry();
        return;
    }
    if (Director::shared().isChangingScene()) return;
    // The overlay's scene is gone. A popup waits until its parent is visible again, or is dropped with the parent.
    if (current_.viewType == kShowViewLayer) queue_.push_front(current_);
    forget();
}

void LoadingLayer::forget() {
    current_ = {};
    units_.reset();
    overlay_.reset();
    view_.reset();
    state_ = State::Idle;
}

/// Asks the player whether to repeat the request. When the dialog closes, loading continues. This function loads the
/// dialog's files itself, since the loader is busy.
void LoadingLayer::offerRetry() {
    const Ref<LoadingData> opener(commonScreens().silence([units = units_] { units->askAgain(); }));
    const auto sheets = Ref<UnitLoader>::adopt(new UnitLoader(opener.get()));
    const auto step = [&] { return sheets->step(Director::kFrameInterval); };
    for (auto progress = step(); progress != UnitLoader::Progress::Done; progress = step()) {
        if (progress == UnitLoader::Progress::Refused) break;
    }
    silence_ = makePopup(*opener);
    if (silence_.get()) placePopup(*silence_.get(), *overlay_->getParent(), overlay_->getZOrder() + 1);
}

void LoadingLayer::build() {
    state_ = State::Building;
    units_.reset();
    const Ref<LoadingData> opener = current_.opener;
    if (current_.viewType == kShowViewLayer) {
        view_ = makePopup(*opener);
    } else if (current_.viewType != kShowViewNone) {
        view_ = makePage(*opener, current_.viewType);
    }
    state_ = State::Waiting;
    show();
}

void LoadingLayer::show() {
    const bool isPage = current_.viewType != kShowViewLayer;
    if (isPage && !overlay_->isRunning()) {
        // The overlay's scene is gone, or is being replaced.
        if (!Director::shared().isChangingScene()) forget();
        return;
    }
    if (!engine::Renderer::hasAllPictures()) return;
    state_ = State::Building;
    const Request shown = std::exchange(current_, {});
    const Ref<LoadingOverlay> overlay = std::exchange(overlay_, nullptr);
    const Ref<Node> view = std::exchange(view_, nullptr);
    auto* scene = dynamic_cast<Scene*>(view.get());
    if (scene) moveMessages(*overlay, *scene);
    switch (shown.viewType) {
        case kShowViewReplaceScene:
            if (!scene) {
                goBack(shown);
                break;
            }
            mainScene_ = scene;
            lastPage_ = withoutResources(*shown.opener);
            Director::shared().replaceScene(engine::FadeTransition::create(kFadeSeconds, scene));
            break;
        case kShowViewPushScene:
            if (scene) {
                Director::shared().replaceScene(scene);
            } else {
                goBack(shown);
            }
            break;
        case kShowViewLayer:
            if (!overlay->getParent() && !shown.isForParent) getTopScene()->addChild(overlay.get());
            if (overlay->getParent()) showPopup(view.get(), *shown.opener, *overlay);
            break;
        case kShowViewNone:
            goOn(shown.opener->plan.next);
            break;
    }
    if (state_ == State::Building) state_ = State::Fading;
    settle();
}

void LoadingLayer::goOn(const std::function<void()>& next) {
    // Screens that `next` opens come before all screens that were already waiting.
    const std::deque<Request> waiting = std::exchange(queue_, {});
    state_ = State::Idle;
    if (next) next();
    queue_.insert(queue_.end(), waiting.begin(), waiting.end());
}

void LoadingLayer::giveUp() {
    units_.reset();
    const Request given = std::exchange(current_, {});
    const Ref<LoadingOverlay> overlay = std::exchange(overlay_, nullptr);
    if (given.viewType == kShowViewLayer) overlay->removeFromParent();
    goBack(given);
}

void LoadingLayer::goBack(const Request& request) {
    const LoadingData& opener = *request.opener;
    if (request.viewType == kShowViewPushScene) Director::shared().popScene();
    if (opener.closeFunc) opener.closeFunc(Closing::Cancelled);
    if (opener.plan.onGivenUp) {
        goOn(opener.plan.onGivenUp);
    } else if (request.viewType == kShowViewReplaceScene && lastPage_) {
        goOn([page = lastPage_] { replaceScene(page.get()); });
    } else {
        state_ = State::Fading;
    }
}

void LoadingLayer::settle() {
    if (state_ == State::Fading) {
        if (Director::shared().isChangingScene()) return;
        engine::TextureCache::shared().removeUnusedTextures(kKeptPictures);
        state_ = State::Idle;
    }
    serveQueue();
}
