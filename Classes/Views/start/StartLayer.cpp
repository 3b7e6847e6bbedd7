/*
 * Takes the player from the platform's login to a game server. onEnter() asks the platform for an
 * account, webServerLogin() passes it to the account service, and a successful login requests the
 * server list. When the player enters a server, its address is fetched, a socket is opened and a
 * login request goes over it; the answer leads to the next scene. account_ and the shared choice()
 * carry the state between these steps. Named timers guard the waits, and one prompt at a time
 * tells the player about delays and failures.
 */
#include "Views/start/StartLayer.h"

#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Data/TablesAhead.h"
#include "Data/Tips.h"
#include "Login/Payments.h"
#include "Login/RZGameLoginManager.h"
#include "Login/RZGamePassportInfo.h"
#include "Protocol/LoginServerRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/RZUserData.h"
#include "Utils/RZDirector.h"
#include "Utils/Resources.h"
#include "Utils/Sounds.h"
#include "Utils/Text.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/Questions.h"
#include "Views/start/EntryPatience.h"
#include "Views/start/Openers.h"
#include "Views/start/RZRegisterLayer.h"
#include "Views/start/ServerList.h"
#include "Views/start/StartOver.h"
#include "Views/start/TitlePicture.h"
#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"

#include <functional>
#include <utility>

using engine::HostBridge;
using engine::Scene;
using RZ::RZGameLoginManager;

namespace {

constexpr auto kReplies = "platforminfo", kLoginReply = "loginformCall";
constexpr auto kSilentPlatform = "silent platform", kSilentServer = "silent server", kNextAttempt = "reConnect",
               kLongWait = "long wait", kLastList = "last list", kOpeningList = "opening list";
constexpr int kLoginType = 25;
// Includes the first attempt, so at most three reconnections follow it.
constexpr int kMostAttempts = 4;
constexpr float kSecondsBetweenAttempts = 1;
// Seconds to wait for the platform's reply, for a new server list, and for a connection with all attempts.
constexpr float kPatience = 20;
constexpr float kSecondsBeforeCancel = 10;
constexpr auto kSong = "audio/scene_bgm.mp3";
constexpr auto kPlatformWaits = "正在等待平台登录。\n如果没有看到登录窗口，请重试。";

// The two values of loginResult that let the player go on. hearLogin() treats any other value as a
// refusal.
enum LoginResult { Welcome = 1, NoRoleYet = 2 };

// Prompts lie above an open server list.
constexpr int kListOrder = 100, kPromptOrder = 1000;

constexpr auto kLoggingIn = "正在登陆游戏...";
constexpr auto kClosed = "服务器暂未开放。点它的名字，可以再看一次";
constexpr auto kTryLater = "无法连接服务器,请重新登陆游戏";
constexpr int kConnecting = 501102;
constexpr int kLoginFailed = 501108, kLoginFailedAdvice = 501109;
constexpr int kCantConnect = 501118, kReconnecting = 501119;
constexpr int kAnswered = 501120, kLoggedIn = 501121;
constexpr int kNoServerList = 501128, kPassExpired = 501129, kNoAnswer = 501130, kChooseServer = 501131;

RZ::ServerChoice& choice() {
    return RZGameLoginManager::getInstance().serverChoice;
}

/// A version without dots is its own major version.
std::string majorVersionOf(const std::string& version) {
    const std::string shortVersion = shortVersionOf(version);
    return shortVersion.empty() ? version : shortVersion;
}

}  // namespace

Scene* StartLayer::scene() {
    return Scene::create(create());
}

StartLayer* StartLayer::create() {
    return engine::createObject<StartLayer>();
}

StartLayer* StartLayer::running() {
    const Scene* scene = engine::Director::shared().getRunningScene();
    // Looks just at the scene's first child, which is where scene() puts the layer. The result is
    // null if another kind of screen is running.
    return scene && scene->getChildrenCount() ? dynamic_cast<StartLayer*>(scene->getChildren().front().get()) : nullptr;
}

