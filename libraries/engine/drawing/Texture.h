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

/// Returns the new colour for a pixel of this colour. The pixel's opacity stays the same.
using ColorFilter = Color (*)(Color);

/// A picture that can be drawn. Its size is known at once. Its pixels are read and sent to the renderer later, and
/// until then a window shows nothing in its place. Without a window, the game's logic and its tests can still use
/// textures.
class Texture : public Object {
public:
    /// How large the texture's pixels are on the screen. `Art`: as the content scale factor says, for picture files.
    /// `Window`: as large as the window's pixels, for pictures that are made at run time, such as texts.
    enum class Pixels { Art, Window };

    /// The picture of a file. With a window, it is read in the background at once, otherwise when a renderer needs it.
    /// If another renderer needs it later, it is read again. Null, with a log line, when there is no readable picture.
    static Texture* createFromFile(const std::string& file, std::string name);
    /// Makes a texture from a surface, and takes over the surface. Null if `pixels` is null.
    static Texture* create(SDL_Surface* pixels, std::string name = {}, Pixels kind = Pixels::Art);
    /// A picture in the window's resolution. `paint` is called when the picture is first needed. Null if the width or
    /// height is 0.
    static Texture* create(int width, int height, std::function<SurfacePointer()> paint, std::string name);
    /// A picture in the window's resolution that the renderer draws from `content`, such as several nodes together.
    /// Positions count from the picture's bottom left corner. Null if the width or height is 0.
    static Texture* create(int width, int height, DrawList content, ColorFilter filter = nullptr);
    ~Texture() override;

    int pixelWidth() const { return width_; }
    int pixelHeight() const { return height_; }
    /// In points: pixels divided by the content scale factor.
    Size getContentSize() const;
    Pixels kind() const { return kind_; }
    const std::string& name() const { return name_; }
    /// False while the file's picture is being read.
    bool isRead() const;
    /// The pixels as RGBA bytes, for code that looks at single ones. Only for a texture that was made from a surface or
    /// has a `paint` function.
    SDL_Surface* pixels();

private:
    friend class Renderer;
    Texture() = default;

    std::string name_;
    int width_ = 0, height_ = 0;
    Pixels kind_ = Pixels::Art;
    // What the texture is made of: a file, a surface, a function that paints one, or a draw list. The pixels of a file
    // are kept only until the renderer has them.
    std::string file_;
    std::shared_ptr<PictureReading> reading_;
    std::function<SurfacePointer()> paint_;  ///< empty once it was called
    SurfacePointer pixels_;
    std::unique_ptr<const DrawList> content_;
    ColorFilter filter_ = nullptr;
    // The renderer's copy of this texture: the number of that renderer, the copy itself, and how many of its rows have
    // been sent. `uploaded_` is null if the renderer couldn't create the copy.
    unsigned rendererGeneration_ = 0;
    SDL_Texture* uploaded_ = nullptr;
    int uploadedRows_ = 0;
};

}  // namespace engine
