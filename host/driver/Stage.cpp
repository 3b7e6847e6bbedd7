#include "host/driver/Stage.h"

#include "HostEntries.h"
#include "RZApplication.h"
#include "Socket/ComService.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/host/HostBridge.h"
#include "engine/input/TextInput.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"
#include "engine/sound/Sound.h"
#include "host/driver/HostAnswers.h"
#include "host/driver/InstalledFonts.h"
#include "host/driver/Wheel.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <thread>
#include <utility>

using engine::Director;
using engine::TextInput;

namespace host {

namespace {
constexpr int kFinger = 0;
/// How long a frame lasts while the window is minimised. The game draws nothing then, but still receives the server's
/// messages.
constexpr std::chrono::nanoseconds kHiddenFrame = std::chrono::milliseconds(250);
/// How long a frame waits for the server's answers, in real time, before the game ends with an error.
constexpr std::chrono::seconds kLongestAnswer{60};

/// Shrinks a window that, together with its frame, is larger than the usable part of the screen.
void fitToScreen(SDL_Window* window, engine::Size wanted) {
    SDL_Rect usable;
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &usable) != 0) return;
    // SDL knows the size of the window's frame only after it has handled the window's first events.
    SDL_PumpEvents();
    int top = 0, left = 0, bottom = 0, right = 0;
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    const int width = usable.w - left - right, height = usable.h - top - bottom;
    const float scale = std::min(static_cast<float>(width) / wanted.width, static_cast<float>(height) / wanted.height);
    if (scale >= 1) return;
    const engine::Size size = wanted * scale;
    SDL_SetWindowSize(window, static_cast<int>(size.width), static_cast<int>(size.height));
    SDL_SetWindowPosition(window, usable.x + left + (width - static_cast<int>(size.width)) / 2, usable.y + top);
}

std::string clipboardText() {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

/// What the game has sent to its servers and received from them. Returns std::nullopt while the game is connecting, or
/// is sending or giving up a request: the numbers are incomplete then.
std::optional<engine::Traffic> gameTraffic() {
    auto traffic = RZ::ComService::getInstance().traffic();
    auto pages = engine::HttpClient::shared().unanswered();
    if (!traffic || !pages) return {};
    traffic->webPages = std::move(*pages);
    return traffic;
}
}  // namespace

void Stage::WindowCloser::operator()(SDL_Window* window) const {
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Stage::Stage(const Setup& setup)
    : size_(setup.size), pictures_(setup.pictures), realTime_(setup.realTime), hasAnswered_(setup.hasAnswered) {
    if (!realTime_) engine::Clock::takeOver();
    auto& files = engine::Files::shared();
    files.setWritablePath(setup.data);
    std::vector paths{setup.overlay, setup.assets};
    std::erase(paths, "");
    files.setSearchPaths(paths);

    if (setup.window) {
        openWindow();
    } else {
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
    openRenderer();
    // Checks the size only now, because the renderer may have replaced the window by a new one in another place.
    if (window_) fitToScreen(window_.get(), size_);

    engine::Fonts::shared().setInstalled(installedFonts());
    Director::shared().setWinSize(size_);
    Director::shared().setContentScaleFactor(1);
    Director::shared().setPresenter([this](const engine::DrawList& list) { renderer_->present(list); });
}

bool Stage::saveScreenshot(const std::string& file) const {
    const std::filesystem::path path = pictures_ / file;
    std::error_code ignored;
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), ignored);
    return renderer_->saveScreenshot(path);
}

Stage::~Stage() {
    engine::HttpClient::shared().cancelAll();
    Director::shared().purge();
    Director::shared().setPresenter({});
    engine::Sound::shared().close();
    TextInput::shared().setKeyboardListener({});
    engine::HostBridge::shared().setHandler({});
    engine::Clock::giveBack();
}

void Stage::openWindow() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        // SDL falls back to this driver when it finds no display. Without a window, nobody could see the game or close
        // it.
        if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) {
            throw std::runtime_error("There is no display to open a window on; --headless plays without one.");
        }
        window_.reset(SDL_CreateWindow("Duskhold", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                       static_cast<int>(size_.width), static_cast<int>(size_.height),
                                       SDL_WINDOW_RESIZABLE));
    }
    if (!window_) throw std::runtime_error(std::string("No window: ") + SDL_GetError());
    SDL_StopTextInput();
    TextInput::shared().setKeyboardListener([](bool wanted) {
        if (wanted) {
            SDL_StartTextInput();
        } else {
            SDL_StopTextInput();
        }
    });
}

void Stage::openRenderer() {
    renderer_.reset();
    renderer_ = window_ ? engine::Renderer::create(window_.get(), size_) : engine::Renderer::createOffscreen(size_);
    if (!renderer_) throw std::runtime_error("There is nothing to draw on.");
}

