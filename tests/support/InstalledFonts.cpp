#include "host/driver/InstalledFonts.h"

#include <gtest/gtest.h>

namespace {

/// Gives the engine the computer's fonts before the first test, since many tests show texts without a host.
class InstalledFonts : public testing::Environment {
    void SetUp() override { engine::Fonts::shared().setInstalled(host::installedFonts()); }
};
[[maybe_unused]] const auto* const registered = testing::AddGlobalTestEnvironment(new InstalledFonts);

}  // namespace
