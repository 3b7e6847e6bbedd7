#pragma once

#include "engine/base/Object.h"
#include "engine/scene/Node.h"

namespace engine {

/// Changes a node over time. `create` makes an action, and `Node::runAction` starts it. Its first step comes in the
/// next frame and counts as the moment 0, however long that frame took.
class Action : public Object {
public:
    Action() = default;
    /// For `clone`: copies the action, but neither its target nor its reference count.
    Action(const Action& other) : Object(), tag_(other.tag_) {}

    static constexpr int kNoTag = -1;

    /// A fresh copy that has not run yet.
    virtual Action* clone() const = 0;
    /// An action that undoes this one. Null, with a logged assertion, if there is none.
    virtual Action* reverse() const;

    virtual void startWithTarget(Node* target) {
        target_ = target;
        ++run_;
    }
    virtual void stop() {
        target_ = nullptr;
        ++run_;
    }
    virtual void step(float elapsed) = 0;
    virtual bool isDone() const = 0;

    Node* getTarget() const { return target_; }
    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }

protected:
    Node* target_ = nullptr;
    /// Counts the starts and stops. A step compares this number before and after it calls a function: if it has
    /// changed, the function has stopped or restarted the action, and the step ends.
    unsigned run_ = 0;

private:
    int tag_ = kNoTag;
};

/// An action that lasts a given time; 0 seconds for an instant one. A new kind of action needs a class whose `update`
/// sets the node's state for a fraction of this time:
///
///     class Wobble : public FiniteAction {
///     public:
///         explicit Wobble(float duration) : FiniteAction(duration) {}
///         static Wobble* create(float duration) { return autoreleased(new Wobble(duration)); }
///         Wobble* clone() const override { return autoreleased(new Wobble(*this)); }
///         void update(float fraction) override { target_->setRotation(5 * std::sin(fraction * 20)); }
///     };
class FiniteAction : public Action {
public:
    explicit FiniteAction(float duration = 0) : duration_(duration) {}

    float getDuration() const { return duration_; }
    FiniteAction* clone() const override = 0;
    FiniteAction* reverse() const override;
    /// Called in each frame with the fraction of the action's time that has passed, from 0 to 1. An instant action gets
    /// only one call, with 1.
    virtual void update(float fraction) = 0;

    void startWithTarget(Node* target) override;
    void step(float elapsed) override;
    bool isDone() const override { return started_ && elapsed_ >= duration_; }
    /// By how many seconds the last step went beyond the end.
    float overshoot() const { return static_cast<float>(elapsed_ - duration_); }

protected:
    float duration_;

private:
    // A float would be too coarse to add up sixty frames to one second.
    double elapsed_ = 0;
    bool started_ = false;
};

}  // namespace engine
