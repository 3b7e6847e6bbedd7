#pragma once

namespace engine {

/// What the host tells the game about its life as a whole. There is one, made by the game's entry for the host.
class Application {
public:
    virtual ~Application() = default;

    /// Builds the first scene. False ends the start.
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;
};

}  // namespace engine
