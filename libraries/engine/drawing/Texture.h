#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"

#include <memory>
#include <string>

struct SDL_Surface;
struct SDL_Texture;

namespace engine {

class DrawList;

/// Gives every pixel another colour; its opacity stays.
using ColorFilter = Color (*)(Color);

/// A picture ready to be drawn. Keeps what it is made of and reaches the renderer when it is first drawn, so
/// that the game's logic, and every test of it, runs without a window.
class Texture : public Object {
public:
    /// What a pixel measures: art follows the content scale factor, what is drawn at run time fits the window.
    enum class Pixels { Art, Window };

    /// Takes the surface over; null when there is none.
    static Texture* create(SDL_Surface* pixels, std::string name = {}, Pixels kind = Pixels::Art);
    /// A picture of the window's resolution that the renderer draws by itself from `content`.
    static Texture* create(int width, int height, DrawList content, ColorFilter filter = nullptr);
    ~Texture() override;

    int pixelWidth() const { return width_; }
    int pixelHeight() const { return height_; }
    /// In points: pixels divided by the content scale factor.
    Size getContentSize() const;
    Pixels kind() const { return kind_; }
    const std::string& name() const { return name_; }
    /// For whoever must look at single pixels, as RGBA bytes; null for a picture that the renderer draws.
    SDL_Surface* pixels() const { return pixels_; }
    /// Whether a stretched picture is smoothed; it is unless told otherwise before it is first drawn.
    void setSmooth(bool smooth) { smooth_ = smooth; }

private:
    friend class Renderer;
    Texture() = default;

    std::string name_;
    int width_ = 0, height_ = 0;
    Pixels kind_ = Pixels::Art;
    bool smooth_ = true;
    SDL_Surface* pixels_ = nullptr;
    std::unique_ptr<const DrawList> content_;
    ColorFilter filter_ = nullptr;
    SDL_Texture* uploaded_ = nullptr;
    unsigned rendererGeneration_ = 0;
};

}  // namespace engine
