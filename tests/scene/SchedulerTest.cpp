/*
 * Checks when timers, updates and work from other threads run. The callbacks add words to `story`,
 * and `run` plays frames of the given lengths and puts a | after each, so "|b||" means that "b"
 * ran in the second of three frames. The timers belong to `node`, which the constructor adds to
 * the running scene, because a node outside of it gets no calls.
 */
#include "tests/support/StageTest.h"

#include <thread>

using namespace engine;

namespace {

class SchedulerTest : public StageTest {
protected:
    SchedulerTest() { scene().addChild(node.get()); }

    /// Runs frames of these lengths. Returns what the timers have added to the story, with a | after each frame.
    std::string run(std::initializer_list<float> frames) {
        std::string all;
        for (const float elapsed : frames) {
            director.mainLoop(elapsed);
            all += std::exchange(story, "") + '|';
        }
        return all;
    }
    Node::Timer tell(const char* word) {
        return [this, word](float) { story += word; };
    }

    Ref<Node> node = Node::create();
    std::string story;
};

}  // namespace

TEST_F(SchedulerTest, TimersRunAtTheirInterval) {
    node->schedule("a", tell("a"), 1);
    // The first frame only starts the timer, so its 9 seconds don't count. After 0.6 + 0.6 = 1.2
    // seconds the timer runs and keeps the 0.2 left over, so it is due again after 0.6 + 0.2 more.
    // A frame of 3 seconds makes up for three calls.
    EXPECT_EQ(run({9, 0.6f, 0.6f, 0.6f, 0.2f, 3}), "||a||a|aaa|") << "the timer ran too early or too late";
    node->unscheduleAll();
    node->schedule("b", tell("b"), 1, 1, 0.25f);
    // One repetition means two calls: the first after the delay of 0.25 seconds, the second an
    // interval later. Even 5 more seconds bring no third.
    EXPECT_EQ(run({0, 0.25f, 0.75f, 0.25f, 5}), "|b||b||");
    node->scheduleOnce("c", tell("c"), 0.5f);
    EXPECT_EQ(run({0, 0.5f, 0.5f}), "|c||");
    node->schedule("d", tell("d"));
    // Without an interval, the timer runs once in every frame, however long, and already in the
    // first.
    EXPECT_EQ(run({0, 5}), "d|d|");
}

TEST_F(SchedulerTest, ATimerSetAgainReplacesTheOldOne) {
    node->schedule("a", tell("a"), 1);
    EXPECT_EQ(run({0, 1, 0.5f}), "|a||");
    node->schedule("a", tell("b"), 2);
    // The old timer was halfway through its second. The new one starts from zero and needs its
    // full 2 seconds.
    EXPECT_EQ(run({0, 1.5f, 0.5f, 2}), "||b|b|");
    node->scheduleOnce("a", tell("c"), 1);
    EXPECT_EQ(run({0, 0.5f, 0.5f, 1}), "||c||");

    node->scheduleOnce("a", tell("d"), 1);
    EXPECT_EQ(run({0, 0.5f}), "||");
    node->scheduleOnce("a", tell("e"), 2);
    // "d" is replaced before it was due, so it never runs.
    EXPECT_EQ(run({0, 1, 1}), "||e|");
}

TEST_F(SchedulerTest, ATimersCallbackMayAddAndRemoveTimers) {
    node->schedule("first", [&](float) {
        story += "1";
        node->unschedule("first");
        node->unschedule("second");
        node->schedule("third", tell("3"));
    });
    node->schedule("second", tell("2"));
    // "second" is removed before its turn in the same frame. "third" is set during that frame and
    // has to wait for the next one.
    EXPECT_EQ(run({0, 0}), "1|3|");
    node->unscheduleAll();

    int rounds = 0;
    const Node::Timer again = [&](float) {
        story += "x";
        // This sets a timer under the name of the one whose only call is just ending. The end of
        // the old timer must not remove the new one.
        if (++rounds < 3) node->scheduleOnce("again", tell("y"), 1);
    };
    node->scheduleOnce("again", again, 1);
    EXPECT_EQ(run({0, 1, 0, 1}), "|x||y|") << "the last call of a timer couldn't set the next timer";

    // A timer's callback may release the timer's own node.
    node->schedule("end", [&](float) {
        node->removeFromParent();
        // The callback still writes to the story after this, so it must stay alive until it
        // returns, even without its node.
        node.reset();
        story += "e";
    });
    EXPECT_EQ(run({0, 0}), "e||");
}

TEST_F(SchedulerTest, UpdatesRunBeforeTimersInTheOrderInWhichTheyWereSet) {
    struct Teller : Node {
        void update(float elapsed) override { *story += name + std::to_string(static_cast<int>(elapsed)); }
        std::string* story = nullptr;
        std::string name;
    };
    node->schedule("timer", tell("t"));
    for (const char* name : {"a", "b"}) {
        auto* teller = autoreleased(new Teller);
        teller->story = &story;
        teller->name = name;
        scene().addChild(teller);
        teller->scheduleUpdate();
        // The second call must have no effect, or each name would appear twice in a frame.
        teller->scheduleUpdate();
        director.mainLoop(0);
    }
    story.clear();
    EXPECT_EQ(run({1, 2}), "a1b1t|a2b2t|");
}

TEST_F(SchedulerTest, WorkFromOtherThreadsRunsOnTheMainThread) {
    const auto main = std::this_thread::get_id();
    std::thread([&] {
        director.scheduler().performOnMainThread([&] { story += std::this_thread::get_id() == main ? "main" : "?"; });
    }).join();
    EXPECT_EQ(run({0, 0}), "main||");
}
