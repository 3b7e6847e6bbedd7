#pragma once

#include <benchmark/benchmark.h>

/// Sets how many milliseconds of processor time one round of a benchmark may take.
inline void allowMilliseconds(benchmark::State& state, double most) {
    state.counters["most_ms"] = most;
}
