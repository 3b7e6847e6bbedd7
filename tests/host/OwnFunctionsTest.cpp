#include "Utils/Time.h"

#include <gtest/gtest.h>

/// A host's own function with the same name as one of the game's. The game must not call it.
std::int64_t getTimeMillis() {
    return 0;
}

TEST(Host, ItsFunctionsDontReplaceGameFunctionsOfTheSameName) {
    EXPECT_GT(deadlineMillis(1), 1000);
}
