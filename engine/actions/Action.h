#pragma once

#include "engine/base/Object.h"
#include "engine/scene/Node.h"

namespace engine {

/// Changes a node over time. Made by `create`, run by `Node::runAction`; takes its first step in the tick
/// after that with no time gone.
class Action : public Object {
public:
    static constexpr int kNoTag = -1;

    /// A fresh copy that has not run yet.
    virtual Action* clone() const = 0;
    /// The way back; null, with a logged assertion, for an action that has none.
    virtual Action* reverse() const;

    virtual void startWithTarget(Node* target) { target_ = target; }
    virtual void stop() { target_ = nullptr; }
    virtual void step(float elapsed) = 0;
    virtual bool isDone() const = 0;

    Node* getTarget() const { return target_; }
    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }

protected:
    Node* target_ = nullptr;

private:
    int tag_ = kNoTag;
};

/// An action with a length: an instant one lasts 0 seconds.
class FiniteAction : public Action {
public:
    float getDuration() const { return duration_; }
    FiniteAction* clone() const override = 0;
    FiniteAction* reverse() const override;
    /// Called with the fraction of the action that has passed, 0 to 1; an instant action gets one call.
    virtual void update(float fraction) = 0;

protected:
    float duration_ = 0;
};

}  // namespace engine
