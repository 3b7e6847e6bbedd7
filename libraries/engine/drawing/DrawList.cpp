/*
 * Gathers the triangles of a frame in shared arrays and groups neighbours that can be drawn
 * together. What is added is first tested against the window and the current clip, then goes to
 * the batch that `batchFor` picks. Each batch owns one unbroken range of vertices and indices at
 * the end of the arrays, so its data must be appended and its counts raised before another batch
 * is begun. Lists that a mesh bends are cut into small triangles first and then take the same
 * path.
 */
#include "engine/drawing/DrawList.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
// Rectangles that don't meet give a width or height of 0, not a negative one. For the x ranges
// 0..10 and 20..30, the left edge is 20 and the width max(0, 10 - 20) = 0.
Rect intersection(const Rect& a, const Rect& b) {
    const float left = std::max(a.minX(), b.minX());
    const float bottom = std::max(a.minY(), b.minY());
    return {left, bottom, std::max(0.0f, std::min(a.maxX(), b.maxX()) - left),
            std::max(0.0f, std::min(a.maxY(), b.maxY()) - bottom)};
}

/// Whether the quad shows a picture in the window's resolution, neither scaled nor rotated.
bool fitsWindowPixels(const Texture& texture, const Vertex (&corners)[4]) {
    if (texture.kind() != Texture::Pixels::Window) return false;
    const Point across = corners[1].position - corners[0].position;
    const Point up = corners[3].position - corners[0].position;
    const auto isNear = [](float a, float b) { return std::abs(a - b) < 0.01f; };
    // The signs count, too: a mirrored picture has a negative `across.x` or `up.y` and so doesn't
    // fit.
    return isNear(across.x, static_cast<float>(texture.pixelWidth())) && isNear(across.y, 0) && isNear(up.x, 0) &&
           isNear(up.y, static_cast<float>(texture.pixelHeight()));
}

/// Cuts triangles into pieces that are small enough to follow the bends of a mesh.
class Cutter {
public:
    explicit Cutter(const Mesh& mesh)
        : mesh_(mesh), longest_(std::min(mesh.tileSize().width, mesh.tileSize().height)) {}

    void cut(const Vertex& a, const Vertex& b, const Vertex& c, int cutsLeft = kMostCuts) {
        const float ab = distance(a, b), bc = distance(b, c), ca = distance(c, a);
        const float side = std::max({ab, bc, ca});
        // Turns the corners round until the longest side comes first, which uses up no cut. With
        // sides 3, 4 and 5, the call that follows has the 5 as `ab`. If `ab` ties for the longest,
        // it stays, otherwise equal sides would be turned round endlessly. The corners keep their
        // cyclic order, so the triangle doesn't flip.
        if (side == bc && side != ab) return cut(b, c, a, cutsLeft);
        if (side == ca && side != ab) return cut(c, a, b, cutsLeft);
        if (side <= longest_ || cutsLeft == 0) return add(a, b, c);
        // Triangles with a common side cut it at the same point, so that no gap opens between them.
        const Vertex middle = between(a, b);
        // Each level doubles the pieces at most, so 12 levels limit one triangle to 4096 pieces.
        cut(a, middle, c, cutsLeft - 1);
        cut(middle, b, c, cutsLeft - 1);
    }

    std::vector<Vertex> vertices;
    std::vector<int> indices;

private:
    /// How often a triangle may be halved. A picture of the window's size never reaches this limit.
    static constexpr int kMostCuts = 12;

    static float distance(const Vertex& a, const Vertex& b) {
        return std::hypot(a.position.x - b.position.x, a.position.y - b.position.y);
    }
    static Vertex between(const Vertex& a, const Vertex& b) {
        // The sum is an int, so 255 + 255 doesn't overflow. The result is the same with the
        // arguments swapped, which neighbouring triangles need, as they may pass their common side
        // in opposite directions.
        const auto mean = [](std::uint8_t x, std::uint8_t y) { return static_cast<std::uint8_t>((x + y) / 2); };
        return {(a.position + b.position) * 0.5f,
                {mean(a.color.r, b.color.r), mean(a.color.g, b.color.g), mean(a.color.b, b.color.b)},
                mean(a.alpha, b.alpha),
                (a.texCoord + b.texCoord) * 0.5f};
    }
    void add(const Vertex& a, const Vertex& b, const Vertex& c) {
        // Bending waits until the cutting is done, so that side lengths are measured in the flat
        // picture. `corner` is a copy; the caller's vertex stays flat for the other pieces that
        // use it.
        for (Vertex corner : {a, b, c}) {
            corner.position = mesh_.bent(corner.position);
            indices.push_back(static_cast<int>(vertices.size()));
            vertices.push_back(corner);
        }
    }

    const Mesh& mesh_;
    float longest_;
};
}  // namespace

// The clips go as well, so a `pushClip` without its `popClip` can't affect the next frame.
void DrawList::clear(std::optional<Rect> window) {
    vertices_.clear();
    indices_.clear();
    batches_.clear();
    clips_.clear();
    window_ = window;
}

