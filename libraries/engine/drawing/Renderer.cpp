/*
 * Draws lists of quads with SDL, first into the texture `frame_` and from there to the window.
 * `present` gets the textures of a list onto the graphics card with `prepareAll`, then draws the
 * batches whose textures are there. A texture is either painted from its own draw list or filled
 * with rows of pixels, and the time for those rows comes from one budget per frame,
 * `uploadTimeLeft_`. An offscreen renderer only stores the list, and `readFrame` does the work
 * later. Each opened renderer gets a new generation number, which shows whether a texture's SDL
 * data belongs to it.
 */
#include "engine/drawing/Renderer.h"

#include "engine/base/Log.h"
#include "engine/drawing/PictureReading.h"
#include "engine/drawing/TextureCache.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
/// The number of the current renderer; 0 without one. A texture with another number belonged to an earlier renderer and
/// was lost with it.
unsigned livingGeneration = 0;
/// The current renderer, if it draws in a window.
const Renderer* livingWindow = nullptr;

/// How long a frame may send pictures to the graphics card: while the game runs, and for a screenshot.
constexpr std::chrono::milliseconds kUploadTime{4};
// Must stay far above `kUploadTime`: `upload` takes a larger remaining time as the sign to send
// pictures completely.
constexpr std::chrono::hours kAnyTime{1};
/// How many pixels of a picture are sent before the time is checked again.
constexpr int kPixelsAtOnce = 1 << 17;
/// So many batches have their pictures read in the background at once: the batch that is being prepared, and those
/// after it. A larger number would take more memory.
constexpr std::size_t kReadAhead = 8;

// Multiplies a channel by alpha / 255. The 127 rounds to the nearest number: 100 with alpha 130
// gives (13000 + 127) / 255 = 51, where plain division would give 50.
std::uint8_t scaled(std::uint8_t channel, std::uint8_t alpha) {
    return static_cast<std::uint8_t>((channel * alpha + 127) / 255);
}

SDL_BlendFactor blendFactor(BlendFactor factor) {
    switch (factor) {
        case BlendFactor::Zero:
            return SDL_BLENDFACTOR_ZERO;
        case BlendFactor::One:
            return SDL_BLENDFACTOR_ONE;
        case BlendFactor::SrcColor:
            return SDL_BLENDFACTOR_SRC_COLOR;
        case BlendFactor::OneMinusSrcColor:
            return SDL_BLENDFACTOR_ONE_MINUS_SRC_COLOR;
        case BlendFactor::SrcAlpha:
            return SDL_BLENDFACTOR_SRC_ALPHA;
        case BlendFactor::OneMinusSrcAlpha:
            return SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
        case BlendFactor::DstAlpha:
            return SDL_BLENDFACTOR_DST_ALPHA;
        case BlendFactor::OneMinusDstAlpha:
            return SDL_BLENDFACTOR_ONE_MINUS_DST_ALPHA;
        case BlendFactor::DstColor:
            return SDL_BLENDFACTOR_DST_COLOR;
        case BlendFactor::OneMinusDstColor:
            return SDL_BLENDFACTOR_ONE_MINUS_DST_COLOR;
    }
    return SDL_BLENDFACTOR_ONE;
}

/// Converts a clip rectangle for SDL, whose y grows downwards. `height` is the height of the picture that is drawn to.
SDL_Rect clipRect(const Rect& clip, int height) {
    // Rounds the edges and not the size, so that clips with a common edge neither overlap nor
    // leave a gap. In a picture 600 high, a clip from y 100 to 250 starts at 600 - 250 = 350 and
    // is 150 high.
    const auto left = std::lround(clip.minX()), right = std::lround(clip.maxX());
    const auto bottom = std::lround(clip.minY()), top = std::lround(clip.maxY());
    return {static_cast<int>(left), static_cast<int>(height - top), static_cast<int>(right - left),
            static_cast<int>(top - bottom)};
}

