#pragma once

#include "sample/server/world/Clock.h"

#include <algorithm>
#include <chrono>
#include <list>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

namespace practice {

/// How the server can misbehave instead of answering as usual.
enum class Fault {
    None,
    Slow,     ///< answers late
    Refuse,   ///< sends a refusal or an HTTP error 503, or closes the port
    Twice,    ///< sends the answer twice; a web page sends it once
    Silent,   ///< sends no answer
    Cut,      ///< closes the connection in the middle of its answer
    Rubbish,  ///< sends bytes that can't be read
};

/// The faults that are set now, by step. A step is the name of a web page ("login.do"), the name of a request
/// ("LoadGameRoleData"), or "connect", which can only be refused. Usable from any thread.
class Faults {
public:
    using Delay = std::chrono::milliseconds;

    /// `usualDelay` is for slow answers for which no delay is set.
    explicit Faults(Delay usualDelay) : usualDelay_(usualDelay) {}

    void set(const std::string& step, Fault fault, std::optional<Delay> delay = {}) {
        const std::lock_guard guard(lock_);
        faults_[step] = {fault, delay.value_or(usualDelay_)};
    }
    /// Removes all faults, and releases the answers that are held back.
    void clear() {
        const std::lock_guard guard(lock_);
        faults_.clear();
        ++timesCleared_;
    }
    Fault at(const std::string& step) const {
        const std::lock_guard guard(lock_);
        return find(step);
    }
    /// By how much the answers at a slow step are delayed.
    Delay delayOf(const std::string& step) const {
        const std::lock_guard guard(lock_);
        const auto found = faults_.find(step);
        return found == faults_.end() ? usualDelay_ : found->second.delay;
    }

    /// Blocks the calling thread for this time, measured with the game's clock, so that its answer is late.
    void hold(const std::string& step, Clock::duration length) { hold(step, Clock::now() + length, false); }
    /// Blocks the calling thread while the step's fault is Silent.
    void holdWhileSilent(const std::string& step) { hold(step, Clock::time_point::max(), true); }
    /// Whether the answer to this step is being held back now.
    bool isHeld(const std::string& step) const {
        const std::lock_guard guard(lock_);
        return std::ranges::any_of(held_, [&](const Held& each) { return each.step == step && isHeld(each); });
    }

private:
    struct Wrong {
        Fault fault;
        Delay delay;
    };
    struct Held {
        std::string step;
        Clock::time_point end;
        bool isSilent;
        int timesCleared;
    };

    void hold(const std::string& step, Clock::time_point end, bool isSilent) {
        std::unique_lock guard(lock_);
        const auto held = held_.insert(held_.end(), {step, end, isSilent, timesCleared_});
        while (isHeld(*held)) {
            // Polls, since the game's clock has no way to wake this thread.
            guard.unlock();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            guard.lock();
        }
        held_.erase(held);
    }
    bool isHeld(const Held& answer) const {
        return answer.timesCleared == timesCleared_ && Clock::now() < answer.end &&
               (!answer.isSilent || find(answer.step) == Fault::Silent);
    }
    Fault find(const std::string& step) const {
        const auto found = faults_.find(step);
        return found == faults_.end() ? Fault::None : found->second.fault;
    }

    const Delay usualDelay_;
    mutable std::mutex lock_;
    std::map<std::string, Wrong> faults_;
    std::list<Held> held_;
    int timesCleared_ = 0;
};

}  // namespace practice
