#pragma once

#include "engine/actions/Action.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace engine {

/// Keeps and steps the running actions of all nodes. An action may remove its own node or replace the scene
/// in the middle of its step.
class ActionManager {
public:
    void addAction(Action* action, Node* target, bool paused);
    void removeAction(Action* action);
    void removeAllActions(const Node* target);
    void removeActionByTag(int tag, const Node* target);
    Action* getActionByTag(int tag, const Node* target) const;
    int numberOfRunningActions(const Node* target) const;
    void pauseTarget(const Node* target);
    void resumeTarget(const Node* target);
    void update(float elapsed);
    void clear();

private:
    struct Entry;
    std::vector<std::shared_ptr<Entry>> order_;
    std::unordered_map<const Node*, std::shared_ptr<Entry>> byNode_;
};

}  // namespace engine