void Stage::startGame() {
    answerGame();
    rendererInit(static_cast<int>(size_.width), static_cast<int>(size_.height));
}

bool Stage::hasEnded() const {
    return Director::shared().hasEnded();
}

void Stage::frame() {
    step(1.0f / static_cast<float>(framesPerSecond_));
}

void Stage::liveFrame() {
    step(std::chrono::duration<float>(std::chrono::steady_clock::now() - lastFrame_).count());
}

void Stage::step(float seconds) {
    lastFrame_ = std::chrono::steady_clock::now();
    handleEvents();
    Director::shared().mainLoop(seconds);
    if (realTime_) return waitForNextFrame();
    engine::Clock::advance(frameLength());
    if (hasAnswered_) waitForServer();
}

void Stage::press(engine::Point at) {
    finger_ = at;
    ++pressCount_;
    Director::shared().touchDispatcher().touchBegan(kFinger, at);
}

void Stage::moveTo(engine::Point at) {
    if (!finger_) return;
    finger_ = at;
    Director::shared().touchDispatcher().touchMoved(kFinger, at);
}

void Stage::release() {
    if (const auto at = std::exchange(finger_, {})) Director::shared().touchDispatcher().touchEnded(kFinger, *at);
}

void Stage::waitForNextFrame() {
    // After a late frame, the next frames have their normal length again, instead of catching up.
    const bool isHidden = window_ && !Director::shared().isAnimating();
    const auto length = isHidden ? kHiddenFrame : frameLength();
    nextFrame_ = std::max(nextFrame_ + length, std::chrono::steady_clock::now() - length);
    std::this_thread::sleep_until(nextFrame_);
}

void Stage::waitForServer() {
    const auto latest = std::chrono::steady_clock::now() + kLongestAnswer;
    for (;;) {
        const auto traffic = gameTraffic();
        if (traffic && hasAnswered_(*traffic)) return;
        if (std::chrono::steady_clock::now() > latest) throw std::runtime_error("The server doesn't answer.");
        std::this_thread::sleep_for(std::chrono::microseconds(20));
    }
}

void Stage::handleEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) handle(event);
}

engine::Point Stage::pointOf(int x, int y) const {
    return {static_cast<float>(x), size_.height - static_cast<float>(y)};
}

engine::Point Stage::mouse() const {
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    // Converts the position, since the player may have changed the window's size, but the game's screen keeps its own.
    float gameX = 0, gameY = 0;
    SDL_RenderWindowToLogical(SDL_GetRenderer(window_.get()), x, y, &gameX, &gameY);
    return {gameX, size_.height - gameY};
}

void Stage::handle(const SDL_Event& event) {
    Director& director = Director::shared();
    switch (event.type) {
        case SDL_QUIT:
            director.end();
            break;
        case SDL_RENDER_TARGETS_RESET:
        case SDL_RENDER_DEVICE_RESET:
            // The graphics card has lost all textures.
            openRenderer();
            break;
        case SDL_WINDOWEVENT:
            // After any change of the window, its content may be gone.
            renderer_->invalidate();
            if (!RZApplication::getInstance()) break;
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) {
                if (const auto at = std::exchange(finger_, {})) director.touchDispatcher().touchCancelled(kFinger, *at);
                RZApplication::getInstance()->applicationDidEnterBackground();
            } else if (event.window.event == SDL_WINDOWEVENT_RESTORED) {
                RZApplication::getInstance()->applicationWillEnterForeground();
            }
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            press(pointOf(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            moveTo(pointOf(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            // If a mouse button was down while the window was minimised, SDL leaves out the press of the next click and
            // reports only this release.
            if (!finger_) press(pointOf(event.button.x, event.button.y));
            release();
            break;
        case SDL_MOUSEWHEEL:
            turnWheel(mouse(), event.wheel.preciseY);
            break;
        case SDL_TEXTINPUT:
            TextInput::shared().insertText(event.text.text);
            break;
        case SDL_KEYDOWN: {
            const SDL_Keycode key = event.key.keysym.sym;
            const bool typing = TextInput::shared().hasFocus();
            if (key == SDLK_ESCAPE) director.keypadDispatcher().backClicked();
            if (key == SDLK_F1 || (key == SDLK_m && !typing)) director.keypadDispatcher().menuClicked();
            if (key == SDLK_v && (event.key.keysym.mod & KMOD_CTRL)) TextInput::shared().insertText(clipboardText());
            if (key == SDLK_BACKSPACE) TextInput::shared().deleteBackward();
            if (key == SDLK_RETURN || key == SDLK_KP_ENTER) TextInput::shared().returnPressed();
            break;
        }
        default:
            break;
    }
}

}  // namespace host
