#include "Utils/Time.h"

#include <gtest/gtest.h>

/// The host's own, by the name of one of the game's.
std::int64_t getTimeMillis() {
    return 0;
}

TEST(Host, MayHaveFunctionsByTheNamesOfTheGames) {
    EXPECT_GT(deadlineMillis(1), 1000);
}
