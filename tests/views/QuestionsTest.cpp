/*
 * Checks how the game keeps track of questions it has put to the server. A test asks with `ask`,
 * plays the server by delivering a response through `hear`, and lets game time pass with `wait`.
 * The callbacks made by `question` append to `story`, so one string shows which question ended,
 * how, and in what order. Later tests look at what the player sees meanwhile: the notice about a
 * missing answer, the offer of a new login, and buttons that stay disabled. Nothing answers by
 * itself, so a question stays open until the test delivers a message, lets time run out or clears
 * it.
 */
#include "Component/Buttons.h"
#include "Data/RZResourceManager.h"
#include "Protocol/MysteryShopBuyResponse.h"
#include "Protocol/MysteryShopReflashRequest.h"
#include "Protocol/MysteryShopReflashResponse.h"
#include "Protocol/UseItemResponse.h"
#include "Socket/SentRequests.h"
#include "Socket/SocketHub.h"
#include "Views/framework/Questions.h"
#include "host/driver/SceneTree.h"
#include "tests/support/GameStage.h"

#include <gtest/gtest.h>

namespace {

using Bought = RZ::MysteryShopBuyResponse;
using Changed = RZ::MysteryShopReflashResponse;
using Used = RZ::UseItemResponse;

class Questions : public testing::Test {
protected:
    /// A question whose callbacks note in the story which answer came, or that none came in time.
    Question question(const std::string& name, const std::string& key = "", float patience = 5) {
        // The name is captured by value because the callbacks run long after this call has
        // returned. A question with an empty key doesn't block another one, while a patience of 0
        // sets no limit.
        return {.key = key,
                .answers = {[this, name](const Bought&) { story += name + " bought, "; },
                            [this, name](const Changed&) { story += name + " changed, "; }},
                .patience = patience,
                .onNoAnswer = [this, name] { story += name + " silent, "; }};
    }
    void ask(const Question& question, engine::Object* owner = nullptr) {
        // The request is the same for each question, so a test can tell them apart only by key,
        // patience, answers and order.
        askServer(RZ::MysteryShopReflashRequest{}, question, owner);
    }
    template <class Response>
    void hear() {
        Response response;
        RZ::deliver(response);
    }
    // Counts 60 frames to a second and drops fractions of a frame: 4.8 s are 288 frames, and
    // another 0.4 s are 24, which makes 5.2 s.
    void wait(float seconds) { stage.run(static_cast<int>(seconds * 60)); }
    static bool isSilenceTold() {
        return host::findLabel([](const std::string& label) { return label.find("没有回音") != label.npos; })
            .has_value();
    }

