#pragma once

namespace engine {

/// The host calls this object to start the game, and when the game goes to the background or comes back. The game makes
/// the only object of this class in its entry function, which the host calls first.
class Application {
public:
    virtual ~Application() = default;

    /// Builds the first scene. If it returns false, the game doesn't start.
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;
};

}  // namespace engine
