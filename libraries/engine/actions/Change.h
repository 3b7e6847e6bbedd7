#pragma once

#include "engine/actions/Action.h"

#include <type_traits>

namespace engine {

// A property tells the two actions below how to animate it:
//   Subject  what has it: Node, or Tintable, which a node may be as well
//   Value    a type with +, - and a product with a float
//   get, set

/// Takes one property of a node to a value. Of two at once the later one decides.
template <class Property>
class ChangeTo : public FiniteAction {
public:
    using Value = typename Property::Value;

    ChangeTo(float duration, Value to) : FiniteAction(duration), to_(to) {}
    static ChangeTo* create(float duration, Value to) { return autoreleased(new ChangeTo(duration, to)); }
    /// The value by its numbers: `create(1, x, y)`.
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

/// Changes one property of a node by an amount. What others do to it meanwhile stays: two at once add up.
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
    /// For those that take a detour.
    virtual Value changeAt(float fraction) const { return amount_ * fraction; }

    Value amount_;
    Value base_{};

private:
    Value last_{};
    typename Property::Subject* subject_ = nullptr;
};

/// Null, and nothing to do, for a node without the property.
template <class Property>
typename Property::Subject* subjectOf(Node* node) {
    if constexpr (std::is_same_v<typename Property::Subject, Node>) {
        return node;
    } else {
        return dynamic_cast<typename Property::Subject*>(node);
    }
}

}  // namespace engine