bool StartLayer::init() {
    if (!Layer::init()) return false;
    sheet_ = RZResourceManager::sharedInstance()->loadResourceData(getResourcePath("ui/ui-start.pvr.ccz"),
                                                                   kUnitSpriteSheet, "ui-start贴图");
    const Layout page(this);
    page.text(RZDirector::sharedDirector()->getVersion(), {0.05f, 0.99f},
              {.size = 25, .color = engine::kWhite, .anchor = {0, 1}});
    page.add(createTitlePicture(), {0.5f, 0.5f})->setZOrder(-1);

    panel_ = LoginPanel::create(
        // If the player cancels the platform's window, no reply comes, so nothing changes here.
        {.changePlayer = [] { HostBridge::shared().send("relogin"); },
         .chooseServer = [this] { showServerLists(); },
         .enter = [this] { loginButtonClicked(); },
         .registerAccount = [] { engine::Director::shared().replaceScene(RZRegisterLayer::scene()); }});
    if (const auto* passport = RZ::getGamePassportInfo()) panel_->setPlayerName(passport->nickName);
    page.add(panel_.get(), {0.5f, 0.45f});
    // The panel takes its state from the choice. The steps below therefore change the choice and
    // needn't tell the panel whether entering is possible.
    follow(
        panel_.get(), [] { return choice().canEnter(); }, &LoginPanel::setCanEnter);

    // The intro's music continues. After a game, other music may be playing, or none.
    if (!isPlayingMusic(kSong)) playMusic(kSong);
    preloadEffect("audio/click.mp3");
    readTablesAhead();
    return true;
}

void StartLayer::onEnter() {
    Layer::onEnter();
    connectServer();
}

// Takes back what the login steps registered outside this layer, so that neither the platform nor
// the socket calls a screen that has been left.
void StartLayer::onExit() {
    hidePrompt();
    HostBridge::shared().removeReply(kReplies, kLoginReply);
    RZ::unregistSocketDelegate();
    Layer::onExit();
}

// Turns a step of this class into a callback for the login service. The answer may come after the
// screen has gone, hence whileAlive().
template <class... Parameters>
auto StartLayer::whileHere(void (StartLayer::*step)(Parameters...)) {
    return engine::whileAlive(this, std::bind_front(step, this));
}

// --- The account: the platform's login, then the account service's.

void StartLayer::connectServer() {
    choice().beginLogin();
    panel_->setStatus(getLanguageText(kConnecting));
    showPlatFormLogin();
    // The platform may not reply if the player closes its window, and takes long while he types his password.
    scheduleOnce(
        kSilentPlatform,
        [this](float) {
            // The screen stays open, since the platform may still answer.
            showPrompt(kPlatformWaits);
            // Retrying runs the whole method again, including a new wait for the platform.
            prompt_->setRetry([this] { connectServer(); });
        },
        kPatience);
}

void StartLayer::showPlatFormLogin() {
    HostBridge::shared().registerReply(kReplies, kLoginReply, this,
                                       [this](const engine::Value& data) { loginformCallCompleted(data); });
    HostBridge::shared().send("login");
}

void StartLayer::loginformCallCompleted(const engine::Value& data) {
    // A null reply leaves account_ as it is, and the login goes on with that.
    if (!data.isNull()) {
        account_ = data;
        const std::string channel = data["channelString"].asText();
        engine::log("渠道号：%s", channel.c_str());
        // If the player has the game from the publisher's own app store, the store gives support, so the contact line
        // stays hidden. An empty channel never counts as that store.
        if (channel.empty() || channel != RZGameLoginManager::getInstance().channel) panel_->showContact();
    }
    webServerLogin();
}

// Another player has logged in with the platform. The dictionary gets the three keys that
// loginRequest() reads, and the login then continues as after the first reply. The choice starts
// afresh before that, since its servers belonged to the previous player.
void StartLayer::onUserLoginCompleted(const RZ::RZUserLoginData& data) {
    constexpr int kAccepted = 1;
    if (data.result != kAccepted) return onUserLoginFailed();
    account_ = engine::Dictionary{{"sessionid", data.sessionId}, {"nickname", data.nickName}, {"userid", data.userId}};
    choice().beginLogin();
    panel_->setServerName("");
    // Both timers would show the last player's servers.
    unschedule(kLastList);
    unschedule(kOpeningList);
    webServerLogin();
}

void StartLayer::onUserLoginFailed() {
    panel_->setStatus(getLanguageText(kLoginFailed));
}

