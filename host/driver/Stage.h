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

/// Runs the game in a window, or in memory without a display, and drives its clock. Only one stage at a time.
class Stage {
public:
    struct Setup {
        engine::Size size{640, 960};
        /// `assets` is the folder with the game's files, `data` the folder that the game writes to. Tests may leave
        /// both empty.
        std::string assets;
        std::string data;
        /// A folder whose files replace the assets of the same names.
        std::string overlay;
        /// The folder for a script's screenshots; the current folder when empty.
        std::string pictures;
        bool window = false;
        /// Whether the game runs in real time, at sixty frames a second. A player needs that, and so does a server in
        /// another process. Otherwise the game runs as fast as the machine can, and each frame advances the game's
        /// clock by the frame's length.
        bool realTime = false;
        /// Returns whether a server in the same process has answered everything that the game has sent. Without
        /// `realTime`, each frame waits until this is true. So an answer takes no time on the game's clock, however
        /// busy the machine is.
        std::function<bool(const engine::Traffic& game)> hasAnswered;
    };

    /// Throws a std::runtime_error if no window or no renderer can be created.
    explicit Stage(const Setup& setup);
    /// Resets the engine, so that another stage can be created.
    ~Stage();

    /// Starts the game on this stage, and answers its messages as a phone's platform would.
    void startGame();
    /// Handles the player's input, lets the game run for one frame, and draws it. A frame is a sixtieth of a second,
    /// unless `setFramesPerSecond` has changed that.
    void frame();
    /// Like `frame`, but the game moves on by the real time since the last frame. So it keeps its pace on a slow
    /// machine.
    void liveFrame();
    void setFramesPerSecond(int frames) { framesPerSecond_ = frames; }
    int framesPerSecond() const { return framesPerSecond_; }
    bool hasEnded() const;

    // There is only one finger. Either the mouse or a script moves it.
    void press(engine::Point at);
    void moveTo(engine::Point at);
    void release();
    bool isPressing() const { return finger_.has_value(); }
    int pressCount() const { return pressCount_; }  ///< how often the finger has come down so far
    /// Whether a script's touches imitate an inexact human hand. README.md describes how.
    void setImitatesHand(bool imitatesHand) { imitatesHand_ = imitatesHand; }
    bool imitatesHand() const { return imitatesHand_; }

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
    std::optional<engine::Point> finger_;  ///< the point that the finger touches; empty while no finger is down
    int pressCount_ = 0;
    bool imitatesHand_ = false;
    int framesPerSecond_ = 60;
    std::chrono::steady_clock::time_point lastFrame_ = std::chrono::steady_clock::now(), nextFrame_ = lastFrame_;
};

}  // namespace host
