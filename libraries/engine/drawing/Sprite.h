#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/drawing/SpriteFrame.h"
#include "engine/scene/Node.h"

#include <string>

namespace engine {

/// A node that shows a picture, anchored at its centre. If the file or frame is missing, the sprite is invisible but
/// still has a size, and a line is logged.
class Sprite : public Node, public Tintable {
public:
    static Sprite* create();
    static Sprite* create(const std::string& file);
    /// Shows a part of the picture. `rect` is in points, y downwards. If it is larger than the picture, the picture is
    /// stretched to the size of `rect`.
    static Sprite* create(const std::string& file, Rect rect);
    static Sprite* createWithTexture(Texture* texture);
    static Sprite* createWithTexture(Texture* texture, Rect rect);
    static Sprite* createWithSpriteFrame(SpriteFrame* frame);
    static Sprite* createWithSpriteFrameName(const std::string& name);

    bool init() override;
    bool initWithFile(const std::string& file);
    bool initWithSpriteFrame(SpriteFrame* frame);
    bool initWithSpriteFrameName(const std::string& name);

    Texture* getTexture() const { return frame_ ? frame_->getTexture() : nullptr; }
    /// Sets which part of the texture the sprite shows. The sprite's size becomes that of the part.
    void setTextureRect(Rect rect);
    void setSpriteFrame(SpriteFrame* frame);
    void setSpriteFrame(const std::string& name);
    /// What the sprite shows now. Null if it has no picture yet.
    SpriteFrame* getSpriteFrame() const { return frame_.get(); }

    void setFlipX(bool flip) { flipX_ = flip; }
    void setFlipY(bool flip) { flipY_ = flip; }
    void setBlendFunc(BlendFunc blend) { blend_ = blend; }
    BlendFunc getBlendFunc() const { return blend_; }

    void draw(DrawList& list, const Transform& world) override;

    /// A point of the drawn picture, given as a fraction of its size. For nodes that draw only a part of a sprite.
    Vertex vertexAt(Point fraction, const Transform& world) const;

private:
    /// The picture's place in the sprite's own space.
    Rect pictureArea() const;
    TextureMap textureMap() const;

    Ref<SpriteFrame> frame_;
    bool flipX_ = false, flipY_ = false;
    BlendFunc blend_;
};

}  // namespace engine
