#include "engine/controls/ScrollView.h"

#include "engine/actions/Action.h"
#include "engine/controls/ControlSlider.h"
#include "engine/drawing/DrawList.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr int kMotionTag = 0x5c011;
constexpr float kOffsetAnimationTime = 0.35f;
constexpr float kReturnTime = 0.25f;
/// How quickly a thrown view slows down, within its limits and beyond them. Each second, the speed is multiplied by
/// exp(-friction).
constexpr float kFriction = 3, kFrictionOutside = 25;
/// Beyond the limits, the container moves by only this share of the finger's movement.
constexpr float kPullOutside = 0.4f;
/// The finger's speed is an average over its last movements. A movement that is so many seconds old has half the weight
/// of a new one.
constexpr float kHalfForgotten = 1.0f / 60;

float length(Point p) {
    return std::hypot(p.x, p.y);
}

/// A throw ends below this speed, in points a second.
float leastSpeed() {
    return 2 * tapSlack();
}

void cancelPressesBelow(Node& node) {
    for (const Ref<Node>& child : std::vector(node.getChildren())) {
        auto* layer = dynamic_cast<Layer*>(child.get());
        // Lists and sliders inside this view keep their touch, so they can move at the same time as this view.
        const bool moves = dynamic_cast<ScrollView*>(layer) || dynamic_cast<ControlSlider*>(layer);
        if (layer && !moves) layer->dropTouch();
        cancelPressesBelow(*child);
    }
}
}  // namespace

/// Moves the view by an action of its container, so that stopping the container's actions also stops the view.
class ScrollView::Motion : public Action {
public:
    explicit Motion(ScrollView* view) : view_(view) { setTag(kMotionTag); }

    Action* clone() const override { return nullptr; }
    void step(float elapsed) override {
        const Ref<ScrollView> view(view_.get());
        if (view) view->advance(elapsed);
    }
    bool isDone() const override {
        const ScrollView* view = view_.get();
        return !view || view->phase_ == Phase::Rest;
    }

private:
    WeakRef<ScrollView> view_;
};

ScrollView* ScrollView::create(Size viewSize, Node* container) {
    return createObject<ScrollView>(viewSize, container);
}

bool ScrollView::init(Size viewSize, Node* container) {
    if (!Layer::init()) return false;
    setViewSize(viewSize);
    setTouchEnabled(true);
    if (!container) {
        container = Node::create();
        container->setContentSize(viewSize);
    }
    setContainer(container);
    return true;
}

ScrollView::~ScrollView() = default;

void ScrollView::setContainer(Node* container) {
    if (container_ == container) return;
    if (container_) Layer::removeChild(container_.get());
    container_ = container;
    container->setIgnoresAnchorForPosition(false);
    container->setAnchorPoint(0, 0);
    Layer::addChild(container, 0, container->getTag());
    container->setPosition(limited({}));
}

void ScrollView::setDirection(ScrollDirection direction) {
    direction_ = direction;
    setContentOffset(getContentOffset());
}

void ScrollView::setViewSize(Size size) {
    Layer::setContentSize(size);
    if (container_) setContentOffset(getContentOffset());
}

void ScrollView::setContainerSize(Size size) {
    container_->setContentSize(size);
    if (limited(getContentOffset()) != getContentOffset()) setContentOffset(getContentOffset());
}

Point ScrollView::minContainerOffset() const {
    const Size window = getViewSize(), content = getContainerSize();
    return {window.width - content.width, window.height - content.height};
}

Point ScrollView::limited(Point offset) const {
    const Point least = minContainerOffset();
    if (direction_ != ScrollDirection::Vertical) offset.x = std::clamp(offset.x, std::min(least.x, 0.0f), 0.0f);
    if (direction_ != ScrollDirection::Horizontal) offset.y = std::clamp(offset.y, least.y, std::max(least.y, 0.0f));
    return offset;
}

void ScrollView::moveContainer(Point offset) {
    if (offset == getContentOffset()) return;
    container_->setPosition(offset);
    didScroll();
}

void ScrollView::setContentOffset(Point offset, bool animated) {
    if (animated) return setContentOffsetInDuration(offset, kOffsetAnimationTime);
    if (phase_ != Phase::Held) phase_ = Phase::Rest;
    moveContainer(limited(offset));
}

void ScrollView::setContentOffsetInDuration(Point offset, float seconds) {
    if (seconds <= 0) return setContentOffset(offset);
    from_ = getContentOffset();
    to_ = limited(offset);
    travelled_ = 0;
    travelTime_ = seconds;
    enterPhase(Phase::Travel);
}

void ScrollView::enterPhase(Phase phase) {
    phase_ = phase;
    if (container_->getActionByTag(kMotionTag)) return;
    const auto motion = Ref<Motion>::adopt(new Motion(this));
    container_->runAction(motion.get());
}

void ScrollView::advance(float elapsed) {
    if (elapsed <= 0) return;
    switch (phase_) {
        case Phase::Rest:
            return;
        case Phase::Held:
            return measure(elapsed);
        case Phase::Glide:
            return glide(elapsed);
        case Phase::Travel: {
            travelled_ = std::min(travelled_ + elapsed, travelTime_);
            const float left = 1 - travelled_ / travelTime_;
            if (left <= 0) {
                // The limits may have changed during the movement. If the view is outside them now, `glide` brings it
                // back in the next frame.
                speed_ = {};
                phase_ = Phase::Glide;
            }
            return moveContainer(to_ - (to_ - from_) * (left * left));
        }
    }
}

