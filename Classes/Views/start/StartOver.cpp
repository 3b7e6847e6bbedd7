#include "Views/start/StartOver.h"

#include "Login/RZGamePassportInfo.h"
#include "Socket/SocketHub.h"
#include "UserData/RZUserData.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/start/IntroLayer.h"
#include "Views/start/PromptLayer.h"
#include "Views/start/StartLayer.h"
#include "Views/start/UpdateLayer.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"

#include <utility>

using engine::Director;

namespace {
constexpr int kNoticeOrder = 1000;

/// Runs `next` when the old pages are gone. Until then, they use the player's state, and some of them stop the music
/// when they leave.
void onceThePagesAreGone(std::function<void()> next) {
    Director::shared().scheduler().performOnMainThread([next = std::move(next)] {
        if (Director::shared().isChangingScene()) {
            onceThePagesAreGone(next);
        } else {
            next();
        }
    });
}
}  // namespace

void startOver(std::function<engine::Scene*()> firstScene) {
    RZ::stopConnectToServer();
    LoadingLayer::clearSharedInstance();
    Director::shared().popToRootScene();
    Director::shared().replaceScene(engine::Scene::create());
    onceThePagesAreGone([firstScene = std::move(firstScene)] {
        RZ::setGamePassportInfo({});
        RZ::RZUserData::clearSharedInstance();
        Director::shared().replaceScene(firstScene());
        engine::log("完成刷新场景");
    });
}

void returnToStart() {
    startOver([] { return UpdateLayer::scene(UpdateLayer::Before::StartScreen); });
}

void loseServer(const std::string& reason) {
    engine::log("disconnect from socket host: %s", reason.c_str());
    RZ::setGamePassportInfo({});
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
