#pragma once

#include <benchmark/benchmark.h>

/// The most processor time that one round of a benchmark may take, in milliseconds.
inline void allowMilliseconds(benchmark::State& state, double most) {
    state.counters["most_ms"] = most;
}
