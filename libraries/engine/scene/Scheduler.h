#pragma once

#include "engine/base/Object.h"

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

/// Runs the timers of objects. Time that is left over from an interval counts for the next one. A timer may add and
/// remove timers, and its object stays alive while it runs. Nodes have timer functions of their own, which use the
/// scheduler. Other objects use it directly, and must remove their timers before they are destroyed.
class Scheduler {
public:
    using Timer = std::function<void(float elapsed)>;
    static constexpr int kForever = -1;

    /// Replaces the target's timer of the same name.
    void schedule(Object* target, std::string name, Timer timer, float interval, int repeat, float delay, bool paused);
    void unschedule(const Object* target, std::string_view name);
    bool isScheduled(const Object* target, std::string_view name) const;
    /// Calls `update` in every frame, before all timers. Another call for the same target does nothing.
    void scheduleUpdate(Object* target, Timer update, bool paused);
    void unscheduleAll(const Object* target);
    void setPaused(const Object* target, bool paused);

    void update(float elapsed);
    void clear();

    /// Runs `work` on the main thread at the next update. The only function that other threads may call.
    void performOnMainThread(std::function<void()> work);

private:
    struct Entry {
        Object* target;
        /// Empty for the per-frame update.
        std::string name;
        Timer timer;
        float interval = 0;
        int repeat = kForever;
        float firstWait = 0;
        bool paused = false;
        double waited = 0;
        bool started = false;
        bool removed = false;

        bool isUpdate() const { return name.empty(); }
    };
    using Entries = std::vector<std::shared_ptr<Entry>>;

    Entry* find(const Object* target, std::string_view name) const;
    void add(Entry entry);
    void remove(const Object* target, std::string_view name);
    void runPosted();
    void takeArrivals();
    void run(Entry& entry, float elapsed);

    /// Sorted in the sequence in which they run: the updates, then the timers, both by age. New entries wait in
    /// `arrivals_`, because this list mustn't change while its entries run.
    Entries order_;
    Entries arrivals_;
    std::unordered_map<const Object*, Entries> byTarget_;
    std::mutex postedLock_;
    std::vector<std::function<void()>> posted_;
};

}  // namespace engine
