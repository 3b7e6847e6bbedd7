#pragma once

#include "engine/actions/Action.h"

#include <type_traits>

namespace engine {

// ChangeTo and ChangeBy can animate each property that has a struct with these members:
//   Subject  the class with the property: Node, or another base class of some nodes, such as Tintable
//   Value    a type with +, - and a product with a float
//   get, set functions that read and change the property

/// Changes one property of a node to a given value. If two such actions change the property at once, only the one that
/// was started later has an effect.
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

/// Adds an amount to one property of a node, little by little. If several such actions run at once, their amounts add
/// up.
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

/// Casts the node to the class that has the property. Returns null for a node of another class; the action then does
/// nothing.
template <class Property>
typename Property::Subject* subjectOf(Node* node) {
    if constexpr (std::is_same_v<typename Property::Subject, Node>) {
        return node;
    } else {
        return dynamic_cast<typename Property::Subject*>(node);
    }
}

}  // namespace engine