void DrawList::addQuad(Texture* texture, const BlendFunc& blend, const Vertex (&corners)[4]) {
    if (isHidden(corners, 4)) return;
    if (!window_ || !texture || !fitsWindowPixels(*texture, corners)) return append(texture, blend, corners);
    const Point start = corners[0].position;
    // All four corners move by the same shift, which keeps the picture's size. A start at (10.4,
    // 5.7) gives a shift of about (-0.4, 0.3).
    const Point shift{std::round(start.x) - start.x, std::round(start.y) - start.y};
    Vertex aligned[4];
    for (int i = 0; i < 4; ++i) {
        aligned[i] = corners[i];
        aligned[i].position = corners[i].position + shift;
    }
    append(texture, blend, aligned);
}

void DrawList::addQuad(Texture* texture, const BlendFunc& blend, const Rect& place, const TextureMap& map,
                       const Transform& world, Color color, std::uint8_t alpha) {
    addQuad(texture, blend,
            {{world.apply({place.minX(), place.minY()}), color, alpha, map.at({0, 0})},
             {world.apply({place.maxX(), place.minY()}), color, alpha, map.at({1, 0})},
             {world.apply({place.maxX(), place.maxY()}), color, alpha, map.at({1, 1})},
             {world.apply({place.minX(), place.maxY()}), color, alpha, map.at({0, 1})}});
}

void DrawList::append(Texture* texture, const BlendFunc& blend, const Vertex (&corners)[4]) {
    Batch& batch = batchFor(texture, blend);
    const int first = static_cast<int>(batch.vertexCount);
    vertices_.insert(vertices_.end(), corners, corners + 4);
    // Both triangles share the diagonal from bottom left to top right. In a batch that already has
    // 4 vertices, the indices are 4, 5, 6 and 4, 6, 7.
    const int order[] = {first, first + 1, first + 2, first, first + 2, first + 3};
    indices_.insert(indices_.end(), order, order + 6);
    batch.vertexCount += 4;
    batch.indexCount += 6;
}

void DrawList::addTriangles(Texture* texture, const BlendFunc& blend, const std::vector<Vertex>& vertices,
                            const std::vector<int>& indices) {
    if (indices.empty() || isHidden(vertices.data(), vertices.size())) return;
    Batch& batch = batchFor(texture, blend);
    // The caller's indices count from 0 in `vertices`. They are moved on by what the batch already
    // holds: after 8 vertices, index 2 becomes 10.
    const int first = static_cast<int>(batch.vertexCount);
    vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
    for (const int index : indices) indices_.push_back(first + index);
    batch.vertexCount += vertices.size();
    batch.indexCount += indices.size();
}

// `flat` must not be this list itself, because batches are appended here while those of `flat` are
// being read.
void DrawList::add(const DrawList& flat, const Mesh& mesh) {
    for (const Batch& batch : flat.batches_) {
        Cutter cutter(mesh);
        const Vertex* corners = &flat.vertices_[batch.firstVertex];
        const int* index = &flat.indices_[batch.firstIndex];
        for (const int* end = index + batch.indexCount; index != end; index += 3) {
            cutter.cut(corners[index[0]], corners[index[1]], corners[index[2]]);
        }
        // The batch's clip is combined with the clips of this list, but it remains an upright
        // rectangle: the mesh doesn't bend it.
        if (batch.clip) pushClip(*batch.clip);
        addTriangles(batch.texture.get(), batch.blend, cutter.vertices, cutter.indices);
        if (batch.clip) popClip();
    }
}

void DrawList::pushClip(const Rect& window) {
    // Each entry already contains the effect of all those below it. That's why the other methods
    // only look at the last one.
    clips_.push_back(clips_.empty() ? window : intersection(window, clips_.back()));
}

void DrawList::popClip() {
    if (!clips_.empty()) clips_.pop_back();
}

DrawList::Batch& DrawList::batchFor(Texture* texture, const BlendFunc& blend) {
    const auto clip = clips_.empty() ? std::nullopt : std::optional(clips_.back());
    if (!batches_.empty()) {
        Batch& last = batches_.back();
        // Only the last batch may be continued. Adding to an earlier one with the same texture
        // would draw the new triangles behind those that came in between.
        if (last.texture == texture && last.blend == blend && last.clip == clip) return last;
    }
    // The reference is valid only until the next batch is added, since the vector may then move
    // its elements.
    return batches_.emplace_back(Batch{texture, blend, clip, vertices_.size(), 0, indices_.size(), 0});
}

// Finds only what lies wholly beyond one and the same edge. A slanted picture that passes a corner
// of the area may be outside and still be kept, which costs time but loses nothing visible.
// Touching the edge counts as outside.
bool DrawList::isHidden(const Vertex* vertices, std::size_t count) const {
    const auto isOutside = [=](const Rect& area) {
        const auto all = [=](auto test) { return std::all_of(vertices, vertices + count, test); };
        return all([&](const Vertex& v) { return v.position.x <= area.minX(); }) ||
               all([&](const Vertex& v) { return v.position.x >= area.maxX(); }) ||
               all([&](const Vertex& v) { return v.position.y <= area.minY(); }) ||
               all([&](const Vertex& v) { return v.position.y >= area.maxY(); });
    };
    return (window_ && isOutside(*window_)) || (!clips_.empty() && isOutside(clips_.back()));
}

}  // namespace engine
