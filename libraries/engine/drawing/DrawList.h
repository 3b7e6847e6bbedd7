#pragma once

#include "engine/base/Geometry.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/TextureMap.h"

#include <optional>
#include <vector>

namespace engine {

/// What a colour is multiplied by when a picture is drawn. The picture's pixel and the pixel behind it each have such a
/// factor; the results are added.
enum class BlendFactor {
    Zero,
    One,
    SrcColor,
    OneMinusSrcColor,
    SrcAlpha,
    OneMinusSrcAlpha,
    DstAlpha,
    OneMinusDstAlpha,
    DstColor,
    OneMinusDstColor
};

struct BlendFunc {
    BlendFactor source = BlendFactor::SrcAlpha;
    BlendFactor destination = BlendFactor::OneMinusSrcAlpha;
    friend bool operator==(const BlendFunc&, const BlendFunc&) = default;
};

struct Vertex {
    Point position;  ///< window points, y upwards
    Color color;
    std::uint8_t alpha = 255;
    Point texCoord;  ///< 0..1, y downwards

    friend bool operator==(const Vertex&, const Vertex&) = default;
};

/// The triangles that one frame consists of, from back to front. Triangles that follow each other with the same
/// texture, blending and clip window form one batch. The renderer draws a batch with a single call.
class DrawList {
public:
    struct Batch {
        Ref<Texture> texture;  ///< null: plain colour
        BlendFunc blend;
        std::optional<Rect> clip;
        std::size_t firstVertex = 0;
        std::size_t vertexCount = 0;
        std::size_t firstIndex = 0;
        std::size_t indexCount = 0;

        friend bool operator==(const Batch&, const Batch&) = default;
    };

    /// Starts an empty list. With a `window`, the list leaves out everything that lies wholly outside the window. It
    /// also moves texts to whole pixels, because they look blurred between two pixels.
    void clear(std::optional<Rect> window = {});
    /// Adds a rectangular picture. Its corners are given in the sequence bottom left, bottom right, top right, top
    /// left.
    void addQuad(Texture* texture, const BlendFunc& blend, const Vertex (&corners)[4]);
    /// Adds a picture that fills `place`. `world` converts the coordinates of `place` to those of the window.
    void addQuad(Texture* texture, const BlendFunc& blend, const Rect& place, const TextureMap& map,
                 const Transform& world, Color color, std::uint8_t alpha);
    void addTriangles(Texture* texture, const BlendFunc& blend, const std::vector<Vertex>& vertices,
                      const std::vector<int>& indices);

    /// Adds everything that another list holds, bent by the mesh.
    void add(const DrawList& flat, const Mesh& mesh);

    /// Until the matching `popClip`, only the parts inside `window` are drawn. Clips that were pushed before still
    /// apply, too. `window` is in window points.
    void pushClip(const Rect& window);
    void popClip();

    const std::vector<Vertex>& vertices() const { return vertices_; }
    /// Each index counts from the first vertex of its batch.
    const std::vector<int>& indices() const { return indices_; }
    const std::vector<Batch>& batches() const { return batches_; }
    /// Whether both draw the same.
    friend bool operator==(const DrawList& a, const DrawList& b) {
        return a.batches_ == b.batches_ && a.vertices_ == b.vertices_ && a.indices_ == b.indices_;
    }

private:
    /// Returns the last batch if it has this texture and blending and the current clip, otherwise a new one.
    Batch& batchFor(Texture* texture, const BlendFunc& blend);
    void append(Texture* texture, const BlendFunc& blend, const Vertex (&corners)[4]);
    bool isHidden(const Vertex* vertices, std::size_t count) const;

    std::vector<Vertex> vertices_;
    std::vector<int> indices_;
    std::vector<Batch> batches_;
    std::vector<Rect> clips_;
    std::optional<Rect> window_;
};

}  // namespace engine
