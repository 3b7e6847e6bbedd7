#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>
#include <random>

/// Runs rounds that differ by their random numbers: the same few each time, or new ones for as long as FUZZ_SECONDS
/// says.
template <class Round>
void fuzz(unsigned fewRounds, Round round) {
    const char* seconds = std::getenv("FUZZ_SECONDS");
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds ? std::atoi(seconds) : 0);
    const unsigned first = seconds ? std::random_device()() : 1;
    for (unsigned seed = first; seconds ? std::chrono::steady_clock::now() < end : seed < first + fewRounds; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        std::mt19937 random(seed);
        round(random);
        if (testing::Test::HasFailure()) return;
    }
}
