#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"

#include <string>

struct SDL_Surface;
struct SDL_Texture;

namespace engine {

/// A picture ready to be drawn. Keeps its pixels and reaches the renderer when it is first drawn, so that
/// the game's logic, and every test of it, runs without a window.
class Texture : public Object {
public:
    /// Takes the surface over.
    static Texture* create(SDL_Surface* pixels, std::string name = {});
    ~Texture() override;

    int pixelWidth() const;
    int pixelHeight() const;
    /// In points: pixels divided by the content scale factor.
    Size getContentSize() const;
    const std::string& name() const { return name_; }
    /// For whoever must look at single pixels; null for a render target.
    SDL_Surface* pixels() const { return pixels_; }

private:
    friend class Renderer;
    Texture() = default;

    std::string name_;
    SDL_Surface* pixels_ = nullptr;
    SDL_Texture* uploaded_ = nullptr;
    unsigned rendererGeneration_ = 0;
};

}  // namespace engine
