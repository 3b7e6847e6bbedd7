#pragma once

#include "engine/files/Value.h"
#include "engine/host/Application.h"
#include "engine/scene/Node.h"

/// The game as its host sees it: sets the engine up, asks the host for what the start needs, and hands over to
/// the update screen. Also the node on which the host's first replies run. There is one, for the whole process.
class RZApplication : public engine::Application, public engine::Node {
public:
    /// Null until the host has started the game.
    static RZApplication* getInstance() { return instance_; }
    static RZApplication* create();

    /// From the first frame to the end of the update. Until then the game may lack files, and know an account service
    /// that has moved.
    static bool isUpdating();

    /// Tells what lies below the game's areas which of their screens it leads to.
    static void handOverScreens();

    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;

private:
    void initSdkComplete();
    void getResourceUrlCall(const engine::Value& data);

    static RZApplication* instance_;
};
