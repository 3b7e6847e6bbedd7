#pragma once

#include "engine/scene/Layer.h"

#include <map>

namespace engine {

class ScrollView;

/// Told about a scroll view. Not kept alive: it owns the view, or outlives it.
class ScrollViewDelegate {
public:
    virtual ~ScrollViewDelegate() = default;
    virtual void scrollViewDidScroll(ScrollView*) {}
};

enum class ScrollDirection { Horizontal, Vertical, Both };

/// A window on a larger node, its container, which a finger drags along, throws, and never pulls away from the window's
/// edges for long. One finger at a time drags; others may tap, and take over once it stands. Children added to the view
/// go into the container. It listens to touches by itself, without keeping them from others, or is handed them by its
/// page; a touch that reaches it both ways moves it once. A control on it has the touch, too, until the finger scrolls.
class ScrollView : public Layer {
public:
    /// Without a container it makes an empty one of the window's size.
    static ScrollView* create(Size viewSize, Node* container = nullptr);
    bool init(Size viewSize, Node* container = nullptr);
    ~ScrollView() override;

    void setDelegate(ScrollViewDelegate* delegate) { delegate_ = delegate; }
    virtual void setDirection(ScrollDirection direction);
    ScrollDirection getDirection() const { return direction_; }

    Node* getContainer() const { return container_.get(); }
    void setContainer(Node* container);
    /// The window, which is what stands on the stage as the view's size.
    void setViewSize(Size size);
    Size getViewSize() const { return getContentSize(); }
    void setContainerSize(Size size);
    Size getContainerSize() const { return container_->getContentSize(); }

    /// Where the container's corner stands in the window. Along the view's direction the offset stays within its
    /// limits: it is (0, 0) at most, and less by what the container is larger than the window. What fits into the
    /// window rests at its top or left.
    void setContentOffset(Point offset, bool animated = false);
    void setContentOffsetInDuration(Point offset, float seconds);
    Point getContentOffset() const { return container_->getPosition(); }
    /// Shows the container's top right corner.
    Point minContainerOffset() const;
    /// Shows the container's bottom left corner.
    Point maxContainerOffset() const { return {}; }

    /// A finger is on the view.
    bool isDragging() const { return !touches_.empty(); }
    /// The finger has gone so far that it scrolls and doesn't tap.
    bool isTouchMoved() const { return touchMoved_; }
    /// Still under way from a throw.
    bool isGliding() const;
    /// The finger has come down while the view was under way, and means nothing on it but its end.
    bool isStoppedBy(const Touch& touch) const;

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    void dropTouch() override;
    bool coversPoint(Point location) override { return showsChildrenAt(location); }
    bool sharesTouchesOfDescendants() const override { return true; }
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
    /// For views that follow one finger at a time.
    bool givesWayTo(const Touch& touch) const;
    /// A finger keeps others from tapping. One that has only rolled a little, and rests there, doesn't.
    bool isScrolling() const;
    /// Whether the touch stayed so close to where it began that it taps.
    bool isTap(const Touch& touch) const;
    /// The container stands elsewhere in the window.
    virtual void didScroll();

private:
    class Motion;
    enum class Phase { Rest, Held, Glide, Travel };

    /// A view has two sizes: callers say which they mean.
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
    ScrollViewDelegate* delegate_ = nullptr;
    ScrollDirection direction_ = ScrollDirection::Both;

    /// Those on the view, by their serials: where each has come down, or has scrolled to.
    std::map<unsigned, Point> touches_;
    unsigned stopping_ = 0;  ///< the last one that came while the view was under way
    unsigned dragging_ = 0;  ///< the one that scrolls, since `touchMoved_`
    bool touchMoved_ = false;
    Point finger_;

    Phase phase_ = Phase::Rest;
    Point dragged_;      ///< since the last frame
    Point speed_;        ///< points a second
    float watched_ = 0;  ///< how long the finger's speed has been taken, in seconds
    Point from_, to_;
    float travelled_ = 0, travelTime_ = 0;
};

}  // namespace engine
