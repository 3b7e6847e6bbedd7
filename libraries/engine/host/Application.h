#pragma once

namespace engine {

/// The host uses this to start the game, and to tell it when it goes to the background and comes back. There is one
/// such object, which the game makes in its entry function for the host.
class Application {
public:
    virtual ~Application() = default;

    /// Builds the first scene. If it returns false, the game doesn't start.
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;
};

}  // namespace engine
