#include "tests/bench/Bounds.h"

#include <cstdio>
#include <string_view>

namespace {

/// Newer versions of the benchmark library have `skipped` in place of `error_occurred`.
template <class Run>
bool hasFailed(const Run& run) {
    if constexpr (requires { run.error_occurred; }) {
        return run.error_occurred;
    } else {
        return run.skipped != 0;
    }
}

/// Prints the results as usual, and notes whether a benchmark has failed or taken longer than it may.
class BoundsReporter : public benchmark::ConsoleReporter {
public:
    explicit BoundsReporter(bool hasBounds) : hasBounds_(hasBounds) {}

    void ReportRuns(const std::vector<Run>& runs) override {
        ConsoleReporter::ReportRuns(runs);
        for (const Run& run : runs) {
            const auto most = run.counters.find("most_ms");
            const double milliseconds =
                run.GetAdjustedCPUTime() * 1e3 / benchmark::GetTimeUnitMultiplier(run.time_unit);
            const bool tooSlow = hasBounds_ && most != run.counters.end() && milliseconds > most->second;
            if (!tooSlow && !hasFailed(run)) continue;
            if (tooSlow) {
                std::printf("%s took %.3g ms, and may take %.3g\n", run.benchmark_name().c_str(), milliseconds,
                            static_cast<double>(most->second));
            }
            failed = true;
        }
    }

    bool failed = false;

private:
    bool hasBounds_;
};

}  // namespace

/// With --once, each benchmark runs only once, to see that it still works. Its time isn't checked then.
int main(int count, char** arguments) {
    const bool once = count == 2 && arguments[1] == std::string_view("--once");
    char shortest[] = "--benchmark_min_time=0";
    if (once) arguments[1] = shortest;
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    BoundsReporter reporter(!once);
    benchmark::RunSpecifiedBenchmarks(&reporter);
    return reporter.failed;
}