/// Scales a picture to the size of its texture, if they differ: an update may have replaced the file since its size was
/// read.
SurfacePointer fitted(SurfacePointer pixels, int width, int height) {
    // A null picture passes through, so the caller still has to check for it.
    if (!pixels || (pixels->w == width && pixels->h == height)) return pixels;
    SurfacePointer resized(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
    // Copies colours and alpha as they are. With blending, half transparent pixels would mix with
    // the empty target and become darker.
    SDL_SetSurfaceBlendMode(pixels.get(), SDL_BLENDMODE_NONE);
    SDL_BlitScaled(pixels.get(), nullptr, resized.get(), nullptr);
    return resized;
}

/// Starts SDL's video without a display. It is never stopped before the program ends, because loading the graphics
/// driver takes long.
bool startOffscreenVideo() {
    // Video that already runs keeps its driver, because the driver hint counts only when video
    // starts.
    if (SDL_WasInit(SDL_INIT_VIDEO)) return true;
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    // Loading the OpenGL library here shows whether it is there before a window depends on it.
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && SDL_GL_LoadLibrary(nullptr) == 0) return true;
    log("Drawing without the graphics driver: %s", SDL_GetError());
    // Video may be running with only the OpenGL library missing. It has to stop before another
    // driver can be chosen.
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) return true;
    log("Can't draw: %s", SDL_GetError());
    return false;
}
}  // namespace

std::unique_ptr<Renderer> Renderer::create(SDL_Window* window, Size frameSize) {
    std::unique_ptr<Renderer> renderer(new Renderer);
    if (!renderer->open(window, frameSize)) return nullptr;
    // Must come after `open`, which sets `livingWindow` to null. For an offscreen renderer it
    // stays null, and so `hasAllPictures` and `wantsAllPictures` can tell the two kinds apart.
    livingWindow = renderer.get();
    renderer->warmUp();
    return renderer;
}

std::unique_ptr<Renderer> Renderer::createOffscreen(Size frameSize) {
    if (!startOffscreenVideo()) return nullptr;
    std::unique_ptr<Renderer> renderer(new Renderer);
    renderer->ownWindow_ = SDL_CreateWindow("", 0, 0, static_cast<int>(frameSize.width),
                                            static_cast<int>(frameSize.height), SDL_WINDOW_HIDDEN);
    if (!renderer->ownWindow_) {
        log("Can't draw: %s", SDL_GetError());
        return nullptr;
    }
    // A conditional expression doesn't move a local variable by itself, and a `unique_ptr` can't
    // be copied, so `std::move` is needed.
    return renderer->open(renderer->ownWindow_, frameSize) ? std::move(renderer) : nullptr;
}

// Sets up what both kinds of renderer need. After a failure `generation_` is still 0, so the
// destructor leaves the number of another renderer alone.
bool Renderer::open(SDL_Window* window, Size frameSize) {
    width_ = static_cast<int>(frameSize.width);
    height_ = static_cast<int>(frameSize.height);
    // Without this, SDL sends each draw call separately if a render driver was chosen by its name.
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    renderer_ = SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE | SDL_RENDERER_PRESENTVSYNC);
    if (!renderer_) {
        log("Drawing without the graphics card: %s", SDL_GetError());
        renderer_ = SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE | SDL_RENDERER_TARGETTEXTURE);
    }
    if (renderer_) {
        frame_ = makeTexture(SDL_TEXTUREACCESS_TARGET, width_, height_);
    }
    // Covers both failures, since `frame_` also stays null when there is no SDL renderer.
    if (!frame_) {
        log("Can't draw: %s", SDL_GetError());
        return false;
    }
    static unsigned generations = 0;
    // The first number is 1, because 0 stands for no renderer. Textures of an earlier renderer
    // keep their old number and so count as not prepared.
    generation_ = livingGeneration = ++generations;
    livingWindow = nullptr;
    SDL_RenderSetLogicalSize(renderer_, width_, height_);
    // Tries a custom blend mode on the frame, because SDL reports an error if the renderer can't
    // use it. `premultiplied_` must still be true here, or `blendMode` would return one of the
    // standard modes.
    premultiplied_ = SDL_SetTextureBlendMode(frame_, blendMode({})) == 0;
    if (!premultiplied_) log("This renderer knows only plain blending");
    // The finished frame replaces what is in the window, so its copy needs no blending.
    SDL_SetTextureBlendMode(frame_, SDL_BLENDMODE_NONE);
    return true;
}

