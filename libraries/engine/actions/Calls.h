#pragma once

#include "engine/actions/Action.h"

#include <functional>
#include <type_traits>

namespace engine {

/// Calls a function, for example between two other actions of a sequence. The function can take the node that the
/// action runs on:
///
///     CallFunc::create([this] { onClosed(); })
///     CallFunc::create([](Node* card) { ... })
class CallFunc : public FiniteAction {
public:
    template <class Function>
    static CallFunc* create(Function function) {
        if constexpr (std::is_invocable_v<Function&>) {
            return create([function = std::move(function)](Node*) mutable { function(); });
        } else {
            return autoreleased(new CallFunc(std::move(function)));
        }
    }
    CallFunc* clone() const override { return autoreleased(new CallFunc(*this)); }
    /// Returns a copy, since a call can't be undone.
    CallFunc* reverse() const override { return clone(); }

    void update(float) override { function_(target_); }

private:
    explicit CallFunc(std::function<void(Node*)> function) : function_(std::move(function)) {}

    std::function<void(Node*)> function_;
};

}  // namespace engine
