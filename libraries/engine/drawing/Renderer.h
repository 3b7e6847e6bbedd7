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

/// Draws the frames of one window. There is only one renderer at a time. The frame keeps its size when the window's
/// size changes, and is scaled to fit.
class Renderer {
public:
    /// Makes a renderer for a window. The caller owns the window and closes it later. Null, with a log line, when that
    /// isn't possible. Pictures are sent to the graphics card little by little, so that no frame has to wait. A frame
    /// leaves out the pictures that aren't there yet.
    static std::unique_ptr<Renderer> create(SDL_Window* window, Size frameSize);
    /// Makes a renderer that needs no display. It draws a frame, with all its pictures, only for `readFrame` and
    /// `saveScreenshot`, so that a game can run fast.
    static std::unique_ptr<Renderer> createOffscreen(Size frameSize);
    ~Renderer();

    /// Draws a frame, unless the window already shows the same frame with all its pictures.
    void present(const DrawList& list);
    /// Call this when the window may have lost its content. The next frame is then drawn even if it equals the last
    /// one.
    void invalidate() { shown_.reset(); }
    /// Whether the graphics card has every picture of the texture cache. True without a window.
    static bool hasAllPictures();
    /// Whether all pictures should be read in advance. With a window, each picture may be needed at any moment. Without
    /// a window, few pictures are ever needed, and reading all would only take memory.
    static bool wantsAllPictures();
    /// The pixels of the last frame. Draws that frame first, if necessary.
    SurfacePointer readFrame();
    /// Writes the last frame to a PNG.
    bool saveScreenshot(const std::string& path);

private:
    friend class Texture;
    Renderer() = default;
    bool open(SDL_Window* window, Size frameSize);
    /// Draws something in advance. Many graphics drivers compile their shaders at the first drawing, which would hold
    /// up the first frame.
    void warmUp();

    /// Frees what the current renderer keeps for a texture that is being destroyed.
    static void forget(const Texture& texture);
    bool isPrepared(const Texture& texture) const;
    /// Sends the texture to the graphics card, as far as this frame has time for it. False if a part is still missing.
    bool prepare(Texture& texture);
    bool prepareAll(const DrawList& list);
    /// Uses the rest of this frame's time for all other pictures of the texture cache, since they may be needed soon.
    void prepareAhead();
    void startReading(Texture& texture) const;
    void makeTexture(Texture& texture, int access);
    SDL_Texture* makeTexture(int access, int width, int height) const;
    void paint(Texture& texture);
    /// Sends the next rows of the texture, from where the last frame stopped.
    void upload(Texture& texture);
    void uploadRows(const SDL_Surface& pixels, SDL_Texture* texture, int first, int count);
    void draw(const DrawList& list, SDL_Texture* target, int height);
    void recolor(SDL_Texture* target, int width, int height, ColorFilter filter);
    SDL_BlendMode blendMode(const BlendFunc& blend) const;

    /// The hidden window of a renderer without a display; otherwise null.
    SDL_Window* ownWindow_ = nullptr;
    /// The last frame: in `shown_` if the window shows it with all its pictures, otherwise in `undrawn_`.
    std::optional<DrawList> undrawn_;
    std::optional<DrawList> shown_;
    /// How long this frame may still send pictures to the graphics card.
    std::chrono::nanoseconds uploadTimeLeft_{};
    SDL_Renderer* renderer_ = nullptr;
    SDL_Texture* frame_ = nullptr;
    int width_ = 0, height_ = 0;
    unsigned generation_ = 0;
    /// Whether colours are sent multiplied by their alpha, which keeps the edges of stretched pictures clean. Off for a
    /// renderer that knows only SDL's standard blend modes.
    bool premultiplied_ = true;
    std::vector<SDL_Vertex> vertices_;
    std::vector<std::uint8_t> rows_;
};

}  // namespace engine
