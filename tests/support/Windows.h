#pragma once

#include "engine/base/Geometry.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <vector>

/// What tests that look at every page are played on: a phone; with `./check --pictures` also a tablet and a long phone.
inline auto testWindows() {
    std::vector<engine::Size> windows{{640, 960}};
    if (std::getenv("ALL_WINDOWS")) windows.insert(windows.end(), {{768, 1024}, {1080, 1920}});
    return testing::ValuesIn(windows);
}

/// For tests that only leave pictures of screens which others open, too: none but with `./check --pictures`.
inline auto pictureWindows() {
    return std::getenv("ALL_WINDOWS") ? testWindows() : testing::ValuesIn(std::vector<engine::Size>());
}
