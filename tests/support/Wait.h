#pragma once

#include <chrono>
#include <thread>

/// Waits until `condition` returns true. Returns false if that takes longer than `patience`.
template <class Condition>
bool waitUntil(Condition condition, std::chrono::seconds patience = std::chrono::seconds(60)) {
    const auto deadline = std::chrono::steady_clock::now() + patience;
    while (!condition()) {
        if (std::chrono::steady_clock::now() > deadline) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
