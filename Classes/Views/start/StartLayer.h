#pragma once

#include "Data/RZResourceManager.h"
#include "Login/LoginRecords.h"
#include "Protocol/LoginServerResponse.h"
#include "Socket/RZSocketDelegate.h"
#include "Views/start/LoginPanel.h"
#include "Views/start/PromptLayer.h"
#include "engine/files/Value.h"
#include "engine/scene/Scene.h"

#include <string>

/// The start screen: logs the player in, lets him choose a server, and connects to it.
///
///     host's login ──▶ web login ──▶ server list ──▶ (the player enters)
///         ──▶ server's address and credential ──▶ connection ──▶ login message
///
/// Each step starts the next one. If a step fails, a prompt says why, and the player can end the game or try again:
/// then this screen opens anew, after a look for updates. A new server list that fails is only reported to a player who
/// needs it: most can enter with the last one.
class StartLayer : public engine::Layer, RZ::RZSocketDelegate {
public:
    static engine::Scene* scene();
    static StartLayer* create();
    /// The start screen, or null while another screen is visible.
    static StartLayer* running();

    bool init() override;
    void onEnter() override;
    void onExit() override;

    /// To be called when the connection is lost during the login.
    void connectionLost();

    /// The answer to a login with an account of the game's own, in place of the platform's reply. No screen uses it
    /// yet: players log in with the platform.
    void onUserLoginCompleted(const RZ::RZUserLoginData& data);
    /// Such a login was refused or not answered.
    void onUserLoginFailed();

private:
    // --- The steps of the login, in this order.
    void connectServer();
    /// Asks the platform to log the player in.
    void showPlatFormLogin();
    void loginformCallCompleted(const engine::Value& data);
    void webServerLogin();
    void webLoginCompleted(const RZ::RZGameLoginData& data);
    void connectToServerFalt();
    void requistServiceList();
    void connectServiceListCompleted();
    void connectServiceListFailed();
    /// Asks the account service for the address of the chosen server.
    void loginButtonClicked();
    void loginServer(const RZ::RZGameLoginData& data);
    void connectloginServiceIPFailed();
    void startConnectToSocketServer();
    void onSocketDidConnect() override;
    void onSocketConnetFailed() override;
    void reConnect();
    void hearLogin(const RZ::LoginServerResponse& answer);

    /// Makes a callback from a step. The callback does nothing once the screen is gone, since services may answer
    /// later.
    template <class... Parameters>
    auto whileHere(void (StartLayer::*step)(Parameters...));

    RZ::RZGameLoginRequest loginRequest() const;

    // --- What the player sees.
    void offerLastList();
    /// Shows the chosen server. Does nothing while the player has the servers open: they stay as they are, and call
    /// this when they close.
    void showChoice();
    void showServerLists();
    void openServerList();
    /// If the account service no longer accepts this major version of the game, a prompt tells the player to update.
    void checkMajorVersion();
    void showPrompt(const std::string& text);
    void hidePrompt();
    /// Shows a prompt that offers to try again.
    void ShowAlert(const std::string& message);

    RZResourceManager::Handle sheet_;
    engine::Ref<LoginPanel> panel_;
    engine::Ref<PromptLayer> prompt_;

    engine::Value account_;  ///< the last reply about the player's account, with the platform's keys
    int attempts_ = 0;       ///< attempts to connect to the game server
};
