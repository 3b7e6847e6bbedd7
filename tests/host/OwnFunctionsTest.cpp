#include "Utils/Time.h"

#include <gtest/gtest.h>

/// The game has a function with the same name. It must not call this function of the host.
std::int64_t getTimeMillis() {
    return 0;
}

TEST(Host, ItsFunctionsDontReplaceGameFunctionsOfTheSameName) {
    EXPECT_GT(deadlineMillis(1), 1000);
}