void Renderer::warmUp() {
    const Ref<Texture> clear = Texture::create(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_RGBA32));
    const Vertex pixel[] = {{{0, 0}}, {{1, 0}}, {{1, 1}}, {{0, 1}}};
    DrawList list;
    // One quad has a texture and the other has none, because SDL can use different shaders for the
    // two.
    list.addQuad(clear.get(), {}, pixel);
    list.addQuad(nullptr, {}, pixel);
    present(list);
    // Otherwise a first frame with an equal list would count as already shown.
    invalidate();
}

Renderer::~Renderer() {
    // Resets the number only if no newer renderer has taken over. Afterwards `forget` leaves this
    // renderer's textures alone, and `SDL_DestroyRenderer` frees them.
    if (generation_ != 0 && generation_ == livingGeneration) livingGeneration = 0;
    if (livingWindow == this) livingWindow = nullptr;
    if (renderer_) {
        // Without this, SDL would leak memory: when it destroys the texture that it draws to, it queues commands that
        // it never frees.
        SDL_SetRenderTarget(renderer_, nullptr);
        SDL_DestroyRenderer(renderer_);
    }
    if (ownWindow_) SDL_DestroyWindow(ownWindow_);
}

void Renderer::present(const DrawList& list) {
    if (ownWindow_) {
        undrawn_ = list;
        return;
    }
    uploadTimeLeft_ = kUploadTime;
    // An empty `shown_` equals no list, so a frame is drawn again after `invalidate` or when
    // pictures were missing. An unchanged frame leaves its whole time to the other pictures.
    if (shown_ == list) return prepareAhead();
    // Comes before `prepareAhead`, so that the pictures of this frame get the time first. The
    // result also decides where the list is kept: an incomplete frame goes to `undrawn_`, and the
    // next `present` draws it again even if the list is the same.
    const bool isWhole = prepareAll(list);
    prepareAhead();
    draw(list, frame_, height_);
    (isWhole ? shown_ : undrawn_) = list;
    (isWhole ? undrawn_ : shown_).reset();
    SDL_SetRenderTarget(renderer_, nullptr);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    SDL_RenderCopy(renderer_, frame_, nullptr, nullptr);
    SDL_RenderPresent(renderer_);
}

SurfacePointer Renderer::readFrame() {
    if (undrawn_) {
        // Makes `upload` send complete pictures, however long it takes. The next `present` in a
        // window sets the normal time again.
        uploadTimeLeft_ = kAnyTime;
        prepareAll(*undrawn_);
        draw(*undrawn_, frame_, height_);
    }
    // `frame_` now holds this frame, so a second call reads it without drawing. In a window
    // `shown_` is still empty, and the next `present` draws again.
    undrawn_.reset();
    SurfacePointer picture(SDL_CreateRGBSurfaceWithFormat(0, width_, height_, 24, SDL_PIXELFORMAT_RGB24));
    // SDL reads from the current target, which may be the window if nothing was drawn above.
    SDL_SetRenderTarget(renderer_, frame_);
    if (!picture ||
        SDL_RenderReadPixels(renderer_, nullptr, picture->format->format, picture->pixels, picture->pitch) != 0) {
        log("Can't read the frame: %s", SDL_GetError());
        return nullptr;
    }
    return picture;
}

bool Renderer::saveScreenshot(const std::string& path) {
    const SurfacePointer frame = readFrame();
    if (!frame) return false;
    if (IMG_SavePNG(frame.get(), path.c_str()) == 0) return true;
    log("Can't write %s: %s", path.c_str(), IMG_GetError());
    return false;
}

void Renderer::forget(const Texture& texture) {
    // SDL has already destroyed the textures of an earlier renderer along with it. Destroying one
    // again would touch freed memory.
    if (texture.uploaded_ && texture.rendererGeneration_ == livingGeneration) SDL_DestroyTexture(texture.uploaded_);
}

