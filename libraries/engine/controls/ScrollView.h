#pragma once

#include "engine/scene/Layer.h"

#include <map>

namespace engine {

enum class ScrollDirection { Horizontal, Vertical, Both };

/// A window that shows a part of a larger node, its container. The player can drag or throw the container. If he pulls
/// it beyond its edges, it moves back. Only one finger at a time drags. Other fingers can tap or drag only while that
/// finger rests. Children that are added to the view are added to the container.
/// Other nodes get the same touch: it also presses a button on the view, until the finger scrolls.
class ScrollView : public Layer {
public:
    /// Without a container, the view gets an empty one of its own size.
    static ScrollView* create(Size viewSize, Node* container = nullptr);
    bool init(Size viewSize, Node* container = nullptr);
    ~ScrollView() override;

    void setDirection(ScrollDirection direction);
    ScrollDirection getDirection() const { return direction_; }

    Node* getContainer() const { return container_.get(); }
    void setContainer(Node* container);
    /// The size of the window, which is also the view's content size.
    void setViewSize(Size size);
    Size getViewSize() const { return getContentSize(); }
    void setContainerSize(Size size);
    Size getContainerSize() const { return container_->getContentSize(); }

    /// Where the container's bottom left corner stands in the window. Along the view's direction, it stays between
    /// `minContainerOffset` and `maxContainerOffset`. A container that is smaller than the window stays at its top or
    /// left.
    void setContentOffset(Point offset, bool animated = false);
    void setContentOffsetInDuration(Point offset, float seconds);
    Point getContentOffset() const { return container_->getPosition(); }
    /// The offset that shows the container's top right corner.
    Point minContainerOffset() const;
    /// The offset that shows the container's bottom left corner.
    Point maxContainerOffset() const { return {}; }

    /// Whether at least one finger is on the view, also if it doesn't move.
    bool isDragging() const { return !touches_.empty(); }
    /// Whether a finger has moved so far that it scrolls and doesn't tap.
    bool isTouchMoved() const { return touchMoved_; }
    /// Whether the view still moves after it was thrown.
    bool isGliding() const;
    /// Whether the finger came down while the view was moving. Such a touch only stops the view, and presses nothing on
    /// it.
    bool isStoppedBy(const Touch& touch) const;

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    void dropTouch() override;
    bool coversPoint(Point location) override { return showsChildrenAt(location); }
    bool sharesTouches() const override { return true; }
    bool showsChildrenAt(Point world) const override;
    void onEnter() override;
    void visit(DrawList& list, const Transform& parent) override;

    using Node::addChild;
    void addChild(Node* child, int z, int tag) override;
    void removeChild(Node* child, bool cleanup = true) override;
    void removeAllChildren(bool cleanup = true) override { container_->removeAllChildren(cleanup); }

protected:
    /// Whether the touch is on the view.
    bool isHeldBy(const Touch& touch) const { return touches_.contains(touch.serial()); }
    /// Whether a finger scrolls, so that other fingers can't tap. False for a finger that has moved only a little and
    /// now rests.
    bool isScrolling() const;
    /// Whether the touch stayed so close to where it began that it taps.
    bool isTap(const Touch& touch) const;
    /// Called when the container has moved in the window.
    virtual void didScroll() {}

private:
    class Motion;
    enum class Phase { Rest, Held, Glide, Travel };

    /// Private, since a view has two sizes: callers use `setViewSize` or `setContainerSize`.
    void setContentSize(Size size) override { setViewSize(size); }

    Point limited(Point offset) const;
    void moveContainer(Point offset);
    void enterPhase(Phase phase);
    void advance(float elapsed);
    void measure(float elapsed);
    void glide(float elapsed);
    void hold(Point finger);
    void letGo(const Touch& touch, Point speed);
    void letGo(Point speed);

    Ref<Node> container_;
    ScrollDirection direction_ = ScrollDirection::Both;

    /// The touches on the view. The key is the touch's serial. For a touch that scrolls, the value is its last
    /// position. For any other touch, it is the point where the touch began, or to which it moved while another one was
    /// scrolling.
    std::map<unsigned, Point> touches_;
    unsigned stoppingTouch_ = 0;   ///< serial of the last touch that began while the view was moving
    unsigned scrollingTouch_ = 0;  ///< serial of the touch that scrolls, while `touchMoved_` is set
    bool touchMoved_ = false;
    Point finger_;

    Phase phase_ = Phase::Rest;
    Point dragDistance_;         ///< how far the finger has moved the container since the last frame
    Point speed_;                ///< points a second
    float measuredSeconds_ = 0;  ///< over how many seconds `speed_` was measured; older seconds count less
    Point from_, to_;
    float travelled_ = 0, travelTime_ = 0;
};

}  // namespace engine
