#pragma once

#include "engine/base/Log.h"

#include <system_error>
#include <thread>
#include <utility>

namespace engine {

// A phone that is short of memory may refuse a new thread. Callers must be able to go on without one.

/// Starts a thread that does this work. If the system refuses, the log says so, and the thread isn't joinable.
template <class Work>
std::thread startThread(Work work) {
    try {
        return std::thread(std::move(work));
    } catch (const std::system_error& refusal) {
        log("No thread: %s", refusal.what());
        return {};
    }
}

/// Does the work on a thread that nobody waits for. False if the system refuses the thread.
template <class Work>
bool runDetached(Work work) {
    std::thread thread = startThread(std::move(work));
    if (!thread.joinable()) return false;
    thread.detach();
    return true;
}

}  // namespace engine
