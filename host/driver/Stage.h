#pragma once

#include "engine/base/Geometry.h"
#include "engine/drawing/Renderer.h"
#include "engine/net/Traffic.h"

#include <chrono>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>

struct SDL_Window;
union SDL_Event;

namespace host {

/// What the game plays on: a window, or its likeness in memory, and the clock that moves it. One at a time.
class Stage {
public:
    struct Setup {
        engine::Size size{640, 960};
        /// Where the game's files lie, and where it writes its own. May stay empty in tests.
        std::string assets;
        std::string data;
        /// A folder whose files stand in for the assets of the same names.
        std::string overlay;
        /// Where pictures go that a script names without a folder of their own; the current folder when empty.
        std::string pictures;
        bool window = false;
        /// Sixty frames a second of real time, for whoever watches and for servers elsewhere. Otherwise as fast as the
        /// machine can: then the frames move the game's clock.
        bool realTime = false;
        /// Whether a server in the same process, which goes by the game's clock, owes the game nothing any more. Each
        /// frame waits for that, so that an answer takes no time, however busy the machine is.
        std::function<bool(const engine::Traffic& game)> hasAnswered;
    };

    /// Throws a std::runtime_error when nothing can be drawn.
    explicit Stage(const Setup& setup);
    /// Clears the engine, so that another stage may follow.
    ~Stage();

    /// Starts the game on this stage, with a host that answers it.
    void startGame();
    /// One step, a sixtieth of a second unless told otherwise: the player's input, the game, the picture.
    void frame();
    /// The same with the time that has passed since the last one, so that the game keeps its pace on a slow machine.
    void liveFrame();
    void setFramesPerSecond(int frames) { framesPerSecond_ = frames; }
    int framesPerSecond() const { return framesPerSecond_; }
    bool hasEnded() const;

    // The player's finger: there is one, the mouse or a script's.
    void press(engine::Point at);
    void moveTo(engine::Point at);
    void release();
    bool isPressing() const { return finger_.has_value(); }
    int presses() const { return presses_; }  ///< so far
    /// Whether scripts touch like a hand from now on, and not like a perfect finger: see README.md.
    void setHand(bool isHand) { isHand_ = isHand; }
    bool isHand() const { return isHand_; }

    engine::Size size() const { return size_; }
    bool saveScreenshot(const std::string& file) const;

private:
    struct WindowCloser {
        void operator()(SDL_Window* window) const;
    };
    void openWindow();
    void openRenderer();
    engine::Point mouse() const;
    void handleEvents();
    void handle(const SDL_Event& event);
    engine::Point pointOf(int x, int y) const;
    std::chrono::nanoseconds frameLength() const { return std::chrono::nanoseconds(1'000'000'000 / framesPerSecond_); }
    void step(float seconds);
    void waitForNextFrame();
    void waitForServer();

    engine::Size size_;
    std::filesystem::path pictures_;
    bool realTime_;
    std::function<bool(const engine::Traffic& game)> hasAnswered_;
    std::unique_ptr<SDL_Window, WindowCloser> window_;
    std::unique_ptr<engine::Renderer> renderer_;
    std::optional<engine::Point> finger_;  ///< where it touches
    int presses_ = 0;
    bool isHand_ = false;
    int framesPerSecond_ = 60;
    std::chrono::steady_clock::time_point lastFrame_ = std::chrono::steady_clock::now(), nextFrame_ = lastFrame_;
};

}  // namespace host
