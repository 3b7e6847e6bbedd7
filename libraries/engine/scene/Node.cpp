/*
 * Holds the tree of nodes, places each node relative to its parent, and draws the tree from back
 * to front. Setters only mark the transform or the child order as stale, and both are worked out
 * again when next read. Parents own their children through `Ref`, while a child points back with a
 * raw pointer that is cleared on removal or when the parent dies. Entering and leaving the running
 * scene passes down the tree and resumes or pauses the actions and timers, which the director's
 * action manager and scheduler keep.
 */
#include "engine/scene/Node.h"

#include "engine/base/Log.h"
#include "engine/drawing/DrawList.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float radians(float degrees) {
    return degrees * std::numbers::pi_v<float> / 180;
}

/// Returns a higher number with each call. Each child gets one when it is added, and when its z changes. Among children
/// with the same z, the child with the higher number is drawn in front.
unsigned nextArrival() {
    static unsigned arrivals = 0;
    return ++arrivals;
}

int depthOf(const Node* node) {
    int depth = 0;
    while ((node = node->getParent())) ++depth;
    return depth;
}

}  // namespace

Node::~Node() {
    // A child may outlive this node if someone else holds a reference to it, so its raw parent
    // pointer must not stay behind.
    for (const Ref<Node>& child : children_) child->parent_ = nullptr;
    // The scheduler holds its targets as raw pointers, so a dying node has to take its entries
    // out.
    stopAllActions();
    unscheduleAll();
}

Node* Node::create() {
    return createObject<Node>();
}

bool Node::init() {
    return true;
}

void Node::setPosition(Point position) {
    position_ = position;
    transformStale_ = true;
}

void Node::setAnchorPoint(Point anchor) {
    anchor_ = anchor;
    transformStale_ = true;
}

void Node::setIgnoresAnchorForPosition(bool ignores) {
    ignoresAnchor_ = ignores;
    transformStale_ = true;
}

void Node::setScale(float scale) {
    setScale(scale, scale);
}

void Node::setScaleX(float scale) {
    scaleX_ = scale;
    transformStale_ = true;
}

void Node::setScaleY(float scale) {
    scaleY_ = scale;
    transformStale_ = true;
}

void Node::setRotation(float degrees) {
    rotation_ = degrees;
    transformStale_ = true;
}

void Node::setSkewX(float degrees) {
    skewX_ = degrees;
    transformStale_ = true;
}

void Node::setSkewY(float degrees) {
    skewY_ = degrees;
    transformStale_ = true;
}

void Node::setContentSize(Size size) {
    size_ = size;
    transformStale_ = true;
}

Rect Node::getBoundingBox() const {
    return boundsOf({{}, getContentSize()}, toParent());
}

void Node::setVisible(bool visible) {
    visible_ = visible;
}

const Transform& Node::toParent() const {
    if (!transformStale_) return toParent_;
    transformStale_ = false;

    // The order is scale, skew, rotation, and last the translation. Changing it would change the
    // shape: scaling unevenly after a rotation, for example, would shear the node.
    Transform shape{scaleX_, 0, 0, scaleY_, 0, 0};
    if (skewX_ != 0 || skewY_ != 0) {
        shape = shape.then({1, std::tan(radians(skewY_)), std::tan(radians(skewX_)), 1, 0, 0});
    }
    if (rotation_ != 0) {
        const float cosine = std::cos(radians(rotation_)), sine = std::sin(radians(rotation_));
        // Clockwise with y pointing up: at 90 degrees the sine is 1, and the x axis (1, 0) turns
        // to (0, -1).
        shape = shape.then({cosine, -sine, sine, cosine, 0, 0});
    }
    // The shape has no translation yet, so applying it to the pivot gives the pivot's offset from
    // the corner. Take size 100 x 50, anchor (0.5, 0.5) and position (200, 100): the pivot is (50,
    // 25), and at scale 1 the corner lands on (150, 75). If the anchor is ignored, the pivot
    // stands at (250, 125) and the corner at (200, 100). At scale 2 the offset is (100, 50), so
    // that corner moves to (150, 75) while the pivot stays.
    const Point pivot{anchor_.x * size_.width, anchor_.y * size_.height};
    const Point pivotInParent = ignoresAnchor_ ? position_ + pivot : position_;
    const Point corner = pivotInParent - shape.apply(pivot);
    shape.tx = corner.x;
    shape.ty = corner.y;
    return toParent_ = shape;
}

