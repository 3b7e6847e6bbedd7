/*
 * Draws a part of a sprite's picture in proportion to a percentage, as a bar or as a sector. The
 * sprite isn't added as a child: it supplies the texture, the tint and the corners, and is placed
 * with this node's own transform. `draw` picks the shape, and both shapes are built from points
 * between 0 and 1 that the sprite turns into vertices.
 */
#include "engine/drawing/ProgressTimer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {
constexpr Point kCentre{0.5f, 0.5f};

/// The point where a ray from the picture's centre meets its edge. `angle` is in degrees, clockwise from the top.
Point edgeAt(float angle) {
    const float radians = angle * std::numbers::pi_v<float> / 180;
    const Point direction{std::sin(radians), std::cos(radians)};
    // Stretches the longer component to 0.5, which is the distance from the centre to a side. For
    // 45 degrees both are about 0.707, so the factor is 0.707 and the result is the corner (1, 1).
    return kCentre + direction * (0.5f / std::max(std::abs(direction.x), std::abs(direction.y)));
}
}  // namespace

ProgressTimer* ProgressTimer::create(Sprite* sprite) {
    return createObject<ProgressTimer>(sprite, false);
}

ProgressTimer* ProgressTimer::createBar(Sprite* sprite) {
    return createObject<ProgressTimer>(sprite, true);
}

bool ProgressTimer::init(Sprite* sprite, bool isBar) {
    setAnchorPoint({0.5f, 0.5f});
    sprite_ = sprite;
    isBar_ = isBar;
    // The sprite is used at once, so it must not be null.
    setContentSize(sprite->getContentSize());
    return true;
}

void ProgressTimer::setPercentage(float percentage) {
    percentage_ = std::clamp(percentage, 0.0f, 100.0f);
}

void ProgressTimer::draw(DrawList& list, const Transform& world) {
    if (percentage_ <= 0 || !sprite_->getTexture() || getOpacity() == 0) return;
    if (isBar_) {
        drawBar(list, world);
    } else if (percentage_ >= 100) {
        sprite_->draw(list, world);
    } else {
        drawSweep(list, world);
    }
}

void ProgressTimer::drawBar(DrawList& list, const Transform& world) const {
    const float filled = percentage_ / 100;
    list.addQuad(sprite_->getTexture(), sprite_->getBlendFunc(),
                 {sprite_->vertexAt({0, 0}, world), sprite_->vertexAt({filled, 0}, world),
                  sprite_->vertexAt({filled, 1}, world), sprite_->vertexAt({0, 1}, world)});
}

void ProgressTimer::drawSweep(DrawList& list, const Transform& world) const {
    const float swept = percentage_ * 3.6f;
    std::vector<Vertex> vertices{sprite_->vertexAt(kCentre, world), sprite_->vertexAt(edgeAt(0), world)};
    // Corners the sector has passed need their own vertices, or its outline would cut them off. At
    // 50 percent it sweeps 180 degrees and takes in the corners at 45 and 135.
    for (float corner = 45; corner < swept; corner += 90) vertices.push_back(sprite_->vertexAt(edgeAt(corner), world));
    vertices.push_back(sprite_->vertexAt(edgeAt(swept), world));

    std::vector<int> indices;
    // A fan around vertex 0, the centre. The five vertices of the 50 percent case give three
    // triangles.
    for (int i = 2; i < static_cast<int>(vertices.size()); ++i) indices.insert(indices.end(), {0, i - 1, i});
    list.addTriangles(sprite_->getTexture(), sprite_->getBlendFunc(), vertices, indices);
}

}  // namespace engine
