#pragma once

#include "engine/actions/Action.h"

#include <functional>
#include <type_traits>

namespace engine {

/// Calls a function, for example between two other actions of a sequence. `execute` calls it directly. The function can
/// take nothing, a node, a node and a data pointer, or an object:
///
///     CallFunc::create(this, &Page::onClosed)
///     CallFunc::create([this](Node* card) { ... })
class CallFunc : public FiniteAction {
public:
    /// Keeps the callee alive. `object` or `data` is the argument for a method that takes an object or a data pointer.
    template <class Callee, class Owner, class... Parameters>
    static CallFunc* create(Callee* callee, void (Owner::*method)(Parameters...), Object* object = nullptr) {
        CallFunc* made = create([keeper = Ref<Callee>(callee), method](Parameters... parameters) {
            (keeper.get()->*method)(parameters...);
        });
        made->setObject(object);
        return made;
    }
    template <class Callee, class Owner>
    static CallFunc* create(Callee* callee, void (Owner::*method)(Node*, void*), void* data) {
        CallFunc* made = create(callee, method);
        made->setData(data);
        return made;
    }
    template <class Function>
    static CallFunc* create(Function function) {
        return autoreleased(new CallFunc([function = std::move(function)](const CallFunc& call) mutable {
            if constexpr (std::is_invocable_v<Function&>) {
                function();
            } else if constexpr (std::is_invocable_v<Function&, Object*>) {
                function(call.getObject());
            } else if constexpr (std::is_invocable_v<Function&, Node*>) {
                function(call.getNode());
            } else {
                function(call.getNode(), call.getData());
            }
        }));
    }
    CallFunc* clone() const override { return autoreleased(new CallFunc(*this)); }
    /// Returns a copy, since a call can't be undone.
    CallFunc* reverse() const override { return clone(); }

    void setNode(Node* node) { node_ = node; }
    /// The node that `setNode` has set; without one, the node that the action runs on.
    Node* getNode() const { return node_ ? node_.get() : target_; }
    void setObject(Object* object) { object_ = object; }
    Object* getObject() const { return object_.get(); }
    void setData(void* data) { data_ = data; }
    void* getData() const { return data_; }

    void execute() {
        // The function may release the last reference to this action.
        const Ref<CallFunc> keeper(this);
        function_(*this);
    }
    void update(float) override { execute(); }

private:
    explicit CallFunc(std::function<void(const CallFunc&)> function) : function_(std::move(function)) {}

    std::function<void(const CallFunc&)> function_;
    Ref<Node> node_;
    Ref<Object> object_;
    void* data_ = nullptr;
};

// The letters at the end say what the function takes: N a node, ND a node and data, O an object.
using CallFuncN = CallFunc;
using CallFuncND = CallFunc;
using CallFuncO = CallFunc;

}  // namespace engine
