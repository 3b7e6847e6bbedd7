/*
 * Steps the running actions of all nodes once per tick. `order_` owns the entries and sets their
 * order, while `byNode_` finds them by node. During a tick, a stopped action only leaves an empty
 * slot, and a removed node leaves an entry without a node. `sweep` deletes both after the loops,
 * so that their indexes and references stay valid.
 */
#include "engine/actions/ActionManager.h"

#include "engine/base/Log.h"

#include <algorithm>

namespace engine {

ActionManager::Entry* ActionManager::find(const Node* node) const {
    const auto found = byNode_.find(node);
    return found == byNode_.end() ? nullptr : found->second;
}

void ActionManager::addAction(Action* action, Node* target, bool paused) {
    if (!action || !target || action->getTarget()) {
        assertFailed("an action runs on one node at a time");
        return;
    }
    Entry* entry = find(target);
    // `paused` counts only for a new entry. A node that already has one keeps its state.
    if (!entry) {
        // The map can hold a plain pointer, because the entry itself doesn't move when `order_`
        // grows.
        entry = order_.emplace_back(std::make_unique<Entry>(target, paused)).get();
        byNode_[target] = entry;
    }
    // An action that is started by another one takes its first step in the next tick.
    entry->actions.push_back({action, tick_ + 1});
    action->startWithTarget(target);
}

void ActionManager::stop(Running& running) {
    // Empties the slot first. The local reference keeps the action alive until its `stop` returns.
    const Ref<Action> action = std::exchange(running.action, nullptr);
    untidy_ = true;
    if (action) action->stop();
}

void ActionManager::removeAction(Action* action) {
    if (!action) return;
    // A stopped action has no target, and null never has an entry, so removing an action twice
    // does nothing.
    Entry* entry = find(action->getTarget());
    if (!entry) return;
    const auto found = std::ranges::find(entry->actions, action, [](const Running& r) { return r.action.get(); });
    if (found != entry->actions.end()) stop(*found);
}

void ActionManager::removeAllActions(const Node* target) {
    Entry* entry = find(target);
    if (!entry) return;
    // Removes the node's entry as well: the node may be about to be destroyed, and a new node may get the same address.
    byNode_.erase(target);
    entry->node = nullptr;
    for (Running& running : entry->actions) stop(running);
    untidy_ = true;
}

// If several actions on the node have this tag, only the one added first is removed.
void ActionManager::removeActionByTag(int tag, const Node* target) {
    removeAction(getActionByTag(tag, target));
}

Action* ActionManager::getActionByTag(int tag, const Node* target) const {
    const Entry* entry = find(target);
    if (!entry) return nullptr;
    for (const Running& running : entry->actions) {
        if (running.action && running.action->getTag() == tag) return running.action.get();
    }
    return nullptr;
}

void ActionManager::setPaused(const Node* target, bool paused) {
    if (Entry* entry = find(target)) entry->paused = paused;
}

void ActionManager::update(float elapsed) {
    // Must come before the steps. An action added after tick 5 has `firstTick` 6 and runs in the
    // next update; one added during tick 6 has to wait for 7.
    ++tick_;
    // By index, since running actions may add entries at the end.
    for (std::size_t i = 0; i < order_.size(); ++i) step(*order_[i], elapsed);
    if (untidy_) sweep();
}

void ActionManager::step(Entry& entry, float elapsed) {
    if (entry.paused || !entry.node) return;
    const Ref<Node> keeper(entry.node);
    for (std::size_t i = 0; i < entry.actions.size() && !entry.paused; ++i) {
        // A copy, because the step may empty this slot or add actions, which can move the whole
        // vector.
        const Ref<Action> action = entry.actions[i].action;
        if (!action || entry.actions[i].firstTick > tick_) continue;
        action->step(elapsed);
        // Reads the slot again: if the step has removed the action, it must not be stopped a
        // second time.
        if (entry.actions[i].action == action && action->isDone()) stop(entry.actions[i]);
    }
}

void ActionManager::sweep() {
    untidy_ = false;
    for (const auto& entry : order_) {
        std::erase_if(entry->actions, [](const Running& running) { return !running.action; });
        // An entry without a node has already left the map. Its old address may belong to a new
        // entry by now.
        if (entry->actions.empty() && entry->node) {
            byNode_.erase(entry->node);
            entry->node = nullptr;
        }
    }
    std::erase_if(order_, [](const auto& entry) { return !entry->node; });
}

// Looks up the first node anew each time, since each removal changes the map. The emptied entries
// stay in `order_` until the next sweep.
void ActionManager::clear() {
    while (!byNode_.empty()) removeAllActions(byNode_.begin()->first);
}

}  // namespace engine