bool Renderer::hasAllPictures() {
    if (!livingWindow) return true;
    return TextureCache::shared().all([](const Texture& texture) { return livingWindow->isPrepared(texture); });
}

bool Renderer::wantsAllPictures() {
    return livingWindow;
}

// Also true if the texture couldn't be made: it then has this renderer's number but no
// `uploaded_`. So a broken picture isn't tried again in every frame and doesn't keep a frame
// incomplete. Whoever draws must check `uploaded_` as well.
bool Renderer::isPrepared(const Texture& texture) const {
    return texture.rendererGeneration_ == generation_ &&
           (!texture.uploaded_ || texture.uploadedRows_ == texture.height_);
}

bool Renderer::prepare(Texture& texture) {
    if (isPrepared(texture)) return true;
    if (texture.content_) {
        // The texture is painted only once, so all pictures that it shows must be there.
        if (!prepareAll(*texture.content_)) return false;
        paint(texture);
    } else {
        upload(texture);
    }
    // `upload` may have stopped because the picture is still being read or the time is used up.
    return isPrepared(texture);
}

bool Renderer::prepareAll(const DrawList& list) {
    const auto& batches = list.batches();
    bool areAllThere = true;
    // `ahead` never goes back, so the loop asks for each batch's picture once. With 20 batches, i
    // = 0 starts the batches 0 to 7, i = 1 adds only 8, and i = 12 adds the last one, 19.
    for (std::size_t i = 0, ahead = 0; i < batches.size(); ++i) {
        for (; ahead < std::min(i + kReadAhead, batches.size()); ++ahead) {
            if (batches[ahead].texture) startReading(*batches[ahead].texture);
        }
        // Goes on after a missing picture, so that the frame can show the later ones.
        if (batches[i].texture && !prepare(*batches[i].texture)) areAllThere = false;
    }
    return areAllThere;
}

void Renderer::startReading(Texture& texture) const {
    if (texture.file_.empty() || texture.pixels_ || isPrepared(texture)) return;
    // The reading stays with the texture until `upload` takes its result, so later frames go on
    // with the same one. `of` may return null, hence the second check.
    if (!texture.reading_) texture.reading_ = PictureReading::of(texture.file_);
    if (texture.reading_) texture.reading_->begin();
}

void Renderer::prepareAhead() {
    TextureCache::shared().all([this](Texture& texture) {
        prepare(texture);
        // This result says nothing about the texture. It turns false once the time of this frame
        // is used up.
        return uploadTimeLeft_.count() > 0;
    });
}

void Renderer::makeTexture(Texture& texture, int access) {
    // Set before the texture is made, so that a failure is remembered too and `isPrepared` doesn't
    // ask for another try.
    texture.rendererGeneration_ = generation_;
    texture.uploadedRows_ = 0;
    texture.uploaded_ = makeTexture(access, texture.width_, texture.height_);
    if (!texture.uploaded_) log("Can't draw the picture %s: %s", texture.name_.c_str(), SDL_GetError());
}

SDL_Texture* Renderer::makeTexture(int access, int width, int height) const {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    return SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, access, width, height);
}

void Renderer::paint(Texture& texture) {
    makeTexture(texture, SDL_TEXTUREACCESS_TARGET);
    if (!texture.uploaded_) return;
    draw(*texture.content_, texture.uploaded_, texture.height_);
    if (texture.filter_) recolor(texture.uploaded_, texture.width_, texture.height_, texture.filter_);
    // Marks the painting as complete, so that it isn't repeated. If the recolouring failed, the
    // picture keeps its plain colours.
    texture.uploadedRows_ = texture.height_;
}

