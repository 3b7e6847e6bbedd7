#include "tests/choices/ChoicesTest.h"

TEST_P(OtherServers, AServerThatAnswersDifferentlyIsUnderstood) {
    // In seconds. Longer than the game waits for most answers, which is 5 seconds.
    constexpr int kPatience = 7;
    const AnswerChoice& choice = GetParam();
    goHome();
    if (choice.page) open(choice.page());
    if (choice.choose) choice.choose(server());
    play(choice.script);
    EXPECT_TRUE(!choice.isRight || comes(choice.isRight, kPatience));
    EXPECT_FALSE(comes([] { return shows("没有回音"); }, kPatience));
    if (HasFailure()) shoot(std::string("choices/") + choice.name);
}
