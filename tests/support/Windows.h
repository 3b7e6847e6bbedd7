#pragma once

#include "engine/base/Geometry.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <vector>

/// Window sizes for tests that look at every page: a phone's, and with `./check --pictures` also those of a tablet and
/// a long phone.
inline auto testWindows() {
    std::vector<engine::Size> windows{{640, 960}};
    if (std::getenv("ALL_WINDOWS")) windows.insert(windows.end(), {{768, 1024}, {1080, 1920}});
    return testing::ValuesIn(windows);
}

/// Window sizes for tests that only save pictures, of screens that other tests open anyway: none without `./check
/// --pictures`.
inline auto pictureWindows() {
    return std::getenv("ALL_WINDOWS") ? testWindows() : testing::ValuesIn(std::vector<engine::Size>());
}
