#pragma once

#include "engine/actions/Action.h"

#include <vector>

namespace engine {

/// An action that is a part of another action, such as a sequence. Copying the ActionPart also clones the action.
class ActionPart {
public:
    ActionPart(FiniteAction* action) : action_(action) {}
    ActionPart(const ActionPart& other) : action_(other->clone()) {}
    ActionPart(ActionPart&&) noexcept = default;
    ActionPart& operator=(ActionPart&&) noexcept = default;

    FiniteAction* operator->() const { return action_.get(); }
    FiniteAction* get() const { return action_.get(); }

private:
    Ref<FiniteAction> action_;
};
using ActionParts = std::vector<ActionPart>;

/// Does nothing for some time. Used as a pause in a sequence.
class DelayTime : public FiniteAction {
public:
    using FiniteAction::FiniteAction;
    static DelayTime* create(float duration) { return autoreleased(new DelayTime(duration)); }
    DelayTime* clone() const override { return autoreleased(new DelayTime(*this)); }
    DelayTime* reverse() const override { return clone(); }
    void update(float) override {}
};

/// Runs one part after another. When several parts end in the same frame, each still gets its last `update`.
class Chain : public FiniteAction {
public:
    using FiniteAction::FiniteAction;
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float fraction) override;

protected:
    /// The part with this index; null after the last part.
    virtual FiniteAction* partAt(std::size_t index) const = 0;

private:
    std::size_t current_ = 0;
    /// The seconds that the parts before the current one have taken.
    double passed_ = 0;
    bool partRuns_ = false;
};

class Sequence : public Chain {
public:
    explicit Sequence(ActionParts parts);
    /// Ignores null actions.
    static Sequence* create(const std::vector<FiniteAction*>& actions);
    template <class... Actions>
    static Sequence* create(FiniteAction* first, Actions*... others) {
        return create(std::vector<FiniteAction*>{first, others...});
    }
    Sequence* clone() const override { return autoreleased(new Sequence(*this)); }
    Sequence* reverse() const override;

protected:
    FiniteAction* partAt(std::size_t index) const override {
        return index < parts_.size() ? parts_[index].get() : nullptr;
    }

private:
    ActionParts parts_;
};

/// Runs an action several times.
class Repeat : public Chain {
public:
    Repeat(FiniteAction* action, unsigned times);
    static Repeat* create(FiniteAction* action, unsigned times) { return autoreleased(new Repeat(action, times)); }
    Repeat* clone() const override { return autoreleased(new Repeat(*this)); }
    Repeat* reverse() const override;

protected:
    FiniteAction* partAt(std::size_t index) const override { return index < times_ ? part_.get() : nullptr; }

private:
    ActionPart part_;
    unsigned times_;
};

/// Runs its parts at the same time, and lasts as long as the longest.
class Spawn : public FiniteAction {
public:
    explicit Spawn(ActionParts parts);
    /// Ignores null actions.
    static Spawn* create(const std::vector<FiniteAction*>& actions);
    template <class... Actions>
    static Spawn* create(FiniteAction* first, Actions*... others) {
        return create(std::vector<FiniteAction*>{first, others...});
    }
    Spawn* clone() const override { return autoreleased(new Spawn(*this)); }
    Spawn* reverse() const override;

    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float fraction) override;

private:
    ActionParts parts_;
};

/// Runs an action again and again, without losing time between the rounds.
class RepeatForever : public Action {
public:
    explicit RepeatForever(FiniteAction* action) : part_(action) {}
    static RepeatForever* create(FiniteAction* action) { return autoreleased(new RepeatForever(action)); }
    RepeatForever* clone() const override { return autoreleased(new RepeatForever(*this)); }
    RepeatForever* reverse() const override;

    void startWithTarget(Node* target) override;
    void stop() override;
    void step(float elapsed) override;
    bool isDone() const override { return false; }

private:
    ActionPart part_;
};

}  // namespace engine
