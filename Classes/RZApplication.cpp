/*
 * Takes the game from launch to the update screen through a chain of host replies. Launching shows
 * this object as the first scene and sends `initSdk`; the reply to that asks for the resource URL,
 * and the second reply stores the version and opens UpdateLayer. Both replies are registered in
 * the group `kReplies` and removed at the end of the chain. Going to the background and back
 * pauses and continues animation and sound.
 */
#include "RZApplication.h"

#include "Data/Tips.h"
#include "KeyPressDelegate.h"
#include "Login/Payments.h"
#include "Socket/SocketHub.h"
#include "Utils/RZDirector.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/CommonScreens.h"
#include "Views/home/Openers.h"
#include "Views/news/NewsScreens.h"
#include "Views/shop/Openers.h"
#include "Views/start/StartOver.h"
#include "Views/start/UpdateLayer.h"
#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"
#include "engine/sound/Sound.h"

#include <utility>

using engine::Director;
using engine::HostBridge;
using engine::Sound;

namespace {
// Group name of both launch replies. Registration and removal have to use the same one, or the
// handlers would stay.
constexpr auto kReplies = "platforminfo";
}  // namespace

RZApplication* RZApplication::instance_ = nullptr;

RZApplication* RZApplication::create() {
    if (!instance_) instance_ = new RZApplication;
    return instance_;
}

// Judges by the type of the running scene's first child, so the update screen has to be that
// child, with nothing added before it.
bool RZApplication::isUpdating() {
    const engine::Scene* scene = Director::shared().getRunningScene();
    if (!scene) return true;  // no scene runs before the first frame, so the update is still to come
    // A scene without children counts as not updating; the check also keeps `front()` from being
    // called on an empty list.
    if (scene->getChildren().empty()) return false;
    const engine::Node* screen = scene->getChildren().front().get();
    return dynamic_cast<const RZApplication*>(screen) || dynamic_cast<const UpdateLayer*>(screen);
}

bool RZApplication::applicationDidFinishLaunching() {
    Director& director = Director::shared();
    RZDirector* sizes = RZDirector::sharedDirector();
    sizes->setScreenSize(director.getWinSize());
    if (sizes->getIsAutoScale()) director.setContentScaleFactor(sizes->getContentScaleFactor());

    director.replaceScene(engine::Scene::create(this));

    // Comes before `initSdk`: if the phone ended the game during a payment, the platform reports that payment as soon
    // as it can.
    RZ::acceptPayments();
    // The handler is registered before `initSdk` is sent, so that a quick reply can't arrive
    // without one.
    HostBridge::shared().registerReply(kReplies, "initSdkComplete", this, [this](const auto&) { initSdkComplete(); });
    HostBridge::shared().send("initSdk");
    KeyPressDelegate::getInstance()->init();
    installScreens();
    return true;
}

void RZApplication::installScreens() {
    using engine::Ref;
    RZ::setNewsListener(showNews);
    RZ::setConnectionLostHandler(loseConnection);
    // These are factories that run only when a screen is needed. Those for `silence` and
    // `deadLine` differ in the action they hand to the dialog: the first passes on the caller's
    // `again`, the second passes `returnToStart`.
    commonScreens() = {
        .home = LoadingMainData::create,
        .shop = LoadingShopData::create,
        .recharge = LoadingPayInfoData::create,
        .offer = LoadingBuyItemData::create,
        .silence =
            [](std::function<void()> again) {
                return LoadingWaringData::create({.title = getLanguageText(Tip::Hint),
                                                  .message = kNoAnswerText,
                                                  .okButton = "重试",
                                                  .cancelButton = getLanguageText(Tip::GoOn)},
                                                 std::move(again));
            },
        .deadLine =
            [] {
                return LoadingWaringData::create({.title = getLanguageText(Tip::Hint),
                                                  .message = "服务器没有回音。\n要重新连接吗？",
                                                  .okButton = "重新连接",
                                                  .cancelButton = getLanguageText(Tip::GoOn)},
                                                 returnToStart);
            },
        .card = [](Ref<RZCardUserData> card) { return LoadingCardData::create(std::move(card)); },
        .item = [](Ref<RZItemUserData> item) { return LoadingItemInfoData::create(std::move(item)); },
    };
}

void RZApplication::initSdkComplete() {
    HostBridge::shared().registerReply(kReplies, "getResourceUrlCall", this,
                                       [this](const engine::Value& data) { getResourceUrlCall(data); });
    HostBridge::shared().send("getResourceUrl");
}

void RZApplication::getResourceUrlCall(const engine::Value& data) {
    const std::string version = data["appVersion"].asText();
    engine::log("appVersion = %s", version.c_str());
    RZDirector::sharedDirector()->setVersion(version);
    Director::shared().replaceScene(UpdateLayer::scene());
    // Both handlers capture this object, whose scene has just been replaced, so they go once the
    // chain is done.
    for (const char* reply : {"initSdkComplete", "getResourceUrlCall"})
        HostBridge::shared().removeReply(kReplies, reply);
}

void RZApplication::applicationDidEnterBackground() {
    Director::shared().stopAnimation();
    Sound::shared().suspend();
}

void RZApplication::applicationWillEnterForeground() {
    Director::shared().startAnimation();
    Sound::shared().resume();
    // While an update runs, files may be missing, so payments aren't resumed on such a return.
    if (!isUpdating()) RZ::resumePayments();
}
