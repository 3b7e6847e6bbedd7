#pragma once

#include "engine/actions/Action.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace engine {

/// Runs the actions of all nodes. It keeps the actions alive, but not the nodes. An action may remove its own node or
/// replace the scene in the middle of its step.
class ActionManager {
public:
    /// Starts the action on this node. An action can run on only one node at a time.
    void addAction(Action* action, Node* target, bool paused);
    void removeAction(Action* action);
    void removeAllActions(const Node* target);
    void removeActionByTag(int tag, const Node* target);
    Action* getActionByTag(int tag, const Node* target) const;
    void setPaused(const Node* target, bool paused);
    void update(float elapsed);
    void clear();

private:
    struct Running {
        Ref<Action> action;
        unsigned firstTick;
    };
    struct Entry {
        Node* node;
        bool paused;
        /// When an action is stopped, its entry stays here until the end of the tick, with a null action.
        std::vector<Running> actions;
    };

    Entry* find(const Node* node) const;
    void stop(Running& running);
    void step(Entry& entry, float elapsed);
    void sweep();

    std::vector<std::unique_ptr<Entry>> order_;
    std::unordered_map<const Node*, Entry*> byNode_;
    unsigned tick_ = 0;
    bool untidy_ = false;
};

}  // namespace engine