// Both ways of getting an account meet here. The wait for the platform ends first, so its timer
// can't put a prompt over the login that now runs.
void StartLayer::webServerLogin() {
    HostBridge::shared().removeReply(kReplies, kLoginReply);
    unschedule(kSilentPlatform);
    // A prompt may be open that says that the platform hasn't answered yet, and offers to try again.
    hidePrompt();
    panel_->setStatus(getLanguageText(kConnecting));
    // The first attempt fails after 20 seconds. The next ones take longer, but he doesn't have to wait for their end.
    const auto offerCancel = [this](float) {
        showPrompt(kLoggingIn);
        prompt_->setCancel(returnToStart);
    };
    // Has to follow hidePrompt(), which also unschedules kLongWait.
    scheduleOnce(kLongWait, offerCancel, 21);
    RZGameLoginManager::getInstance().login(loginRequest(), whileHere(&StartLayer::webLoginCompleted),
                                            whileHere(&StartLayer::connectToServerFalt));
}

// Describes the current player for the login, for the server list and for the stored passport. It
// reads account_, so an account must have been set before.
RZ::RZGameLoginRequest StartLayer::loginRequest() const {
    const RZGameLoginManager& service = RZGameLoginManager::getInstance();
    return {.type = kLoginType,
            .fid = account_["sessionid"].asText(),
            .nickName = account_["nickname"].asText(),
            .userId = account_["userid"].asText(),
            .gameId = intToString(service.appId),
            .pushToken = RZDirector::sharedDirector()->getPushToken(),
            .userType = service.userType,
            .version = RZDirector::sharedDirector()->getVersion()};
}

void StartLayer::webLoginCompleted(const RZ::RZGameLoginData& data) {
    const RZGameLoginManager& service = RZGameLoginManager::getInstance();
    // An answer without a player's id counts as a failed login, although the request itself
    // succeeded.
    if (service.uid.empty()) {
        engine::log("login.do names no player");
        return connectToServerFalt();
    }
    // The sid may name several servers, joined by underscores: "3_7" becomes "3" and "7".
    choice().hearLogin(account_["userid"].asText(), splitToVector(service.loginedServer.sid, '_'));
    RZ::resumePayments();
    // The passport has no server name yet. loginServer() replaces it once the player has entered a
    // server.
    RZ::RZGamePassportInfo passport(data, loginRequest(), "");
    if (const std::string& name = service.loginedServer.serviceName; !name.empty()) passport.nickName = name;
    panel_->setPlayerName(passport.nickName.empty() ? "已登录" : passport.nickName);
    RZ::setGamePassportInfo(std::move(passport));
    // If the new list is late, the player can enter with the last one. Not earlier: the new one also tells whether this
    // version of the game is too old.
    if (!service.serviceLists.empty()) {
        // The last list now offers a way on, so the prompt with the cancel button isn't needed.
        // Without such a list kLongWait keeps running, and the player can still get out.
        unschedule(kLongWait);
        scheduleOnce(
            kLastList, [this](float) { offerLastList(); }, kPatience);
    }
    requistServiceList();
}

// The alert replaces the waiting prompt and ends its timer, since ShowAlert() goes through
// hidePrompt().
void StartLayer::connectToServerFalt() {
    panel_->setStatus(getLanguageText(kLoginFailed));
    ShowAlert(getLanguageText(kLoginFailedAdvice));
}

// --- The servers.

void StartLayer::requistServiceList() {
    panel_->setStatus(getLanguageText(kChooseServer));
    RZGameLoginManager::getInstance().getServiceList(loginRequest(),
                                                     whileHere(&StartLayer::connectServiceListCompleted),
                                                     whileHere(&StartLayer::connectServiceListFailed));
}

void StartLayer::connectServiceListCompleted() {
    const RZGameLoginManager& service = RZGameLoginManager::getInstance();
    choice().hearList(service.serviceLists);
    if (service.serviceLists.empty()) {
        connectServiceListFailed();
    } else {
        // A value of one character, such as "0", leaves the contact line as it is.
        if (service.qqNumber.size() > 1) panel_->setContact(service.qqNumber);
        showChoice();
    }
    // Comes last because showChoice() hides the open prompt, which would take the version warning
    // with it.
    checkMajorVersion();
}

void StartLayer::connectServiceListFailed() {
    offerLastList();
    // The alert has to follow offerLastList(), whose showChoice() would hide it. If the last list
    // has a server that can be entered, the failure stays silent.
    if (!choice().canEnter()) ShowAlert(getLanguageText(kNoServerList));
}