Transform Node::toWorld() const {
    Transform world = toParent();
    for (const Node* node = parent_; node; node = node->parent_) world = world.then(node->toParent());
    return world;
}

void Node::addChild(Node* child) {
    if (child) addChild(child, child->z_, child->tag_);
}

void Node::addChild(Node* child, int z) {
    if (child) addChild(child, z, child->tag_);
}

void Node::addChild(Node* child, int z, int tag) {
    // Adding a node to itself or to one of its descendants would close a loop in the tree, and
    // every walk along `parent_` would then run forever.
    if (!child || child == this || isDescendantOf(*child)) {
        assertFailed("a child is a node, and neither its own parent nor an ancestor of it");
        return;
    }
    // Keeps the child alive when the old parent held the last reference to it.
    const Ref<Node> keeper(child);
    // Without cleanup, so that the actions and timers survive the move. They are paused while the
    // child is out of a running scene and resume in `onEnter`.
    child->removeFromParent(false);
    // The child can't be added now: either it is still being removed, or its exit callbacks have added it to another
    // parent.
    if (child->parent_ || isDescendantOf(*child)) return;
    child->parent_ = this;
    child->z_ = z;
    child->arrival_ = nextArrival();
    if (child->tag_ != tag) child->setTag(tag);
    children_.push_back(keeper);
    childrenUnsorted_ = true;
    // Comes last, so that the callbacks find the child fully in place. If this node isn't running,
    // the child enters later, with this node's own `onEnter`.
    if (running_) child->onEnter();
}

void Node::removeChild(Node* child, bool cleanup) {
    const auto found = std::ranges::find(children_, child, &Ref<Node>::get);
    // Null and nodes that aren't children end here too, so removing by an unknown tag does
    // nothing.
    if (found == children_.end()) return;
    const Ref<Node> keeper(child);
    children_.erase(found);
    exitChild(*child, cleanup);
}

/// Runs the exit callbacks of a child. The child is no longer in `children_`, but `getParent` still returns this node.
void Node::exitChild(Node& child, bool cleanup) {
    // The callbacks may release the last outside reference to this node, which is still needed
    // afterwards.
    const Ref<Node> keeper(this);
    // While these callbacks run, the child still has a parent, so `addChild` turns it away.
    if (child.running_) child.onExit();
    if (cleanup) child.cleanup();
    if (child.parent_ == this) child.parent_ = nullptr;
}

void Node::removeChildByTag(int tag, bool cleanup) {
    removeChild(getChildByTag(tag), cleanup);
}

void Node::removeAllChildren(bool cleanup) {
    // The list is emptied before any callback runs. Children that a callback adds to this node
    // therefore stay, and `leaving` keeps the old ones alive until they have left.
    const std::vector<Ref<Node>> leaving = std::exchange(children_, {});
    for (const Ref<Node>& child : leaving) exitChild(*child, cleanup);
}

void Node::removeFromParent(bool cleanup) {
    if (parent_) parent_->removeChild(this, cleanup);
}

Node* Node::getChildByTag(int tag) const {
    const auto& children = getChildren();
    const auto found = std::ranges::find(children, tag, [](const Ref<Node>& child) { return child->tag_; });
    return found == children.end() ? nullptr : found->get();
}

const std::vector<Ref<Node>>& Node::getChildren() const {
    sortChildren();
    return children_;
}

void Node::sortChildren() const {
    if (!childrenUnsorted_) return;
    childrenUnsorted_ = false;
    // Arrival numbers settle equal z values, so the sort needn't be stable. Adding many children
    // in a row costs only one sort, at the next read.
    std::ranges::sort(children_, [](const Ref<Node>& a, const Ref<Node>& b) {
        return a->z_ != b->z_ ? a->z_ < b->z_ : a->arrival_ < b->arrival_;
    });
}

bool Node::isDescendantOf(const Node& ancestor) const {
    for (const Node* node = parent_; node; node = node->parent_) {
        if (node == &ancestor) return true;
    }
    return false;
}

bool Node::isDrawnAbove(const Node& other) const {
    const Node* mine = this;
    const Node* theirs = &other;
    int myDepth = depthOf(mine), theirDepth = depthOf(theirs);
    // Lifts the deeper node to the depth of the other. If both are then the same node, one was an
    // ancestor of the other or they were equal. Otherwise both climb in step until they are
    // siblings, and the siblings' order decides. In different trees they reach their roots
    // together, where both parents are null.
    for (; myDepth > theirDepth; --myDepth) mine = mine->parent_;
    for (; theirDepth > myDepth; --theirDepth) theirs = theirs->parent_;
    if (mine == theirs) return false;
    while (mine->parent_ != theirs->parent_) {
        mine = mine->parent_;
        theirs = theirs->parent_;
    }
    if (!mine->parent_) return false;
    return mine->z_ != theirs->z_ ? mine->z_ > theirs->z_ : mine->arrival_ > theirs->arrival_;
}

