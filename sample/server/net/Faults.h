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

/// How the server can go wrong instead of answering.
enum class Fault {
    None,
    Slow,     ///< answers late
    Refuse,   ///< says no: a refusal, an error 503, or a port where nobody listens
    Twice,    ///< answers a request, and says it again
    Silent,   ///< says nothing
    Cut,      ///< hangs up in the middle of its answer
    Rubbish,  ///< answers something that nobody can read
};

/// Where the server goes wrong at the moment. A step is the name of a web page ("login.do"), of a request
/// ("LoadGameRoleData"), or "connect", which can only be refused. Usable from any thread.
class Faults {
public:
    using Delay = std::chrono::milliseconds;

    /// How late a slow answer is that has no delay of its own.
    explicit Faults(Delay usualDelay) : usualDelay_(usualDelay) {}

    void set(const std::string& step, Fault fault, std::optional<Delay> delay = {}) {
        const std::lock_guard guard(lock_);
        faults_[step] = {fault, delay.value_or(usualDelay_)};
    }
    /// Also lets go what is held back.
    void clear() {
        const std::lock_guard guard(lock_);
        faults_.clear();
        ++timesCleared_;
    }
    Fault at(const std::string& step) const {
        const std::lock_guard guard(lock_);
        return find(step);
    }
    /// How late an answer of a slow step is.
    Delay delayOf(const std::string& step) const {
        const std::lock_guard guard(lock_);
        const auto found = faults_.find(step);
        return found == faults_.end() ? usualDelay_ : found->second.delay;
    }

    /// Holds an answer back for so long by the game's clock.
    void hold(const std::string& step, Clock::duration length) { hold(step, Clock::now() + length, false); }
    /// Holds an answer back as long as its step is silent.
    void holdWhileSilent(const std::string& step) { hold(step, Clock::time_point::max(), true); }
    /// Whether an answer of this step is held back now.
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
            // Nobody tells when the game's clock moves on.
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
