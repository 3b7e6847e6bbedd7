#pragma once

#include "engine/base/Geometry.h"

#include <SDL.h>

/// An invisible window. Its renderer draws every frame, as in a visible one.
class HiddenWindow {
public:
    explicit HiddenWindow(engine::Size size) {
        // Keeps the graphics driver loaded until the program ends, because loading it takes long.
        if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) SDL_GL_LoadLibrary(nullptr);
        window_ =
            SDL_CreateWindow("", 0, 0, static_cast<int>(size.width), static_cast<int>(size.height), SDL_WINDOW_HIDDEN);
    }
    ~HiddenWindow() { SDL_DestroyWindow(window_); }
    HiddenWindow(const HiddenWindow&) = delete;
    HiddenWindow& operator=(const HiddenWindow&) = delete;

    SDL_Window* get() const { return window_; }

private:
    SDL_Window* window_;
};
