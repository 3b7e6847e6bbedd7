#pragma once

namespace engine {

/// The game makes the only object of this class in its entry function, which the host calls when there is a drawing
/// surface. That function also starts the game. Later, the host calls this object when the game goes to the background
/// or comes back.
class Application {
public:
    virtual ~Application() = default;

    /// Builds the first scene. The entry function ignores the result.
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;
};

}  // namespace engine
