#pragma once

#include "engine/base/Geometry.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/TextureMap.h"

#include <optional>
#include <vector>

namespace engine {

/// How a picture mixes with what lies below it.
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

/// What one frame draws, in order, as triangles. Neighbours with the same texture, blending and clip window
/// join into one batch, which is one call to the renderer.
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

    /// Starts an empty list. With a `window`, the list leaves out what lies wholly outside it, and moves texts to whole
    /// pixels, since they would blur between them.
    void clear(std::optional<Rect> window = {});
    /// Corners in the order bottom left, bottom right, top right, top left.
    void addQuad(Texture* texture, const BlendFunc& blend, const Vertex (&corners)[4]);
    /// A picture that fills `place`. `world` turns the coordinates of `place` into those of the window.
    void addQuad(Texture* texture, const BlendFunc& blend, const Rect& place, const TextureMap& map,
                 const Transform& world, Color color, std::uint8_t alpha);
    void addTriangles(Texture* texture, const BlendFunc& blend, const std::vector<Vertex>& vertices,
                      const std::vector<int>& indices);

    /// Adds everything that another list holds, bent by the mesh.
    void add(const DrawList& flat, const Mesh& mesh);

    /// Cuts what follows to `window` (window points) and to the clips around it, until the matching pop.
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
    /// The batch to append to. Its vertices are the last ones of the list.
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
