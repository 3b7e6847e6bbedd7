#pragma once

#include "engine/base/Log.h"

#include <system_error>
#include <thread>
#include <utility>

namespace engine {

// A phone that is short of memory refuses threads. Whoever asks for one has a way to go on without it.

/// A thread for this work. It isn't joinable when the system has refused it, which the log tells.
template <class Work>
std::thread startThread(Work work) {
    try {
        return std::thread(std::move(work));
    } catch (const std::system_error& refusal) {
        log("No thread: %s", refusal.what());
        return {};
    }
}

/// The same for a thread that nobody waits for. False when it was refused.
template <class Work>
bool runAside(Work work) {
    std::thread thread = startThread(std::move(work));
    if (!thread.joinable()) return false;
    thread.detach();
    return true;
}

}  // namespace engine
