#include "RZApplication.h"

#include "Data/Tips.h"
#include "KeyPressDelegate.h"
#include "Login/Payments.h"
#include "Login/RZGamePassportInfo.h"
#include "RZDirector.h"
#include "Socket/SocketHub.h"
#include "UserData/RZUserData.h"
#include "Utils/Time.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/NewsScreens.h"
#include "Views/start/IntroLayer.h"
#include "Views/start/PromptLayer.h"
#include "Views/start/StartLayer.h"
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
constexpr auto kReplies = "platforminfo";
constexpr int kNoticeOrder = 1000;
}  // namespace

RZApplication* RZApplication::instance_ = nullptr;

RZApplication* RZApplication::create() {
    if (!instance_) instance_ = new RZApplication;
    return instance_;
}

bool RZApplication::applicationDidFinishLaunching() {
    setTimeUnitWords(getTimeUnitWord);
    Director& director = Director::shared();
    RZDirector* sizes = RZDirector::sharedDirector();
    sizes->setScreenSize(director.getWinSize());
    if (sizes->getIsAutoScale()) director.setContentScaleFactor(sizes->getContentScaleFactor());

    engine::Scene* scene = engine::Scene::create();
    scene->addChild(this);
    director.runWithScene(scene);

    HostBridge::shared().registerReply(kReplies, "initSdkComplete", this, [this](const auto&) { initSdkComplete(); });
    HostBridge::shared().send("initSdk");
    KeyPressDelegate::getInstance()->init();
    RZ::setNewsListener(showNews);
    RZ::setConnectionLostHandler([] { loseServer("与服务器的连接断开了。"); });
    return true;
}

void RZApplication::loseServer(const std::string& reason) {
    // On his way in the player stays at the start screen.
    StartLayer* start = StartLayer::running();
    if (start && !LoadingLayer::getIsLoading()) return start->connectionLost();
    RZ::stopConnectToServer();
    startOver([reason] {
        PromptLayer* notice = PromptLayer::create();
        notice->setInfo(reason);
        notice->setRetry([] { Director::shared().replaceScene(StartLayer::scene()); });
        engine::Scene* scene = IntroLayer::scene();
        scene->addChild(notice, kNoticeOrder);
        return scene;
    });
}

void RZApplication::startOver(std::function<engine::Scene*()> firstScene) {
    LoadingLayer::clearSharedInstance();
    Director::shared().popToRootScene();
    Director::shared().replaceScene(engine::Scene::create());
    // The pages read the player's state to their end, which comes with this frame's.
    Director::shared().scheduler().performOnMainThread([firstScene = std::move(firstScene)] {
        RZ::setGamePassportInfo({});
        RZ::RZUserData::clearSharedInstance();
        Director::shared().replaceScene(firstScene());
        engine::log("完成刷新场景");
    });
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
    HostBridge::shared().removeGroup(kReplies);
    RZ::acceptPayments();
    RZ::resumePayments();
}

void RZApplication::applicationDidEnterBackground() {
    Director::shared().stopAnimation();
    musicPlayed_ |= Sound::shared().isMusicPlaying();
    Sound::shared().pauseMusic();
    Sound::shared().pauseAllEffects();
}

void RZApplication::applicationWillEnterForeground() {
    Director::shared().startAnimation();
    if (std::exchange(musicPlayed_, false)) Sound::shared().resumeMusic();
    Sound::shared().resumeAllEffects();
}
