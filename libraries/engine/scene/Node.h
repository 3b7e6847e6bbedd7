#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/drawing/Mesh.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Action;
class DrawList;
class TouchDelegate;

/// One element of the scene graph. A parent keeps its children alive and passes them its transform and its visibility.
/// It doesn't pass on its colour or opacity, because some visible lists stand on a transparent node. Actions and timers
/// of a node run only while it is part of the running scene.
class Node : public Object {
public:
    static constexpr int kNoTag = -1;

    Node() = default;
    ~Node() override;

    static Node* create();
    virtual bool init();

    // --- Place. Origin bottom left, angles in degrees clockwise.
    virtual void setPosition(Point position);
    void setPosition(float x, float y) { setPosition({x, y}); }
    Point getPosition() const { return position_; }
    float getPositionX() const { return position_.x; }
    float getPositionY() const { return position_.y; }
    void setPositionX(float x) { setPosition({x, position_.y}); }
    void setPositionY(float y) { setPosition({position_.x, y}); }
    /// A point of the node, as a fraction of its size. This point stands at the node's position, and the node rotates
    /// around it.
    virtual void setAnchorPoint(Point anchor);
    void setAnchorPoint(float x, float y) { setAnchorPoint({x, y}); }
    Point getAnchorPoint() const { return anchor_; }
    /// If set, the bottom left corner stands at the position. The node still turns around its anchor.
    void setIgnoresAnchorForPosition(bool ignores);
    virtual void setScale(float scale);
    void setScale(float x, float y) {
        setScaleX(x);
        setScaleY(y);
    }
    virtual void setScaleX(float scale);
    virtual void setScaleY(float scale);
    float getScale() const { return scaleX_; }
    float getScaleX() const { return scaleX_; }
    float getScaleY() const { return scaleY_; }
    virtual void setRotation(float degrees);
    float getRotation() const { return rotation_; }
    void setSkewX(float degrees);
    void setSkewY(float degrees);
    float getSkewX() const { return skewX_; }
    float getSkewY() const { return skewY_; }
    /// The node's size before scaling.
    virtual void setContentSize(Size size);
    virtual Size getContentSize() const { return size_; }
    /// The upright rectangle around the node, in the parent's space.
    Rect getBoundingBox() const;

    virtual void setVisible(bool visible);
    bool isVisible() const { return visible_; }
    /// Whether the node lets its children show at this point. A scrolled list returns false outside its window.
    virtual bool showsChildrenAt(Point /*world*/) const { return true; }
    /// Whether the node shows at this point of the screen: neither the node nor an ancestor is hidden, and no ancestor,
    /// such as a list, cuts it off there.
    bool isShownAt(Point world) const {
        if (!visible_) return false;
        for (const Node* node = parent_; node; node = node->parent_) {
            if (!node->visible_ || !node->showsChildrenAt(world)) return false;
        }
        return true;
    }

    // --- Conversions between this node's space and the screen's.
    const Transform& toParent() const;
    Transform toWorld() const;
    Point convertToNodeSpace(Point world) const { return toWorld().inverse().apply(world); }
    Point convertToWorldSpace(Point local) const { return toWorld().apply(local); }
    /// Whether the point of the screen lies on the node's own rectangle.
    bool containsPoint(Point world) const { return Rect({}, getContentSize()).contains(convertToNodeSpace(world)); }