    GameStage stage;
    std::string story;
};

// Each case plays a scene and compares the whole story, so an extra, missing or misplaced callback
// fails it.
TEST_F(Questions, EachQuestionEndsOnceWithAnAnswerOrATimeout) {
    const struct {
        const char* name;
        std::function<void()> play;
        const char* story;
    } cases[] = {
        {"any of its classes ends it",
         [&] {
             // `Used` isn't among the question's answers and passes by. `Changed` ends the
             // question, so neither the later `Bought` nor the 6 s, which exceed the patience of
             // 5, may add anything.
             ask(question("a"));
             hear<Used>();
             hear<Changed>();
             hear<Bought>();
             wait(6);
         },
         "a changed, "},
        {"in order within a class",
         [&] {
             // One message ends one question, the oldest first. The third message finds nobody
             // waiting.
             ask(question("a"));
             ask(question("b"));
             hear<Bought>();
             hear<Bought>();
             hear<Bought>();
         },
         "a bought, b bought, "},
        {"silence, with a late answer",
         [&] {
             // Looks just before and just after the limit of 5 s, at 4.8 and 5.2. The answer that
             // comes after the timeout must not be told as well.
             ask(question("a"));
             wait(4.8f);
             EXPECT_EQ(story, "");
             wait(0.4f);
             hear<Bought>();
             wait(6);
         },
         "a silent, "},
        {"without a patience, however late the answer comes",
         [&] {
             ask(question("a", "coins", 0));
             wait(100);
             EXPECT_TRUE(isAsked("coins"));
             hear<Bought>();
             EXPECT_FALSE(isAsked("coins"));
         },
         "a bought, "},
        {"each with its patience",
         [&] {
             // After 2 s only the patience of 1 has run out, so the message goes to the older
             // question, which may wait 3 s.
             ask(question("a", "", 3));
             ask(question("b", "", 1));
             wait(2);
             hear<Bought>();
         },
         "b silent, a bought, "},
        {"sooner after the first notice",
         [&] {
             // The first notice cuts the remaining wait to 20 s, and the second, 15 s later, must
             // not start it anew: the question is still open at 19.8 s after the first notice and
             // has ended at 20.2 s.
             Question slow = question("a", "", 60);
             slow.patienceAfterNotice = 20;
             ask(slow);
             hear<RZ::NoticeResponse>();
             wait(15);
             hear<RZ::NoticeResponse>();
             wait(4.8f);
             EXPECT_EQ(story, "");
             wait(0.4f);
         },
         "a silent, "},
        {"one at a time of a key",
         [&] {
             // "b" is dropped because "a" holds the same key, while "c" has a key of its own. Once
             // "a" is answered the key is free, so "d" is accepted and queues behind "c".
             ask(question("a", "coins"));
             ask(question("b", "coins"));
             ask(question("c", "cards"));
             hear<Bought>();
             ask(question("d", "coins"));
             hear<Bought>();
             hear<Bought>();
         },
         "a bought, c bought, d bought, "},
        {"one that wasn't meant leaves the message to the next",
         [&] {
             bool isMeant = false;
             Question picky = question("a", "coins");
             // An answer that returns false keeps its question open and passes the message on. The
             // first message therefore reaches "b", the second nobody, and the third ends "a".
             picky.answers = {[&](const Bought&) {
                 if (isMeant) story += "a meant, ";
                 return isMeant;
             }};
             ask(picky);
             ask(question("b"));
             hear<Bought>();
             hear<Bought>();
             EXPECT_TRUE(isAsked("coins"));
             isMeant = true;
             hear<Bought>();
         },
         "b bought, a meant, "},
        {"the next one asked by an answer waits for its own",
         [&] {
             Question first = question("a", "coins");
             // The key must be free before the callback runs, or "b" would be dropped as a
             // duplicate. The message being handled must not reach "b" either, which waits for the
             // second one.
             first.answers = {[&](const Bought&) {
                 story += "a, ";
                 ask(question("b", "coins"));
             }};
             ask(first);
             hear<Bought>();
             EXPECT_TRUE(isAsked("coins"));
             hear<Bought>();
         },
         "a, b bought, "},
        {"nothing is told to somebody who was thrown out",
         [&] {
             ask(question("a", "coins"));
             // Clearing the shared layer ends open questions without calling their answers or
             // `onNoAnswer`.
             LoadingLayer::clearSharedInstance();
             EXPECT_FALSE(isAsked("coins"));
             hear<Bought>();
             wait(6);
         },
         ""},
    };
    for (const auto& [name, play, expected] : cases) {
        SCOPED_TRACE(name);
        story.clear();
        play();
        EXPECT_EQ(story, expected);
        // Keeps a question that a failed case left open from taking the next case's messages.
        forgetQuestions();
    }
}

TEST_F(Questions, AClosedPageGetsNoAnswer) {
    auto page = engine::Ref<engine::Node>::adopt(new engine::Node);
    ask(question("gone", "coins"), page.get());
    ask(question("next"));
    // The closed page's question keeps its key and its place in the queue. The first message is
    // used up by it in silence, and only the second reaches "next"; otherwise "next" would get an
    // answer that belongs to the earlier request.
    page.reset();
    EXPECT_TRUE(isAsked("coins"));
    hear<Bought>();
    EXPECT_FALSE(isAsked("coins"));
    hear<Bought>();
    EXPECT_EQ(story, "next bought, ");
}

TEST_F(Questions, SeveralMissingAnswersAreToldOnce) {
    for (const char* name : {"a", "b"}) {
        // The keys differ, because a second question with the same key wouldn't be asked at all.
        ask(question(name, name, 0));
        wait(0.3f);
    }
    // By now the questions are 5.6 s and 5.3 s old, so both are due for the notice.
    wait(5);
    int texts = 0;
    host::findLabel([&](const std::string& label) {
        if (label.find("没有回音") != label.npos) ++texts;
        // Returning false makes the search go on through the remaining labels, so that it counts
        // them.
        return false;
    });
    EXPECT_EQ(texts, 1);
}

TEST_F(Questions, AMissingAnswerIsToldAfter5SecondsEvenIfTheGameWaitsLonger) {
    Question slow = question("a", "coins", 20);
    // Without a callback of its own, the question leaves it to the game to tell the player. That
    // happens after 5 s whatever the patience is, and the question stays open for a later answer.
    slow.onNoAnswer = {};
    ask(slow);
    wait(5.5f);
    EXPECT_TRUE(isSilenceTold());
    hear<Bought>();
    EXPECT_EQ(story, "a bought, ");
}

TEST_F(Questions, ANewLoginIsOfferedEvery20SecondsUntilTheAnswerComes) {
    const auto offers = [] {
        return host::findLabel([](const auto& label) { return label == "重新连接"; }).has_value();
    };
    // Counted as a difference, since requests may have been sent before this test.
    const int requests = RZ::countSent(RZ::MysteryShopReflashRequest::code);
    ask(question("a", "coins", 0));
    wait(10);
    ask(question("b", "cards", 0));
    wait(9);
    EXPECT_FALSE(offers());
    wait(2);
    // "coins" is now 21 s old and "cards" 11 s. The answer goes to the older "coins" and must
    // close the offer although "cards" is still open.
    EXPECT_TRUE(offers());
    hear<Bought>();
    wait(1);
    EXPECT_FALSE(offers()) << "the answer has come, but the offer is still open";
    wait(9);
    // "cards" has its own clock: it is 21 s old here, though the last offer appeared only about 10
    // s ago.
    EXPECT_TRUE(offers());
    // Only the two questions were sent; waiting and offering a login repeat no request.
    EXPECT_EQ(RZ::countSent(RZ::MysteryShopReflashRequest::code), requests + 2);
}

TEST_F(Questions, AButtonIsDisabledWhileItsQuestionIsUnanswered) {
    const auto sheet =
        RZResourceManager::sharedInstance()->loadResourceData("iphone/ui/ui-common.pvr.ccz", kUnitSpriteSheet, "");
    bool isOpen = true;
    const auto addButton = [&] {
        auto* button = createStrokeButton({}, {});
        engine::Director::shared().getRunningScene()->addChild(button);
        // The button is enabled only while no question with this key is open and the condition
        // holds.
        return disableWhileAsked(button, "coins", [&] { return isOpen; });
    };
    const engine::Ref<RZControlButton> first = addButton();
    ask(question("a", "coins"));
    stage.run(1);
    EXPECT_FALSE(first->isEnabled());
    const engine::Ref<RZControlButton> later = addButton();
    // No frame has run since the button was added, so it must be disabled at once and not at the
    // next update.
    EXPECT_FALSE(later->isEnabled()) << "a button that was added later is enabled";
    // The answer alone isn't enough: the condition still says no, so the button stays disabled.
    // When the condition changes without any message, one frame suffices to enable both buttons.
    isOpen = false;
    hear<Bought>();
    stage.run(1);
    EXPECT_FALSE(first->isEnabled());
    isOpen = true;
    stage.run(1);
    EXPECT_TRUE(first->isEnabled() && later->isEnabled());
}

}  // namespace
