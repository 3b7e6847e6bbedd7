#pragma once

#include "engine/base/Object.h"

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Node;

/// Calls nodes back over time. What is left of an interval carries over to the next call; cancelling or
/// adding inside a call is safe, and a node stays alive through its own call. Used through `Node`'s
/// timers, and directly by objects that stand on no stage.
class Scheduler {
public:
    using Timer = std::function<void(float elapsed)>;
    static constexpr int kForever = -1;

    void schedule(Object* target, std::string name, Timer timer, float interval, int repeat, float delay, bool paused);
    void unschedule(const Object* target, std::string_view name);
    bool isScheduled(const Object* target, std::string_view name) const;
    void scheduleUpdate(Object* target, Timer update, int priority, bool paused);
    void unscheduleUpdate(const Object* target);
    void unscheduleAll(const Object* target);
    void pauseTarget(const Object* target);
    void resumeTarget(const Object* target);

    void update(float elapsed);
    void clear();

    /// Runs `work` on the main thread at the next update. The one operation for any thread.
    void performOnMainThread(std::function<void()> work);

private:
    struct Entry {
        const Object* key = nullptr;
        std::string name;
        Timer timer;
        bool everyFrame = false;
        int priority = 0;
        float interval = 0;
        float delay = 0;
        int repeat = kForever;
        float waited = 0;
        bool paused = false;
        bool removed = false;
        bool started = false;
    };
    std::vector<std::shared_ptr<Entry>> entries_;
    std::mutex postedLock_;
    std::vector<std::function<void()>> posted_;
};

}  // namespace engine
