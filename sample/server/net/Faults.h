#pragma once

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <string>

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
    explicit Faults(std::chrono::milliseconds delay) : delay(delay) {}

    void set(const std::string& step, Fault fault) {
        const std::lock_guard guard(lock_);
        faults_[step] = fault;
        changed_.notify_all();
    }
    void clear() {
        const std::lock_guard guard(lock_);
        faults_.clear();
        changed_.notify_all();
    }
    Fault at(const std::string& step) const {
        const std::lock_guard guard(lock_);
        return find(step);
    }
    /// Returns once the step has another fault or none.
    void waitWhile(const std::string& step, Fault fault) {
        std::unique_lock guard(lock_);
        changed_.wait(guard, [&] { return find(step) != fault; });
    }

    /// How late a slow answer is.
    const std::chrono::milliseconds delay;

private:
    Fault find(const std::string& step) const {
        const auto found = faults_.find(step);
        return found == faults_.end() ? Fault::None : found->second;
    }

    mutable std::mutex lock_;
    std::condition_variable changed_;
    std::map<std::string, Fault> faults_;
};

}  // namespace practice
