#pragma once

#include "engine/drawing/DrawList.h"

#include <SDL_blendmode.h>

#include <memory>
#include <optional>
#include <string>
#include <vector>

struct SDL_Renderer;
struct SDL_Vertex;
struct SDL_Window;

namespace engine {

struct SurfaceDeleter {
    void operator()(SDL_Surface* surface) const;
};
using SurfacePointer = std::unique_ptr<SDL_Surface, SurfaceDeleter>;

/// Puts draw lists on the screen. Lives as long as its window; one at a time, another may follow. The frame keeps
/// its size whatever becomes of the window, which shows it as large as it fits.
class Renderer {
public:
    /// For a window that the caller owns and closes later. Null, with a log line, when it can't be drawn in.
    static std::unique_ptr<Renderer> create(SDL_Window* window, Size frame);
    /// Needs no display. Only frames that are looked at get drawn, so that a game can run faster than it is played.
    static std::unique_ptr<Renderer> createOffscreen(Size frame);
    ~Renderer();

    void present(const DrawList& list);
    /// The last frame.
    SurfacePointer picture();
    /// Writes the last frame to a PNG.
    bool saveScreenshot(const std::string& path);

private:
    friend class Texture;
    Renderer() = default;
    bool open(SDL_Window* window, Size frame);

    /// Gives up what the living renderer keeps for a texture that goes.
    static void forget(const Texture& texture);
    /// Null when the texture can't be uploaded.
    SDL_Texture* prepare(Texture& texture);
    SDL_Texture* makeTexture(int access, int width, int height, bool smooth) const;
    void upload(const SDL_Surface& pixels, SDL_Texture* texture) const;
    void draw(const DrawList& list, SDL_Texture* target, int height);
    void recolor(SDL_Texture* target, int width, int height, ColorFilter filter);
    SDL_BlendMode blendMode(const BlendFunc& blend) const;

    /// Set for a renderer without a display.
    SDL_Window* ownWindow_ = nullptr;
    std::optional<DrawList> undrawn_;
    SDL_Renderer* renderer_ = nullptr;
    SDL_Texture* frame_ = nullptr;
    int width_ = 0, height_ = 0;
    unsigned generation_ = 0;
    /// Colours carry their alpha already, which keeps the edges of stretched pictures clean. Off for a renderer
    /// that knows only the plain ways of blending.
    bool premultiplied_ = true;
    std::vector<SDL_Vertex> vertices_;
};

}  // namespace engine
