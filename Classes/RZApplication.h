#pragma once

#include "engine/files/Value.h"
#include "engine/host/Application.h"
#include "engine/scene/Node.h"

/// Starts the game for its host: sets the engine up, asks the host for the game's version, and opens the update screen.
/// It is the only node of the first scene, and `isUpdating` recognises that scene by it. The process has one
/// RZApplication.
class RZApplication : public engine::Application, public engine::Node {
public:
    /// Null until the host has started the game.
    static RZApplication* getInstance() { return instance_; }
    static RZApplication* create();

    /// True until the update at the game's start has ended, and during each later one. Until then files may be missing,
    /// and the account service's address may be outdated.
    static bool isUpdating();

    /// Tells the framework, the player's state and the connection how to open screens, such as the shop, a refusal's
    /// reason, or the way out after a lost connection. They can't include the screens themselves.
    static void installScreens();

    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;

private:
    void initSdkComplete();
    void getResourceUrlCall(const engine::Value& data);

    static RZApplication* instance_;
};
