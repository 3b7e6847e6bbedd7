#include "engine/drawing/ProgressTimer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {
/// Which part of an axis a bar covers: the beginning and the end of this part, as fractions of the picture.
std::pair<float, float> covered(float fullness, float midpoint, float changeRate) {
    const float length = 1 - changeRate + fullness * changeRate;
    const float start = std::clamp(midpoint - length / 2, 0.0f, 1 - length);
    return {start, start + length};
}

/// The point where a ray from `start` meets the picture's edge. `angle` is in degrees, clockwise from the top.
Point edgeAt(Point start, float angle) {
    const float radians = angle * std::numbers::pi_v<float> / 180;
    const Point direction{std::sin(radians), std::cos(radians)};
    const auto steps = [](float from, float along) {
        if (std::abs(along) < 1e-6f) return std::numeric_limits<float>::max();
        return ((along > 0 ? 1 : 0) - from) / along;
    };
    return start + direction * std::min(steps(start.x, direction.x), steps(start.y, direction.y));
}

float angleOf(Point direction) {
    const float degrees = std::atan2(direction.x, direction.y) * 180 / std::numbers::pi_v<float>;
    return degrees < 0 ? degrees + 360 : degrees;
}
}  // namespace

ProgressTimer* ProgressTimer::create(Sprite* sprite) {
    auto* timer = createObject<ProgressTimer>();
    timer->initWithSprite(sprite);
    return timer;
}

ProgressTimer* ProgressTimer::createBar(Sprite* sprite) {
    ProgressTimer* bar = create(sprite);
    bar->setType(Type::Bar);
    bar->setMidpoint({0, 0});
    bar->setBarChangeRate({1, 0});
    return bar;
}

bool ProgressTimer::initWithSprite(Sprite* sprite) {
    setAnchorPoint({0.5f, 0.5f});
    setSprite(sprite);
    return true;
}

void ProgressTimer::setSprite(Sprite* sprite) {
    sprite_ = sprite ? sprite : Sprite::create();
    setContentSize(sprite_->getContentSize());
}

void ProgressTimer::setPercentage(float percentage) {
    percentage_ = std::clamp(percentage, 0.0f, 100.0f);
}

void ProgressTimer::draw(DrawList& list, const Transform& world) {
    if (percentage_ <= 0 || !sprite_->getTexture() || getOpacity() == 0) return;
    if (type_ == Type::Bar) {
        drawBar(list, world);
    } else if (percentage_ >= 100) {
        sprite_->draw(list, world);
    } else {
        drawSweep(list, world);
    }
}

void ProgressTimer::drawBar(DrawList& list, const Transform& world) const {
    const auto [left, right] = covered(percentage_ / 100, midpoint_.x, changeRate_.x);
    const auto [bottom, top] = covered(percentage_ / 100, midpoint_.y, changeRate_.y);
    list.addQuad(sprite_->getTexture(), sprite_->getBlendFunc(),
                 {sprite_->vertexAt({left, bottom}, world), sprite_->vertexAt({right, bottom}, world),
                  sprite_->vertexAt({right, top}, world), sprite_->vertexAt({left, top}, world)});
}

void ProgressTimer::drawSweep(DrawList& list, const Transform& world) const {
    const float swept = percentage_ * 3.6f;
    std::vector<float> angles{0, swept};
    for (const Point corner : {Point{1, 1}, Point{1, 0}, Point{0, 0}, Point{0, 1}}) {
        const float angle = angleOf(corner - midpoint_);
        if (angle > 0 && angle < swept) angles.push_back(angle);
    }
    std::ranges::sort(angles);

    std::vector<Vertex> vertices{sprite_->vertexAt(midpoint_, world)};
    std::vector<int> indices;
    for (const float angle : angles) {
        vertices.push_back(sprite_->vertexAt(edgeAt(midpoint_, angle), world));
        const int last = static_cast<int>(vertices.size()) - 1;
        if (last > 1) indices.insert(indices.end(), {0, last - 1, last});
    }
    list.addTriangles(sprite_->getTexture(), sprite_->getBlendFunc(), vertices, indices);
}

}  // namespace engine
