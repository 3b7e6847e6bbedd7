#pragma once

#include "Data/RZResourceManager.h"
#include "Protocol/LoginServerResponse.h"
#include "Socket/RZSocketDelegate.h"
#include "Views/start/LoginPanel.h"
#include "Views/start/PromptLayer.h"
#include "Views/start/ServerList.h"
#include "engine/files/Value.h"
#include "engine/scene/Scene.h"

#include <optional>
#include <string>

/// The start screen: logs the player in, lets him choose a server and brings him there.
///
///     host's login ──▶ web login ──▶ server list ──▶ (the player enters) ──▶ pass ──▶ connection ──▶ login message
///
/// Each step starts the next one. Where one fails, the player reads why, and chooses between another try and leaving.
class StartLayer : public engine::Layer, RZ::RZSocketDelegate {
public:
    static engine::Scene* scene();
    static StartLayer* create();
    /// Null while another screen shows.
    static StartLayer* running();

    bool init() override;
    void onEnter() override;
    void onExit() override;

    /// The connection broke while the server was to let the player in.
    void connectionLost();

private:
    // --- The road, in its order.
    void connectServer();
    void loginformCallCompleted(const engine::Value& data);
    void webServerLogin();
    void webLoginCompleted(const RZ::RZGameLoginData& data);
    void connectToServerFalt();
    void requistServiceList();
    void connectServiceListCompleted();
    void connectServiceListFailed();
    void loginButtonClicked();
    void loginServer(const RZ::RZGameLoginData& data, const std::string& serverName);
    void connectloginServiceIPFailed();
    /// Logs in anew, and goes on to the chosen server.
    void loginForgotten();
    void startConnectToSocketServer();
    void onSocketDidConnect() override;
    void onSocketConnetFailed() override;
    void reConnect();
    void hearLogin(const RZ::LoginServerResponse& answer);

    /// A call-back for a service that may answer when the screen has gone.
    template <class... Parameters>
    auto whileHere(void (StartLayer::*step)(Parameters...));

    // --- What the player sees.
    void showServerLists();
    void openServerList();
    std::optional<RZ::RZServiceListData> preselect() const;
    void choose(std::optional<RZ::RZServiceListData> server);
    /// Whether the service still takes this version of the game; tells the player when it doesn't.
    bool checkMajorVersion();
    void showPrompt(const std::string& text);
    void hidePrompt();
    /// `again` runs when the player wants another try.
    void ShowAlert(const std::string& message, void (StartLayer::*again)());
    void refreshEnterButton();

    RZResourceManager::Hold sheet_;
    engine::Ref<LoginPanel> panel_;
    engine::Ref<PromptLayer> prompt_;
    engine::Ref<ServerList> list_;

    engine::Value account_;  ///< as the platform has told of it last
    RZ::RZGameLoginRequest loginRequest_;
    bool isLoggedIn_ = false;        ///< at the account service
    bool goesOnAfterLogin_ = false;  ///< to the server that the player has asked for already
    ServerList::Servers servers_;
    ServerList::Servers recentServers_;
    std::optional<RZ::RZServiceListData> chosen_;
    int attempts_ = 0;  ///< to reach the game server
};
