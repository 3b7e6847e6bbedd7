/*
 * Checks that a count set for a key reaches the buttons registered under it and no others, and
 * that a button leaves its manager on removal or destruction.
 */
#include "Component/RZControlButtonNumberManager.h"

#include <gtest/gtest.h>

namespace {

struct Button : RZNumberBadge {
    int count = -1;
    void setNewCount(int value) override { count = value; }
};

}  // namespace

TEST(ButtonNumbers, ReachEveryButtonOfTheirKey) {
    RZControlButtonNumberManager numbers;
    numbers.setControler("mail", 3);  // nobody shows it yet
    Button first, other;
    numbers.setControler("mail", &first, 1);
    numbers.setControler("cards", &other, 4);
    {
        Button second;
        // Registering a button twice mustn't store it twice: one removal resets it to 0, and the 7
        // set afterwards passes it by.
        for (int i = 0; i < 2; ++i) numbers.setControler("mail", &second, 2);
        EXPECT_EQ(first.count, 2);
        numbers.removeControler("mail", &second);
        numbers.setControler("mail", 7);
        EXPECT_EQ(second.count, 0);
    }
    EXPECT_EQ(first.count, 7);
    EXPECT_EQ(other.count, 4);
}

TEST(ButtonNumbers, ForgetAButtonThatIsGone) {
    auto* numbers = RZControlButtonNumberManager::sharedInstance();
    {
        Button shortLived;
        // The button dies while registered with a manager that outlives it. The next call would
        // write to a dead object if the manager still held it.
        numbers->setControler("mail", &shortLived, 1);
    }
    numbers->setControler("mail", 2);
}
