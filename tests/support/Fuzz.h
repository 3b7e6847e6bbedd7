#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>
#include <iostream>
#include <random>

/// Runs rounds that differ by their random numbers: a few, or as many as fit into FUZZ_SECONDS. They are the same ones
/// each time, so what fails once can be looked at again: FUZZ_SEED names the round to begin with.
template <class Round>
void fuzz(unsigned fewRounds, Round round) {
    const char* seconds = std::getenv("FUZZ_SECONDS");
    const char* first = std::getenv("FUZZ_SEED");
    const unsigned begin = first ? static_cast<unsigned>(std::atoi(first)) : 1;
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds ? std::atoi(seconds) : 0);
    for (unsigned seed = begin; seconds ? std::chrono::steady_clock::now() < end : seed < begin + fewRounds; ++seed) {
        std::cout << "seed " << seed << '\r' << std::flush;  // the last word of a round that crashes
        std::mt19937 random(seed);
        round(random);
        if (testing::Test::HasFailure()) return;
    }
}