void Renderer::upload(Texture& texture) {
    // Sends texts completely in this frame: they are small, and change while the player looks at them. A screenshot
    // also needs complete pictures.
    const bool waits = uploadTimeLeft_ > kUploadTime || texture.file_.empty();
    if (!texture.pixels()) {
        startReading(texture);
        // The generation number is still the old one here, so the texture stays unprepared and a
        // later frame asks again.
        if (texture.reading_ && !texture.reading_->isDone() && !waits) return;
        if (texture.reading_) texture.pixels_ = fitted(texture.reading_->take(), texture.width_, texture.height_);
        texture.reading_.reset();
    }
    // The old pointer belonged to an earlier renderer, which has freed it, so it is dropped and
    // not destroyed. The number is set even without pixels: a picture that can't be read then
    // counts as prepared, and `draw` leaves it out.
    if (texture.rendererGeneration_ != generation_) {
        texture.uploaded_ = nullptr;
        texture.rendererGeneration_ = generation_;
        const auto begin = std::chrono::steady_clock::now();
        if (texture.pixels_) makeTexture(texture, SDL_TEXTUREACCESS_STATIC);
        uploadTimeLeft_ -= std::chrono::steady_clock::now() - begin;
    }
    if (!texture.uploaded_) return;
    // A picture 1000 pixels wide sends 131072 / 1000 = 131 rows at once. The minimum of 1 keeps
    // the loop moving for extremely wide pictures.
    const int rowsAtOnce = std::max(1, kPixelsAtOnce / texture.width_);
    while (texture.uploadedRows_ < texture.height_ && (waits || uploadTimeLeft_.count() > 0)) {
        const auto begin = std::chrono::steady_clock::now();
        const int count = std::min(rowsAtOnce, texture.height_ - texture.uploadedRows_);
        uploadRows(*texture.pixels_, texture.uploaded_, texture.uploadedRows_, count);
        texture.uploadedRows_ += count;
        uploadTimeLeft_ -= std::chrono::steady_clock::now() - begin;
    }
    // Frees the pixels. If another renderer needs them, the file is read again.
    if (texture.uploadedRows_ == texture.height_ && !texture.file_.empty()) texture.pixels_.reset();
}

void Renderer::uploadRows(const SDL_Surface& pixels, SDL_Texture* texture, int first, int count) {
    // Rows in a surface may be longer than their pixels, so steps in the source use its `pitch`.
    // The rows in `rows_` follow each other without gaps.
    const auto* source = static_cast<const std::uint8_t*>(pixels.pixels) + std::ptrdiff_t{first} * pixels.pitch;
    const SDL_Rect place{0, first, pixels.w, count};
    if (!premultiplied_) {
        SDL_UpdateTexture(texture, &place, source, pixels.pitch);
        return;
    }
    const std::ptrdiff_t pitch = std::ptrdiff_t{4} * pixels.w;
    rows_.resize(static_cast<std::size_t>(pitch * count));
    std::uint8_t* target = rows_.data();
    for (int y = 0; y < count; ++y, source += pixels.pitch, target += pitch) {
        for (std::ptrdiff_t i = 0; i < pitch; i += 4) {
            // RGBA32 has its bytes in the order red, green, blue, alpha on every machine. The
            // pixel 200, 100, 0 with alpha 128 becomes 100, 50, 0 with alpha 128.
            const std::uint8_t alpha = source[i + 3];
            target[i] = scaled(source[i], alpha);
            target[i + 1] = scaled(source[i + 1], alpha);
            target[i + 2] = scaled(source[i + 2], alpha);
            target[i + 3] = alpha;
        }
    }
    SDL_UpdateTexture(texture, &place, rows_.data(), static_cast<int>(pitch));
}

void Renderer::recolor(SDL_Texture* target, int width, int height, ColorFilter filter) {
    std::vector<std::uint8_t> bytes(std::size_t{4} * width * height);
    SDL_SetRenderTarget(renderer_, target);
    if (SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGBA32, bytes.data(), 4 * width) != 0) {
        log("Can't colour a picture: %s", SDL_GetError());
        return;
    }
    for (std::size_t i = 0; i < bytes.size(); i += 4) {
        std::uint8_t* pixel = &bytes[i];
        // Premultiplied colours are divided by alpha, so that the filter sees the full colour, and
        // multiplied again afterwards: 100 with alpha 128 becomes 199, and an unchanged 199
        // becomes 100 again. Without premultiplying, 255 leaves the channels as they are.
        const std::uint8_t alpha = premultiplied_ ? pixel[3] : 255;
        // Avoids a division by zero.
        if (alpha == 0) continue;
        // A channel can be greater than alpha, for example after additive blending: 130 with alpha
        // 128 gives 258, which wouldn't fit in a byte.
        const auto full = [=](int channel) { return static_cast<std::uint8_t>(std::min(channel * 255 / alpha, 255)); };
        const Color color = filter({full(pixel[0]), full(pixel[1]), full(pixel[2])});
        pixel[0] = scaled(color.r, alpha), pixel[1] = scaled(color.g, alpha), pixel[2] = scaled(color.b, alpha);
    }
    SDL_SetRenderTarget(renderer_, nullptr);
    SDL_UpdateTexture(target, nullptr, bytes.data(), 4 * width);
}

