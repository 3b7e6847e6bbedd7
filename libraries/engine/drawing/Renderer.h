#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Surface.h"

#include <SDL_blendmode.h>

#include <chrono>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct SDL_Renderer;
struct SDL_Vertex;
struct SDL_Window;

namespace engine {

/// Puts draw lists on the screen. Lives as long as its window; one at a time, another may follow. The frame keeps
/// its size whatever becomes of the window, which shows it as large as it fits.
class Renderer {
public:
    /// For a window that the caller owns and closes later. Null, with a log line, when it can't be drawn in. Pictures
    /// go to it little by little, so that no frame waits for them: one that isn't there yet is left out.
    static std::unique_ptr<Renderer> create(SDL_Window* window, Size frame);
    /// Needs no display. Only frames that are looked at get drawn, with all their pictures, so that a game can run
    /// faster than it is played.
    static std::unique_ptr<Renderer> createOffscreen(Size frame);
    ~Renderer();

    /// Does nothing for a frame that is like the last one.
    void present(const DrawList& list);
    /// The window has lost what it showed: the next frame is drawn whatever it holds.
    void refresh() { shown_.reset(); }
    /// Whether the living renderer could show every picture of the texture cache at once.
    static bool hasAllPictures();
    /// Whether there is a window, where each picture may show at any moment. Otherwise few are ever looked at, and the
    /// others would only take memory.
    static bool wantsAllPictures();
    /// The last frame.
    SurfacePointer picture();
    /// Writes the last frame to a PNG.
    bool saveScreenshot(const std::string& path);

private:
    friend class Texture;
    Renderer() = default;
    bool open(SDL_Window* window, Size frame);
    /// Many graphics drivers finish their programs when something is first drawn, which would hold up the first frame.
    void warmUp();

    /// Gives up what the living renderer keeps for a texture that goes.
    static void forget(const Texture& texture);
    bool isPrepared(const Texture& texture) const;
    /// False while the texture is still on its way.
    bool prepare(Texture& texture);
    bool prepareAll(const DrawList& list);
    /// Uses what time is left in this frame for pictures that will be needed.
    void prepareAhead();
    void startReading(Texture& texture) const;
    void makeTexture(Texture& texture, int access);
    SDL_Texture* makeTexture(int access, int width, int height) const;
    void paint(Texture& texture);
    /// Goes on where it stopped in the last frame.
    void upload(Texture& texture);
    void uploadRows(const SDL_Surface& pixels, SDL_Texture* texture, int first, int count);
    void draw(const DrawList& list, SDL_Texture* target, int height);
    void recolor(SDL_Texture* target, int width, int height, ColorFilter filter);
    SDL_BlendMode blendMode(const BlendFunc& blend) const;

    /// Set for a renderer without a display.
    SDL_Window* ownWindow_ = nullptr;
    /// The last frame, when it was drawn without some of its pictures or not at all, and otherwise.
    std::optional<DrawList> undrawn_;
    std::optional<DrawList> shown_;
    /// What this frame may still spend on sending pictures to the renderer.
    std::chrono::nanoseconds uploadTime_{};
    SDL_Renderer* renderer_ = nullptr;
    SDL_Texture* frame_ = nullptr;
    int width_ = 0, height_ = 0;
    unsigned generation_ = 0;
    /// Colours carry their alpha already, which keeps the edges of stretched pictures clean. Off for a renderer
    /// that knows only the plain ways of blending.
    bool premultiplied_ = true;
    std::vector<SDL_Vertex> vertices_;
    std::vector<std::uint8_t> rows_;
};

}  // namespace engine
