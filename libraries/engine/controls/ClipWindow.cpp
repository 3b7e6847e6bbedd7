/*
 * Limits drawing, and the places where its children show, to the node's own rectangle.
 */
#include "engine/controls/ClipWindow.h"

#include "engine/drawing/DrawList.h"

namespace engine {

ClipWindow* ClipWindow::create(Size size) {
    ClipWindow* window = createObject<ClipWindow>();
    if (window) window->setContentSize(size);
    return window;
}

void ClipWindow::visit(DrawList& list, const Transform& parent) {
    // The clip is an upright rectangle, so a rotated window clips to the bounds around it.
    list.pushClip(boundsOf({{}, getContentSize()}, toParent().then(parent)));
    Node::visit(list, parent);
    list.popClip();
}

bool ClipWindow::showsChildrenAt(Point world) const {
    return containsPoint(world);
}

}  // namespace engine