/// Measures the finger's speed as an average over the last frames, because one frame may get several movements of the
/// finger, and the next one none.
void ScrollView::measure(float elapsed) {
    const Point way = std::exchange(dragDistance_, {});
    if (measuredSeconds_ == 0 && way == Point{}) return;
    const float remembered = measuredSeconds_ * std::exp2(-elapsed / kHalfForgotten);
    measuredSeconds_ = remembered + elapsed;
    speed_ = (speed_ * remembered + way) * (1 / measuredSeconds_);
}

void ScrollView::glide(float elapsed) {
    if (dragDistance_ != Point{}) {
        // The finger was lifted in the middle of this frame, so its last movement took less time than the whole frame.
        // Measured over the whole frame, the finger would seem too slow. So the speed may only grow here.
        const Point before = speed_;
        measure(elapsed);
        if (length(before) > length(speed_)) speed_ = before;
    }
    const Point offset = getContentOffset();
    const bool outside = limited(offset) != offset;
    const float friction = outside ? kFrictionOutside : kFriction;
    const Point before = speed_;
    speed_ = speed_ * std::exp(-elapsed * friction);
    if (length(speed_) > leastSpeed()) return moveContainer(offset + (before - speed_) * (1 / friction));
    if (outside) return setContentOffsetInDuration(offset, kReturnTime);
    phase_ = Phase::Rest;
}

void ScrollView::hold(Point finger) {
    finger_ = finger;
    dragDistance_ = speed_ = {};
    measuredSeconds_ = 0;
    enterPhase(Phase::Held);
}

void ScrollView::letGo(const Touch& touch, Point speed) {
    touches_.erase(touch.serial());
    const bool isHeldByOthers = touchMoved_ ? touch.serial() != scrollingTouch_ : isDragging();
    if (!isHeldByOthers) letGo(speed);
}

void ScrollView::letGo(Point speed) {
    touchMoved_ = false;
    if (phase_ != Phase::Held) return;
    speed_ = speed;
    enterPhase(Phase::Glide);
}

bool ScrollView::isGliding() const {
    return phase_ == Phase::Glide && length(speed_) > leastSpeed();
}

bool ScrollView::isStoppedBy(const Touch& touch) const {
    if (isHeldBy(touch)) return touch.serial() == stoppingTouch_;
    // The limit is about a centimetre a second. A slower view seems to stand still, so a touch on it may press
    // something.
    return length(speed_) > 8 * tapSlack() && (isGliding() || isScrolling());
}

bool ScrollView::isScrolling() const {
    return touchMoved_ && !Director::shared().touchDispatcher().hasSettled(scrollingTouch_);
}

bool ScrollView::isTap(const Touch& touch) const {
    return !isScrolling() && !touch.hasMoved();
}

bool ScrollView::onTouchBegan(Touch& touch) {
    const Point location = touch.getLocation();
    if (isStoppedBy(touch)) stoppingTouch_ = touch.serial();
    touches_[touch.serial()] = location;
    // If the game is moving the view to a new offset, that movement goes on until the finger drags.
    if (!touchMoved_ && phase_ != Phase::Travel) hold(location);
    return true;
}

void ScrollView::onTouchMoved(Touch& touch) {
    if (!isHeldBy(touch)) return;
    const Point location = touch.getLocation();
    if (!touchMoved_ || touch.serial() != scrollingTouch_) {
        Point& start = touches_.at(touch.serial());
        // While another finger moves the view, this finger can't. It can take over as soon as the view stands still.
        if (isScrolling() && length(speed_) > leastSpeed()) start = location;
        const Point way = location - start;
        if (length(way) < tapSlack()) return;
        touchMoved_ = true;
        scrollingTouch_ = touch.serial();
        // The finger has to move by `tapSlack` before it scrolls. The view follows only the rest of its movement.
        hold(start + way * (tapSlack() / length(way)));
        cancelPressesBelow(*container_);
        if (!isHeldBy(touch)) return;
    }
    if (phase_ != Phase::Held) hold(finger_);
    Point way = convertToNodeSpace(location) - convertToNodeSpace(finger_);
    finger_ = touches_[touch.serial()] = location;

    const Point offset = getContentOffset(), inside = limited(offset), least = minContainerOffset();
    if (direction_ == ScrollDirection::Vertical || least.x >= 0) way.x = 0;
    if (direction_ == ScrollDirection::Horizontal || least.y >= 0) way.y = 0;
    if (offset.x != inside.x) way.x *= kPullOutside;
    if (offset.y != inside.y) way.y *= kPullOutside;
    dragDistance_ = dragDistance_ + way;
    moveContainer(offset + way);
}

void ScrollView::onTouchEnded(Touch& touch) {
    if (isHeldBy(touch)) letGo(touch, speed_);
}

void ScrollView::onTouchCancelled(Touch& touch) {
    if (!isHeldBy(touch)) return;
    dragDistance_ = {};
    letGo(touch, {});
}

void ScrollView::dropTouch() {
    if (!isDragging()) return;
    dragDistance_ = {};
    touches_.clear();
    letGo({});
}

void ScrollView::onEnter() {
    Layer::onEnter();
    // Removing a view from its parent may have removed the action that moves it.
    if (phase_ != Phase::Rest) enterPhase(phase_);
}

bool ScrollView::showsChildrenAt(Point world) const {
    return containsPoint(world);
}

void ScrollView::visit(DrawList& list, const Transform& parent) {
    list.pushClip(boundsOf({{}, getViewSize()}, toParent().then(parent)));
    Layer::visit(list, parent);
    list.popClip();
}

void ScrollView::addChild(Node* child, int z, int tag) {
    container_->addChild(child, z, tag);
}

void ScrollView::removeChild(Node* child, bool cleanup) {
    if (child == container_.get()) return Layer::removeChild(child, cleanup);
    container_->removeChild(child, cleanup);
}

}  // namespace engine