void StartLayer::offerLastList() {
    choice().offerLastList(RZGameLoginManager::getInstance().serviceLists);
    showChoice();
}

void StartLayer::showChoice() {
    // The panel is invisible while the server list covers it. Nothing is lost by returning,
    // because closing the list makes the panel visible and calls this method again.
    if (!panel_->isVisible()) return;
    hidePrompt();
    unschedule(kLastList);
    const auto chosen = choice().getChosen();
    panel_->setServerName(chosen ? chosen->serviceName : "");
    // The message about a closed server needs a chosen server that can't be entered. Without a
    // choice, the player is asked to make one.
    panel_->setStatus(!chosen || choice().canEnter() ? getLanguageText(kChooseServer) : kClosed);
    if (choice().hasOpenedSinceLogin()) return returnToStart();
    // The player is waiting for the server list and the new data has come within the second, so
    // the list opens now and not when the timer ends.
    if (isScheduled(kOpeningList)) openServerList();
}

void StartLayer::showServerLists() {
    // While the timer runs, a further tap would start a second request and put off the opening.
    if (choice().getServers().empty() || isScheduled(kOpeningList)) return;
    // A server may have opened, or be new. If the new list is slow, the last one opens.
    requistServiceList();
    scheduleOnce(
        kOpeningList, [this](float) { openServerList(); }, 1);
}

void StartLayer::openServerList() {
    // Whether the new data or the timer leads here, the other one must not open a second list.
    unschedule(kOpeningList);
    panel_->setVisible(false);
    const auto close = [this](const std::optional<RZ::RZServiceListData>& server) {
        // The order matters: the pick must be made before showChoice() displays it, and the panel
        // must be visible or showChoice() does nothing. The version check follows, since its
        // prompt would otherwise be hidden at once.
        if (server) choice().pick(server->sid);
        panel_->setVisible(true);
        showChoice();
        checkMajorVersion();
    };
    addChild(ServerList::create(choice().getServers(), choice().getRecentServers(), close), kListOrder);
}

void StartLayer::checkMajorVersion() {
    const std::string own = majorVersionOf(RZDirector::sharedDirector()->getVersion());
    const std::string& served = RZGameLoginManager::getInstance().version;
    const std::string wanted = majorVersionOf(served);
    // If the service has sent no version, there is nothing to compare and the player can go on.
    if (served.empty() || own == wanted) return;
    engine::log("APP的主版本号不一致 (%s != %s)", own.c_str(), wanted.c_str());
    showPrompt("游戏主版本号不一致，请更新新\n版本，或者联系营运商！");
    prompt_->setExit(true);
}

// --- The connection to the chosen server.

void StartLayer::loginButtonClicked() {
    if (!choice().canEnter()) return;
    choice().enter();
    // A server list that is still due would open over the login.
    unschedule(kOpeningList);
    showPrompt(kLoggingIn);
    // Scheduled after showPrompt(), which clears kLongWait. As hidePrompt() drops the prompt and
    // this timer together, prompt_ isn't null when the timer fires.
    scheduleOnce(
        kLongWait, [this](float) { prompt_->setCancel(returnToStart); }, kSecondsBeforeCancel);
    RZGameLoginManager::getInstance().postLoginedServer(choice().getChosen()->sid, whileHere(&StartLayer::loginServer),
                                                        whileHere(&StartLayer::connectloginServiceIPFailed));
}

void StartLayer::connectloginServiceIPFailed() {
    panel_->setStatus(getLanguageText(kNoAnswer));
    ShowAlert(kTryLater);
}

void StartLayer::loginServer(const RZ::RZGameLoginData& data) {
    // Without an address, a port and a time the passport is useless for the connection, so no
    // socket is opened.
    if (data.serverIP.empty() || data.serverPort <= 0 || data.time <= 0) {
        return ShowAlert(getLanguageText(kPassExpired));
    }
    // Stored before connecting, since startConnectToSocketServer() and onSocketDidConnect() read
    // the address and the credentials from it.
    RZ::setGamePassportInfo(RZ::RZGamePassportInfo(data, loginRequest(), choice().getChosen()->serviceName));
    startConnectToSocketServer();
}

