#pragma once

#include "engine/drawing/Sprite.h"

namespace engine {

/// Makes one picture of several nodes, drawn as they are at that moment:
///
///     auto* picture = RenderTexture::create(200, 100);
///     picture->begin();
///     picture->visit(node);
///     picture->end();
///     parent->addChild(picture->getSprite());
///
/// The nodes' positions count from the picture's bottom left corner. The renderer draws the picture when it is first
/// needed. Without a renderer, the picture stays empty.
class RenderTexture : public Object {
public:
    /// Null if the width or the height is 0.
    static RenderTexture* create(int width, int height);
    bool init(int width, int height);

    /// Starts with an empty, transparent picture.
    void begin();
    void visit(Node* node, const Transform& parent = {});
    void end(ColorFilter filter = nullptr);

    Sprite* getSprite() const { return sprite_.get(); }

private:
    int width_ = 0, height_ = 0;
    DrawList content_;
    Ref<Sprite> sprite_;
};

}  // namespace engine
