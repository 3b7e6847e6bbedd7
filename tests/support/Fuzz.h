#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>
#include <iostream>
#include <random>

/// Calls `round` again and again, each time with another random generator: `fewRounds` times, or for FUZZ_SECONDS if
/// that is set. The seeds are always 1, 2, 3 and so on, so a failure can be repeated: FUZZ_SEED sets the first one.
template <class Round>
void fuzz(unsigned fewRounds, Round round) {
    const char* seconds = std::getenv("FUZZ_SECONDS");
    const char* first = std::getenv("FUZZ_SEED");
    const unsigned begin = first ? static_cast<unsigned>(std::atoi(first)) : 1;
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds ? std::atoi(seconds) : 0);
    for (unsigned seed = begin; seconds ? std::chrono::steady_clock::now() < end : seed < begin + fewRounds; ++seed) {
        std::cout << "seed " << seed << '\r' << std::flush;  // so that the output of a crash ends with its seed
        std::mt19937 random(seed);
        round(random);
        if (testing::Test::HasFailure()) return;
    }
}
