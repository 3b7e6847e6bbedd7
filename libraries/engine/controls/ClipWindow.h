#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Shows only the part of its children that lies on its own rectangle.
class ClipWindow : public Node {
public:
    static ClipWindow* create(Size size = {});

    void visit(DrawList& list, const Transform& parent) override;
    bool showsChildrenAt(Point world) const override;
};

}  // namespace engine
