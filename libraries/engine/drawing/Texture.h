#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/drawing/Surface.h"

#include <functional>
#include <memory>
#include <string>

struct SDL_Texture;

namespace engine {

class DrawList;
class PictureReading;

/// Gives every pixel another colour; its opacity stays.
using ColorFilter = Color (*)(Color);

/// A picture to be drawn, whose size is known at once. Its pixels reach the renderer by and by, and until then a window
/// shows nothing in its place. The game's logic, and every test of it, runs without a window.
class Texture : public Object {
public:
    /// What a pixel measures: art follows the content scale factor, what is drawn at run time fits the window.
    enum class Pixels { Art, Window };

    /// A file's picture, which is read aside when a renderer wants it, and anew for each. Null, with a log line, when
    /// there is no readable one.
    static Texture* createFromFile(const std::string& file, std::string name);
    /// Takes the surface over; null when there is none.
    static Texture* create(SDL_Surface* pixels, std::string name = {}, Pixels kind = Pixels::Art);
    /// A picture of the window's resolution that is painted when it is first looked at. Null for one without a pixel.
    static Texture* create(int width, int height, std::function<SurfacePointer()> paint, std::string name);
    /// A picture of the window's resolution that the renderer draws by itself from `content`.
    static Texture* create(int width, int height, DrawList content, ColorFilter filter = nullptr);
    ~Texture() override;

    int pixelWidth() const { return width_; }
    int pixelHeight() const { return height_; }
    /// In points: pixels divided by the content scale factor.
    Size getContentSize() const;
    Pixels kind() const { return kind_; }
    const std::string& name() const { return name_; }
    /// Whether the file's picture isn't being read any more.
    bool isRead() const;
    /// For whoever must look at single pixels, as RGBA bytes. Only of a surface that was taken over or painted.
    SDL_Surface* pixels();

private:
    friend class Renderer;
    Texture() = default;

    std::string name_;
    int width_ = 0, height_ = 0;
    Pixels kind_ = Pixels::Art;
    // What it is made of: a file, a surface, what paints one, or what the renderer draws. A file's pixels are here only
    // on their way.
    std::string file_;
    std::shared_ptr<PictureReading> reading_;
    std::function<SurfacePointer()> paint_;  ///< until it has
    SurfacePointer pixels_;
    std::unique_ptr<const DrawList> content_;
    ColorFilter filter_ = nullptr;
    // What the renderer of this generation has of it; null when that failed.
    unsigned rendererGeneration_ = 0;
    SDL_Texture* uploaded_ = nullptr;
    int uploadedRows_ = 0;
};

}  // namespace engine