    // --- Parent and children. Children are drawn in the order of their z, and with the same z in the order in which
    // they were added or got this z. Those with a z below 0 are drawn behind the node's own picture. A child that
    // already has a parent moves to the new one.
    void addChild(Node* child);
    void addChild(Node* child, int z);
    virtual void addChild(Node* child, int z, int tag);
    /// `cleanup` also stops the actions and timers of the child and of all nodes below it in the tree.
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeChildByTag(int tag, bool cleanup = true);
    virtual void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);
    /// The first direct child with the tag, or null.
    Node* getChildByTag(int tag) const;
    /// The children in drawing order.
    const std::vector<Ref<Node>>& getChildren() const;
    int getChildrenCount() const { return static_cast<int>(children_.size()); }
    Node* getParent() const { return parent_; }
    /// Whether this node is drawn in front of the other one. Always false for nodes of different trees, and for an
    /// ancestor and its descendant.
    bool isDrawnAbove(const Node& other) const;
    bool isDescendantOf(const Node& ancestor) const;
    int getZOrder() const { return z_; }
    void setZOrder(int z);
    int getTag() const { return tag_; }
    virtual void setTag(int tag) { tag_ = tag; }

    /// What gets the touches on this node, or null while the node takes none; see TouchDispatcher.
    virtual TouchDelegate* touchDelegate() { return nullptr; }

    // --- Data that the game attaches to a node. The node keeps the user object alive, but doesn't own the user data.
    virtual void setUserData(void* data) { userData_ = data; }
    void* getUserData() const { return userData_; }
    void setUserObject(Object* object) { userObject_ = object; }
    Object* getUserObject() const { return userObject_.get(); }

    // --- Called when the node enters or leaves the running scene; `cleanup` when it is removed for good. Each call is
    // passed on to the children. An override must call the base class.
    virtual void onEnter();
    virtual void onExit();
    virtual void cleanup();
    bool isRunning() const { return running_; }

    // --- Actions.
    Action* runAction(Action* action);
    void stopAllActions();
    void stopActionByTag(int tag);
    Action* getActionByTag(int tag) const;

    // --- Timers, each with a name. A new timer replaces the one with the same name.
    using Timer = std::function<void(float elapsed)>;
    static constexpr int kForever = -1;
    /// The timer runs first after `interval` seconds, or after `delay` if one is given, and then `repeat` more times.
    /// With an interval of 0, it runs in every frame.
    void schedule(std::string name, Timer timer, float interval = 0, int repeat = kForever, float delay = 0);
    void scheduleOnce(std::string name, Timer timer, float delay);
    /// Remembers for this many seconds that something has happened: until then, `isScheduled` returns true for the
    /// name.
    void markFor(std::string name, float seconds);
    void unschedule(std::string_view name);
    bool isScheduled(std::string_view name) const;
    /// Calls `update` in every frame, before all timers.
    void scheduleUpdate();
    void unscheduleAll();
    virtual void update(float elapsed);

    /// While a mesh is set, the node and all its children bend along with it.
    void setMesh(Mesh* mesh) { mesh_ = mesh; }
    Mesh* getMesh() const { return mesh_.get(); }

    // --- Drawing. `visit` draws the subtree, `draw` only the node's own picture, in the node's space.
    virtual void visit(DrawList& list, const Transform& parent);
    virtual void draw(DrawList& list, const Transform& world);

private:
    void sortChildren() const;
    void visitFamily(DrawList& list, const Transform& world);
    void exitChild(Node& child, bool cleanup);

    Point position_;
    Point anchor_;
    Size size_;
    float scaleX_ = 1, scaleY_ = 1;
    float rotation_ = 0;
    float skewX_ = 0, skewY_ = 0;
    bool visible_ = true;
    bool ignoresAnchor_ = false;
    bool running_ = false;
    mutable bool childrenUnsorted_ = false;
    mutable bool transformStale_ = true;
    mutable Transform toParent_;
    int z_ = 0;
    int tag_ = kNoTag;
    unsigned arrival_ = 0;
    Node* parent_ = nullptr;
    mutable std::vector<Ref<Node>> children_;
    void* userData_ = nullptr;
    Ref<Object> userObject_;
    Ref<Mesh> mesh_;
};

/// Base class for visible nodes with a colour and an opacity, such as sprites.
class Tintable {
public:
    virtual ~Tintable() = default;
    virtual void setColor(Color color) { color_ = color; }
    virtual Color getColor() const { return color_; }
    virtual void setOpacity(std::uint8_t opacity) { opacity_ = opacity; }
    virtual std::uint8_t getOpacity() const { return opacity_; }

protected:
    Color color_ = kWhite;
    std::uint8_t opacity_ = 255;
};

}  // namespace engine
