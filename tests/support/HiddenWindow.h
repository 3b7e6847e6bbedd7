#pragma once

#include "engine/base/Geometry.h"

#include <SDL.h>

/// A window that nobody sees, for a renderer that draws as it does for a player.
class HiddenWindow {
public:
    explicit HiddenWindow(engine::Size size) {
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        window_ =
            SDL_CreateWindow("", 0, 0, static_cast<int>(size.width), static_cast<int>(size.height), SDL_WINDOW_HIDDEN);
    }
    ~HiddenWindow() {
        SDL_DestroyWindow(window_);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    HiddenWindow(const HiddenWindow&) = delete;
    HiddenWindow& operator=(const HiddenWindow&) = delete;

    SDL_Window* get() const { return window_; }

private:
    SDL_Window* window_;
};
