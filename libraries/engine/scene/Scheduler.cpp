/*
 * Calls timers and per-frame updates, with each entry shared between a list in running order and a
 * map by target. Adding puts an entry in the map at once but in the running order only at the next
 * `update`. Removing takes it out of the map and flags it, and the running order drops it later.
 * This lets callbacks add and remove entries while `update` walks the list. Work from other
 * threads passes through a separate queue under a lock.
 */
#include "engine/scene/Scheduler.h"

#include "engine/base/Log.h"

#include <algorithm>

namespace engine {

Scheduler::Entry* Scheduler::find(const Object* target, std::string_view name) const {
    const auto entries = byTarget_.find(target);
    if (entries == byTarget_.end()) return nullptr;
    const auto found = std::ranges::find(entries->second, name, [](const auto& entry) { return entry->name; });
    return found == entries->second.end() ? nullptr : found->get();
}

void Scheduler::add(Entry entry) {
    byTarget_[entry.target].push_back(arrivals_.emplace_back(std::make_shared<Entry>(std::move(entry))));
}

void Scheduler::remove(const Object* target, std::string_view name) {
    const auto entries = byTarget_.find(target);
    if (entries == byTarget_.end()) return;
    std::erase_if(entries->second, [name](const auto& entry) {
        if (entry->name != name) return false;
        // The running order or the arrivals still hold the entry, so the flag is what keeps it
        // from being called.
        entry->removed = true;
        return true;
    });
    if (entries->second.empty()) byTarget_.erase(entries);
}

void Scheduler::schedule(Object* target, std::string name, Timer timer, float interval, int repeat, float delay,
                         bool paused) {
    if (!target || name.empty() || !timer) {
        assertFailed("a timer has a target, a name and something to call");
        return;
    }
    remove(target, name);
    add({.target = target,
         .name = std::move(name),
         .timer = std::move(timer),
         .interval = interval,
         .repeat = repeat,
         .firstWait = delay,
         .paused = paused});
}

void Scheduler::unschedule(const Object* target, std::string_view name) {
    // An empty name stands for the per-frame update, which only `unscheduleAll` removes.
    if (!name.empty()) remove(target, name);
}

bool Scheduler::isScheduled(const Object* target, std::string_view name) const {
    return !name.empty() && find(target, name);
}

void Scheduler::scheduleUpdate(Object* target, Timer update, bool paused) {
    if (!find(target, {})) add({.target = target, .timer = std::move(update), .paused = paused});
}

void Scheduler::unscheduleAll(const Object* target) {
    const auto entries = byTarget_.extract(target);
    if (entries.empty()) return;
    for (const auto& entry : entries.mapped()) entry->removed = true;
}

void Scheduler::setPaused(const Object* target, bool paused) {
    const auto entries = byTarget_.find(target);
    if (entries == byTarget_.end()) return;
    for (const auto& entry : entries->second) entry->paused = paused;
}

void Scheduler::update(float elapsed) {
    // Posted work goes first, so timers that it sets join this frame. Timers set by the callbacks
    // below wait for the next update.
    runPosted();
    takeArrivals();
    for (const auto& entry : order_) {
        // Checked just before each call, because an earlier callback may have removed or paused
        // this entry.
        if (!entry->removed && !entry->paused) run(*entry, elapsed);
    }
}

void Scheduler::run(Entry& entry, float elapsed) {
    const Ref<Object> keeper(entry.target);
    if (entry.isUpdate()) {
        entry.timer(elapsed);
        return;
    }
    // The time of the frame in which a timer was set doesn't count for the timer. That frame may have taken long, for
    // example to build a screen.
    if (entry.started) entry.waited += elapsed;
    entry.started = true;
    // A long frame may owe several calls. With an interval of 0.5 and 1.2 seconds waited, the
    // timer is called twice with 0.5 each, and 0.2 is left for later. A callback that removes or
    // pauses its own timer ends the loop.
    while (!entry.removed && !entry.paused) {
        const float wait = entry.firstWait > 0 ? entry.firstWait : entry.interval;
        if (entry.waited < wait) return;
        entry.waited = wait > 0 ? entry.waited - wait : 0;
        entry.firstWait = 0;
        // Removed before its last call, because the call may set a timer of the same name.
        if (entry.repeat == 0) remove(entry.target, entry.name);
        // A negative count is left alone and so repeats forever. A count of 2 gives three calls.
        if (entry.repeat > 0) --entry.repeat;
        entry.timer(wait > 0 ? wait : elapsed);
        // Without an interval the wait is always met, so the loop would never end. Such a timer
        // gets one call per frame.
        if (entry.interval <= 0) return;
    }
}

void Scheduler::takeArrivals() {
    std::erase_if(order_, [](const auto& entry) { return entry->removed; });
    for (auto& entry : std::exchange(arrivals_, {})) {
        if (entry->removed) continue;
        // A new update goes behind the older updates but before the first timer.
        const auto place = entry->isUpdate() ? std::ranges::find(order_, false, &Entry::isUpdate) : order_.end();
        order_.insert(place, std::move(entry));
    }
}

void Scheduler::runPosted() {
    std::vector<std::function<void()>> posted;
    {
        std::lock_guard guard(postedLock_);
        // The lock covers only the swap. Work can thus post more work without a deadlock, and that
        // runs at the next update.
        posted.swap(posted_);
    }
    for (const auto& work : posted) work();
}

// Entries are only flagged here, and the running order stays untouched until the next `update`.
void Scheduler::clear() {
    while (!byTarget_.empty()) unscheduleAll(byTarget_.begin()->first);
    std::lock_guard guard(postedLock_);
    posted_.clear();
}

void Scheduler::performOnMainThread(std::function<void()> work) {
    std::lock_guard guard(postedLock_);
    posted_.push_back(std::move(work));
}

}  // namespace engine