void StartLayer::startConnectToSocketServer() {
    attempts_ = 1;
    panel_->setStatus(getLanguageText(kConnecting));
    // One limit for all attempts together: reConnect() doesn't restart it. A socket that neither
    // connects nor fails is given up this way too.
    scheduleOnce(
        kSilentServer, [this](float) { connectionLost(); }, kPatience);
    const RZ::RZGamePassportInfo& passport = *RZ::getGamePassportInfo();
    RZ::connectToServer(this, {passport.serverIP, passport.serverPort, passport.fid});
}

void StartLayer::onSocketConnetFailed() {
    // The first failure isn't shown, since the game tries again.
    panel_->setStatus(getLanguageText(attempts_ > 1 ? kCantConnect : kConnecting));
    // attempts_ counts the attempt that has just failed. After failures 1, 2 and 3 another try
    // follows a second later; the fourth failure ends in the alert.
    if (attempts_ < kMostAttempts) {
        scheduleOnce(
            kNextAttempt, [this](float) { reConnect(); }, kSecondsBetweenAttempts);
        return;
    }
    // Otherwise connectionLost() would later show a second alert.
    unschedule(kSilentServer);
    ShowAlert(kTryLater);
}

void StartLayer::reConnect() {
    ++attempts_;
    panel_->setStatus(getLanguageText(kReconnecting));
    RZ::reconnectToServer();
}

void StartLayer::onSocketDidConnect() {
    // Left running, these timers would reconnect a working connection or declare it lost.
    unschedule(kNextAttempt);
    unschedule(kSilentServer);
    RZ::RZUserData::sharedInstance()->startServer();
    const RZ::RZGamePassportInfo& passport = *RZ::getGamePassportInfo();
    askServer(RZ::LoginServerRequest{.passportID = passport.fid,
                                     .authorization = passport.psw,
                                     .passTime = passport.time,
                                     .pushToken = RZDirector::sharedDirector()->getPushToken()},
              {.answers = {[this](const RZ::LoginServerResponse& answer) { hearLogin(answer); }},
               .patience = entryPatience()->seconds(),
               .onNoAnswer =
                   [this] {
                       // The patience is read anew for each login request, so after a missing
                       // answer the next request waits longer.
                       entryPatience()->grow();
                       connectionLost();
                   }},
              this);
}

void StartLayer::hearLogin(const RZ::LoginServerResponse& answer) {
    panel_->setStatus(getLanguageText(kAnswered));
    if (answer.loginResult == NoRoleYet) {
        LoadingLayer::replaceScene(LoadingSelRoleData::create());
    } else if (answer.loginResult == Welcome) {
        engine::log("login success");
        panel_->setStatus(getLanguageText(kLoggedIn));
        LoadingLayer::replaceNone(LoadingNoneData::create());
    } else {
        engine::log("login refused: %d", answer.loginResult);
        // The socket is up but of no use after a refusal. The alert gives the server's reason if
        // it has a text, and general advice if not.
        RZ::stopConnectToServer();
        const RZ::ErrorOperationUnit& reason = answer.errorUnit;
        ShowAlert(reason.hasText() ? RZTipHelper::getErrorMessageWithErrorUnit(reason) : kTryLater);
    }
}

// Reached when the time for connecting runs out, and when the login request gets no answer. The
// pending attempt is cancelled first, so that it can't reopen the connection that is closed here.
void StartLayer::connectionLost() {
    unschedule(kNextAttempt);
    RZ::stopConnectToServer();
    forgetQuestions();
    panel_->setStatus(getLanguageText(kNoAnswer));
    ShowAlert(kTryLater);
}

// --- What the player sees.

void StartLayer::showPrompt(const std::string& text) {
    // Removes the previous prompt, so there is never more than one. Its buttons go with it, and
    // callers set those of the new prompt after this call.
    hidePrompt();
    prompt_ = PromptLayer::create();
    prompt_->setInfo(text);
    addChild(prompt_.get(), kPromptOrder);
}

// Can be called without an open prompt. It still stops kLongWait then, which webServerLogin()
// schedules while no prompt is shown.
void StartLayer::hidePrompt() {
    if (prompt_) prompt_->removeFromParent();
    prompt_ = nullptr;
    unschedule(kLongWait);
}

void StartLayer::ShowAlert(const std::string& message) {
    engine::log("StartLayer::ShowAlert... %s", message.c_str());
    showPrompt(message);
    // Whatever failed, the retry begins again from the start screen and doesn't repeat the single
    // step.
    prompt_->setRetry(returnToStart);
}
