/*
 * Puts a window-sized mesh on the node at the start, bends it through `shift_` on each update and
 * removes it on stop.
 */
#include "engine/actions/MeshAction.h"

#include "engine/scene/Director.h"

namespace engine {

void MeshAction::startWithTarget(Node* target) {
    FiniteAction::startWithTarget(target);
    mesh_ = Mesh::create(15, 10, Director::shared().getWinSize());
    target->setMesh(mesh_.get());
}

void MeshAction::stop() {
    // A later action may have replaced the mesh, and that one must stay.
    if (target_ && target_->getMesh() == mesh_) target_->setMesh(nullptr);
    FiniteAction::stop();
}

void MeshAction::update(float fraction) {
    const auto [width, height] = Director::shared().getWinSize();
    mesh_->bend([=, this](Point place) { return shift_({place.x / width, place.y / height}, fraction); });
}

}  // namespace engine