void Node::setZOrder(int z) {
    if (z_ == z) return;
    z_ = z;
    // A node that changes its z goes in front of those that already had the new z.
    arrival_ = nextArrival();
    if (parent_) parent_->childrenUnsorted_ = true;
}

void Node::onEnter() {
    // Set before the children enter, so that a child added by one of their callbacks enters at
    // once.
    running_ = true;
    Director::shared().scheduler().setPaused(this, false);
    Director::shared().actionManager().setPaused(this, false);
    // A copy: children may come and go while they enter, and this node may leave again. A child that is added meanwhile
    // enters in `addChild`.
    for (const Ref<Node>& child : std::vector(getChildren())) {
        // Skips the child if this node has left again, if the child has been taken away, or if
        // `addChild` has already let it enter.
        if (running_ && child->parent_ == this && !child->running_) child->onEnter();
    }
}

void Node::onExit() {
    running_ = false;
    Director::shared().scheduler().setPaused(this, true);
    Director::shared().actionManager().setPaused(this, true);
    for (const Ref<Node>& child : std::vector(getChildren())) {
        // The same checks the other way round: a callback may have made this node enter again, or
        // may have moved or stopped the child.
        if (!running_ && child->parent_ == this && child->running_) child->onExit();
    }
}

void Node::cleanup() {
    stopAllActions();
    unscheduleAll();
    for (const Ref<Node>& child : std::vector(getChildren())) child->cleanup();
}

Action* Node::runAction(Action* action) {
    // Outside the running scene, the action is added paused and waits for `onEnter`.
    Director::shared().actionManager().addAction(action, this, !running_);
    return action;
}

void Node::stopAllActions() {
    Director::shared().actionManager().removeAllActions(this);
}

void Node::stopActionByTag(int tag) {
    Director::shared().actionManager().removeActionByTag(tag, this);
}

Action* Node::getActionByTag(int tag) const {
    return Director::shared().actionManager().getActionByTag(tag, this);
}

void Node::schedule(std::string name, Timer timer, float interval, int repeat, float delay) {
    Director::shared().scheduler().schedule(this, std::move(name), std::move(timer), interval, repeat, delay,
                                            !running_);
}

void Node::scheduleOnce(std::string name, Timer timer, float delay) {
    schedule(std::move(name), std::move(timer), 0, 0, delay);
}

void Node::markFor(std::string name, float seconds) {
    // The timer does nothing; its presence is the mark. Marking the same name again restarts the
    // time, and the time stands still while the node isn't running.
    scheduleOnce(
        std::move(name), [](float) {}, seconds);
}

void Node::unschedule(std::string_view name) {
    Director::shared().scheduler().unschedule(this, name);
}

bool Node::isScheduled(std::string_view name) const {
    return Director::shared().scheduler().isScheduled(this, name);
}

void Node::scheduleUpdate() {
    Director::shared().scheduler().scheduleUpdate(this, [this](float elapsed) { update(elapsed); }, !running_);
}

void Node::unscheduleAll() {
    Director::shared().scheduler().unscheduleAll(this);
}

void Node::update(float) {}

void Node::visit(DrawList& list, const Transform& parent) {
    if (!visible_) return;
    const Transform world = toParent().then(parent);
    if (!mesh_) return visitFamily(list, world);
    // With a mesh, the whole subtree is first collected in a list of its own, so that the mesh
    // applies to this node and its children together.
    DrawList flat;
    visitFamily(flat, world);
    list.add(flat, *mesh_);
}

void Node::visitFamily(DrawList& list, const Transform& world) {
    const auto& children = getChildren();
    auto child = children.begin();
    // Children are sorted by z, so one iterator serves both loops: with z values -1, 0 and 2, the
    // first child is drawn, then the node, then the other two. Both loops walk the live vector, so
    // drawing must not add or remove children of this node.
    for (; child != children.end() && (*child)->z_ < 0; ++child) (*child)->visit(list, world);
    draw(list, world);
    for (; child != children.end(); ++child) (*child)->visit(list, world);
}

void Node::draw(DrawList&, const Transform&) {}

}  // namespace engine
