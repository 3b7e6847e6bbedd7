#pragma once

#include "engine/actions/Action.h"

#include <type_traits>

namespace engine {

// A property tells ChangeTo and ChangeBy how to animate it:
//   Subject  the class that has it: Node, or one that a node may be as well, such as Tintable
//   Value    a type with +, - and a product with a float
//   get, set

/// Changes one property of a node to a given value. If two of these actions run at once, the one started later decides.
template <class Property>
class ChangeTo : public FiniteAction {
public:
    using Value = typename Property::Value;

    ChangeTo(float duration, Value to) : FiniteAction(duration), to_(to) {}
    static ChangeTo* create(float duration, Value to) { return autoreleased(new ChangeTo(duration, to)); }
    /// Takes the value as separate numbers: `create(1, x, y)`.
    template <class... Numbers>
    requires(sizeof...(Numbers) > 1) static ChangeTo* create(float duration, Numbers... numbers) {
        return create(duration, Value(static_cast<float>(numbers)...));
    }
    ChangeTo* clone() const override { return autoreleased(new ChangeTo(*this)); }

    void startWithTarget(Node* target) override {
        FiniteAction::startWithTarget(target);
        subject_ = subjectOf<Property>(target);
        if (subject_) from_ = Property::get(*subject_);
    }
    void update(float fraction) override {
        if (subject_) Property::set(*subject_, fraction < 1 ? from_ + way() * fraction : to_);
    }

protected:
    Value way() const { return to_ - from_; }

    Value to_;
    Value from_{};

private:
    typename Property::Subject* subject_ = nullptr;
};

/// Changes one property of a node by an amount, on top of what other actions do to it: two at once add up.
template <class Property>
class ChangeBy : public FiniteAction {
public:
    using Value = typename Property::Value;

    ChangeBy(float duration, Value amount) : FiniteAction(duration), amount_(amount) {}
    static ChangeBy* create(float duration, Value amount) { return autoreleased(new ChangeBy(duration, amount)); }
    template <class... Numbers>
    requires(sizeof...(Numbers) > 1) static ChangeBy* create(float duration, Numbers... numbers) {
        return create(duration, Value(static_cast<float>(numbers)...));
    }
    ChangeBy* clone() const override { return autoreleased(new ChangeBy(*this)); }
    ChangeBy* reverse() const override { return create(duration_, amount_ * -1); }

    void startWithTarget(Node* target) override {
        FiniteAction::startWithTarget(target);
        subject_ = subjectOf<Property>(target);
        if (subject_) base_ = last_ = Property::get(*subject_);
    }
    void update(float fraction) override {
        if (!subject_) return;
        base_ = base_ + (Property::get(*subject_) - last_);
        Property::set(*subject_, base_ + changeAt(fraction));
        last_ = Property::get(*subject_);
    }

protected:
    /// Override this for a change that isn't linear, as JumpBy does.
    virtual Value changeAt(float fraction) const { return amount_ * fraction; }

    Value amount_;
    Value base_{};

private:
    Value last_{};
    typename Property::Subject* subject_ = nullptr;
};

/// The node as the class that has the property. Null, so that the action does nothing, for any other node.
template <class Property>
typename Property::Subject* subjectOf(Node* node) {
    if constexpr (std::is_same_v<typename Property::Subject, Node>) {
        return node;
    } else {
        return dynamic_cast<typename Property::Subject*>(node);
    }
}

}  // namespace engine
