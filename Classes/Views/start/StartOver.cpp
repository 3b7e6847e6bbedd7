#include "Views/start/StartOver.h"

#include "Component/effects/RZElementCache.h"
#include "Data/RZDataCache.h"
#include "Data/RZResourceManager.h"
#include "Login/RZGamePassportInfo.h"
#include "Socket/SocketHub.h"
#include "UserData/RZUserData.h"
#include "Views/arena/FightHosts.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/start/IntroLayer.h"
#include "Views/start/PromptLayer.h"
#include "Views/start/StartLayer.h"
#include "Views/start/UpdateLayer.h"
#include "engine/base/Log.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"
#include "engine/scene/Director.h"
#include "engine/text/BitmapFont.h"

#include <utility>

using engine::Director;

namespace {
constexpr int kNoticeOrder = 1000;
}  // namespace

void forgetGame() {
    // The pages come first, since they use everything else until they are gone.
    Director::shared().closeScenes();
    LoadingLayer::clearSharedInstance();
    // Drops what the pages have still sent, so that it doesn't get into the next session.
    RZ::stopConnectToServer();
    forgetAskedFight();
    RZ::setGamePassportInfo({});
    RZ::RZUserData::clearSharedInstance();
    RZElementCache::sharedInstance()->clear();
    RZResourceManager::clearSharedInstance();
    RZDataCache::purgeSharedRZDataCache();
    engine::SpriteFrameCache::shared().removeSpriteFrames();
    engine::TextureCache::shared().removeAllTextures();
    engine::BitmapFont::forgetAll();
}

void startOver(std::function<engine::Scene*()> firstScene) {
    // At once, since a connection that is lost in this frame would bring the player a notice.
    RZ::stopConnectToServer();
    // Not at once, since the caller may be one of the pages. A further call in this frame replaces the timer, so that
    // the game starts over only once.
    static engine::Object restart;
    const auto open = [firstScene = std::move(firstScene)](float) {
        forgetGame();
        Director::shared().replaceScene(firstScene());
    };
    Director::shared().scheduler().schedule(&restart, "start over", open, 0, 0, 0, false);
}

void returnToStart() {
    startOver([] {
        engine::log("完成刷新场景");
        return UpdateLayer::scene(UpdateLayer::Before::StartScreen);
    });
}

void loseServer(const std::string& reason) {
    engine::log("disconnect from socket host: %s", reason.c_str());
    // During the login, the player stays on the start screen.
    StartLayer* start = StartLayer::running();
    if (start && !LoadingLayer::getIsLoading()) return start->connectionLost();
    startOver([reason] {
        PromptLayer* notice = PromptLayer::create();
        notice->setInfo(reason);
        notice->setRetry(returnToStart);
        engine::Scene* scene = IntroLayer::scene();
        scene->addChild(notice, kNoticeOrder);
        return scene;
    });
}

void loseConnection() {
    const RZ::RZGamePassportInfo* passport = RZ::getGamePassportInfo();
    const bool isThrownOut = passport && passport->isTakenOver;
    loseServer(isThrownOut ? "账号在别处登录，这里已下线。\n从这里再进游戏，那边就会下线。" : "与服务器的连接断开了。");
}