void Renderer::draw(const DrawList& list, SDL_Texture* target, int height) {
    vertices_.clear();
    for (const Vertex& v : list.vertices()) {
        // Colours are premultiplied like the pixels in `uploadRows`, since both meet in the same
        // blend mode. The y axis is turned over: in a target 600 high, y = 0 becomes 600.
        const std::uint8_t alpha = premultiplied_ ? v.alpha : 255;
        vertices_.push_back({{v.position.x, static_cast<float>(height) - v.position.y},
                             {scaled(v.color.r, alpha), scaled(v.color.g, alpha), scaled(v.color.b, alpha), v.alpha},
                             {v.texCoord.x, v.texCoord.y}});
    }

    SDL_SetRenderTarget(renderer_, target);
    SDL_RenderSetClipRect(renderer_, nullptr);
    // The frame starts in opaque black. A painted texture starts transparent, so that only its
    // nodes are visible later.
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, target == frame_ ? 255 : 0);
    SDL_RenderClear(renderer_);
    for (const auto& batch : list.batches()) {
        // Leaves out pictures that are incomplete or couldn't be made. SDL would take a null
        // texture for a plain shape and fill the quad with its colour.
        if (batch.texture && !(isPrepared(*batch.texture) && batch.texture->uploaded_)) continue;
        SDL_Texture* texture = batch.texture ? batch.texture->uploaded_ : nullptr;
        // SDL takes the blend mode from the texture, or from the renderer if there is none. It is
        // set for each batch, because batches may use one texture with different modes.
        if (texture) {
            SDL_SetTextureBlendMode(texture, blendMode(batch.blend));
        } else {
            SDL_SetRenderDrawBlendMode(renderer_, blendMode(batch.blend));
        }
        if (batch.clip) {
            const SDL_Rect clip = clipRect(*batch.clip, height);
            SDL_RenderSetClipRect(renderer_, &clip);
        } else {
            SDL_RenderSetClipRect(renderer_, nullptr);
        }
        // The vertex pointer is moved to the batch's first vertex, so the indices of a batch must
        // count from there.
        SDL_RenderGeometry(renderer_, texture, vertices_.data() + batch.firstVertex,
                           static_cast<int>(batch.vertexCount), list.indices().data() + batch.firstIndex,
                           static_cast<int>(batch.indexCount));
    }
    SDL_RenderSetClipRect(renderer_, nullptr);
}

SDL_BlendMode Renderer::blendMode(const BlendFunc& blend) const {
    if (!premultiplied_) {
        // Only standard modes are left here: a destination factor of `One` adds, a source factor
        // of `DstColor` multiplies, and everything else blends normally.
        if (blend.destination == BlendFactor::One) return SDL_BLENDMODE_ADD;
        return blend.source == BlendFactor::DstColor ? SDL_BLENDMODE_MUL : SDL_BLENDMODE_BLEND;
    }
    // The colours already contain their alpha. With `SrcAlpha` it would count twice, and a half
    // transparent 200 would add 50 instead of 100.
    const SDL_BlendFactor source =
        blend.source == BlendFactor::SrcAlpha ? SDL_BLENDFACTOR_ONE : blendFactor(blend.source);
    const SDL_BlendFactor destination = blendFactor(blend.destination);
    return SDL_ComposeCustomBlendMode(source, destination, SDL_BLENDOPERATION_ADD, source, destination,
                                      SDL_BLENDOPERATION_ADD);
}

}  // namespace engine
