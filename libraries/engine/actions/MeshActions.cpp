/*
 * Bends a window-sized mesh on the node while the action runs. Each update asks `shiftAt` of the
 * subclass for the shift of a mesh point, given as a fraction of the window's size. Waves works it
 * out from place and time, Shaky draws it at random.
 */
#include "engine/actions/MeshActions.h"

#include "engine/scene/Director.h"

#include <cmath>
#include <cstdlib>
#include <numbers>
#include <random>

namespace engine {

void MeshAction::startWithTarget(Node* target) {
    FiniteAction::startWithTarget(target);
    mesh_ = Mesh::create(columns_, rows_, Director::shared().getWinSize());
    target->setMesh(mesh_.get());
}

void MeshAction::stop() {
    if (target_ && target_->getMesh() == mesh_) target_->setMesh(nullptr);
    FiniteAction::stop();
}

void MeshAction::update(float fraction) {
    const auto [width, height] = Director::shared().getWinSize();
    mesh_->bend([=, this](Point place) { return shiftAt({place.x / width, place.y / height}, fraction); });
}

Waves* Waves::create(float duration, int columns, int rows, int waves, float amplitude) {
    return autoreleased(new Waves(duration, columns, rows, waves, amplitude));
}

Point Waves::shiftAt(Point place, float fraction) const {
    // With 2 waves, at fraction 0.25 a point at x 0.75 has 1.25 turns, so it is shifted by the
    // full amplitude.
    const float turns = static_cast<float>(waves_) * fraction + place.x;
    return {0, amplitude_ * std::sin(2 * std::numbers::pi_v<float> * turns)};
}

Shaky* Shaky::create(float duration, int columns, int rows, int range) {
    return autoreleased(new Shaky(duration, columns, rows, range));
}

Point Shaky::shiftAt(Point, float) const {
    // Static, because a new generator in each call would give all points the same shift.
    static std::minstd_rand generator;
    std::uniform_real_distribution<float> shift(-1, 1);
    const auto range = static_cast<float>(range_);
    const float x = shift(generator);
    return {x * range, shift(generator) * range};
}

}  // namespace engine
