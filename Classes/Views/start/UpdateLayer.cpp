/*
 * Runs one update and then leads to the next screen. Opening the layer builds the picture, bar and
 * label and starts an UpdateRes, which reports back through the delegate methods: progress goes to
 * the bar and label, success configures the login and moves on, and failure either moves on or
 * offers a retry with a new UpdateRes. Two timers can also move on, but just while the update is
 * optional.
 */
#include "Views/start/UpdateLayer.h"

#include "Component/Layout.h"
#include "Login/Payments.h"
#include "Login/RZGameLoginManager.h"
#include "Socket/SocketConfig.h"
#include "Utils/Fonts.h"
#include "Utils/Json.h"
#include "Utils/RZDirector.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Utils/WebAddress.h"
#include "Views/start/IntroLayer.h"
#include "Views/start/PromptLayer.h"
#include "Views/start/StartLayer.h"
#include "Views/start/StartOver.h"
#include "Views/start/TitlePicture.h"
#include "engine/base/Log.h"

using engine::Sprite;

namespace {
/// The URL that asks the service for the current version of the game.
std::string versionQuery(const engine::Value& config) {
    // A configuration without an appId asks with gameId=0. The parts are joined as they are, so
    // webServer has to end with its slash.
    const std::string appId = config["appId"].isNull() ? "0" : config["appId"].asText();
    return config["webServer"].asText() + "getmainversion.do?gameId=" + appId +
           "&version=" + RZDirector::sharedDirector()->getShortVersion();
}
}  // namespace

engine::Scene* UpdateLayer::scene(Before next) {
    return engine::Scene::create(engine::createObject<UpdateLayer>(next));
}

bool UpdateLayer::init(Before next) {
    if (!Layer::init()) return false;
    next_ = next;
    Sprite* title = Layout(this).add(createTitlePicture(), {0.5f, 0.5f});
    Sprite* background = Sprite::create(getFolderResourcePath("intro", "up_progressBG.png"));
    Layout(title).add(background, {0.5f, 0}, {0.5f, 0});

    progress_ = engine::ProgressTimer::createBar(Sprite::create(getFolderResourcePath("intro", "up_progress.png")));
    progress_->setPercentage(70);
    Layout(background).add(progress_.get(), {0.5f, 0.5f});

    const engine::Size barSize = background->getContentSize();
    status_ = engine::Label::create("", "Thonburi", scaledFontSize(20));
    // Anchored at the lower edge, so the second line that curentResProcess adds makes the text
    // grow upwards.
    status_->setAnchorPoint(0.5f, 0);
    status_->setPosition(barSize.width / 2, barSize.height / 2 - 12);
    background->addChild(status_.get());

    // Comes before the timers, since their callbacks read update_ through isOptional.
    startUpdate();
    // After a maintenance, everybody asks the service at once. So it gets more time if it has answered at all.
    const auto goOnWithoutService = [this](float) {
        if (isOptional() && !update_->hasFoundService()) openNext();
    };
    const auto goOnWithoutAnswer = [this](float) {
        if (isOptional()) openNext();
    };
    scheduleOnce("silent service", goOnWithoutService, 20);
    scheduleOnce("slow service", goOnWithoutAnswer, 60);
    return true;
}

void UpdateLayer::startUpdate() {
    const std::string query = versionQuery(RZ::readSocketConfig());
    // The packaged address is tried as well, since the address from the last update may be outdated.
    const std::string packaged = versionQuery(RZ::readPackagedSocketConfig());
    // The second address is passed on only if it differs from the first. update_ is set before
    // verifyUpdate runs, since the delegate methods use it.
    update_ = UpdateRes::create(query, this, packaged == query ? "" : packaged);
    update_->verifyUpdate();
}

void UpdateLayer::curentResProcess(int index, int count, unsigned long received, unsigned long expected) {
    status_->setString(formatString("更新:%d/%d\n(%lu b / %lu b)", index + 1, count, received, expected));
    // 512 of 2048 bytes give 25 percent. An expected size of 0 counts as complete, which avoids a
    // division by zero.
    progress_->setPercentage(expected > 0 ? static_cast<float>(received) / static_cast<float>(expected) * 100 : 100);
}

void UpdateLayer::updateResEnd() {
    engine::log("更新资源完成");
    status_->setString("更新已完成");
    // If the stored address is dead, and the update has brought no other one, the game needs the one that has answered.
    const engine::Value config = RZ::readSocketConfig();
    const bool isDead = update_->hasFailedAt(versionQuery(config));
    RZ::RZGameLoginManager::getInstance().configure(isDead ? RZ::readPackagedSocketConfig() : config);
    RZ::resumePayments();
    openNext();
}

void UpdateLayer::openNext() {
    // startOver waits for the next frame, so the timers and update_ can call this while this layer
    // is still running. If two of them do so in one frame, the next screen still opens once.
    startOver(next_ == Before::StartScreen ? StartLayer::scene : IntroLayer::scene);
}

void UpdateLayer::updateErrorInfo(const std::string& text) {
    status_->setString(text);
}

void UpdateLayer::updateError() {
    if (isOptional()) return openNext();
    // Kept across retries, because startUpdate replaces update_ and what it knew. Without it, a
    // failed retry could count as optional and let the player in with only some of the new files.
    isOutdated_ |= update_->hasNewerFiles();
    const bool isOffline = update_->getErrorCode() == UpdateRes::kNoAnswer;
    PromptLayer* prompt = PromptLayer::create();
    // For errors other than a missing answer, the prompt repeats the label, so updateErrorInfo has
    // to set the reason before this runs.
    prompt->setInfo(isOffline ? "无法连接服务器,请确认网络是否连接" : status_->getString());
    prompt->setRetry([this] { startUpdate(); });
    addChild(prompt, 1000);
}

void UpdateLayer::connectionWebServer() {
    engine::HttpClient::shared().send(
        {.method = engine::HttpRequest::Method::Post,
         .url = RZ::readSocketConfig()["webServer"].asText() + "getsource.do",
         .headers = {"Content-Type: application/json; charset=utf-8"},
         .tag = "POST",
         .onResponse = engine::whileAlive(
             this, [this](const engine::HttpResponse& response) { connectionWebCallBack(response); })});
}

void UpdateLayer::connectionWebCallBack(const engine::HttpResponse& response) {
    const auto answer = response.status == 200 ? parseJson(response.body) : std::nullopt;
    // Accepts only a JSON array that starts with a string. Any other answer just changes the
    // label: no prompt opens, and update_ stays as it was.
    if (!answer || !answer->isArray() || !(*answer)[0].isString()) {
        status_->setString("服务器连接失败");
        return;
    }
    const std::string address = (*answer)[0].asString();
    engine::log("bufs=\n%s", addressForLog(address).c_str());
    update_ = UpdateRes::create(address, this);
    update_->verifyUpdate();
}
