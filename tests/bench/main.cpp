#include "tests/bench/Bounds.h"

#include <cstdio>

namespace {

/// Prints as usual, and notices what took longer than it may.
class BoundsReporter : public benchmark::ConsoleReporter {
public:
    void ReportRuns(const std::vector<Run>& runs) override {
        ConsoleReporter::ReportRuns(runs);
        for (const Run& run : runs) {
            const auto most = run.counters.find("most_ms");
            const double milliseconds =
                run.GetAdjustedCPUTime() * 1e3 / benchmark::GetTimeUnitMultiplier(run.time_unit);
            const bool tooSlow = most != run.counters.end() && milliseconds > most->second;
            if (!tooSlow && !run.error_occurred) continue;
            if (tooSlow) {
                std::printf("%s took %.3g ms, and may take %.3g\n", run.benchmark_name().c_str(), milliseconds,
                            static_cast<double>(most->second));
            }
            failed = true;
        }
    }

    bool failed = false;
};

}  // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    BoundsReporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
    return reporter.failed;
}
