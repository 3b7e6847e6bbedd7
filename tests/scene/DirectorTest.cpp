/*
 * Checks how the director changes scenes and in which order it does the work of a frame. Scenes,
 * nodes and handlers add short words to one string, `story`. A test asks for a change, then calls
 * `frame`, which runs the main loop once and hands back the words added since the last call, so an
 * expected string shows both what happened and in which order. The director is shared by all tests
 * and is therefore purged after each one.
 */
#include "engine/scene/Director.h"

#include "engine/actions/Actions.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Notes its name in the story when it enters (+), exits (-) and is cleaned up (x).
class Witness : public Scene {
public:
    static Witness* create(std::string name, std::string& story) {
        auto* scene = createObject<Witness>();
        scene->name_ = std::move(name);
        // The scene keeps a plain pointer, so the string must outlive the scene.
        scene->story_ = &story;
        return scene;
    }
    void onEnter() override {
        // The note is made before the base class acts, so it stands ahead of anything that the
        // base class sets off.
        tell("+");
        Scene::onEnter();
    }
    void onExit() override {
        tell("-");
        Scene::onExit();
    }
    void cleanup() override {
        tell("x");
        Scene::cleanup();
    }

private:
    void tell(const char* event) { *story_ += name_ + event + " "; }

    std::string name_;
    std::string* story_ = nullptr;
};

class DirectorTest : public testing::Test {
protected:
    // The director outlives the fixture, but `story` doesn't. Purging here happens while scenes
    // can still write to the string.
    void TearDown() override { director.purge(); }

    /// Runs a frame. Returns what has happened since the last call.
    std::string frame(float elapsed = Director::kFrameInterval) {
        director.mainLoop(elapsed);
        // Empties the story while returning it, so that each expectation sees only its own events.
        return std::exchange(story, "");
    }

    Director& director = Director::shared();
    std::string story;
};

}  // namespace

TEST_F(DirectorTest, PushedAndPoppedScenesEnterAndExitInOrder) {
    director.replaceScene(Witness::create("a", story));
    EXPECT_EQ(frame(), "a+ ");
    director.pushScene(Witness::create("b", story));
    EXPECT_EQ(frame(), "a- b+ ");
    director.replaceScene(Witness::create("c", story));
    // Only the top of the stack is replaced: "b" is cleaned up, while "a" waits below and notes
    // nothing.
    EXPECT_EQ(frame(), "b- bx c+ ");
    director.pushScene(Witness::create("d", story));
    EXPECT_EQ(frame(), "c- d+ ");
    director.popToRootScene();
    // The stack is a, c, d. "c" already exited when "d" was pushed, so it is only cleaned up. "d"
    // is still running and must exit first. The root enters last.
    EXPECT_EQ(frame(), "cx d- dx a+ ");
    director.popScene();
    // The last scene can't be popped. It neither exits nor leaves the stack.
    EXPECT_EQ(frame(), "");
    EXPECT_EQ(director.sceneCount(), 1);
    // A scene that is replaced before it was ever shown is cleaned up, too.
    director.replaceScene(Witness::create("e", story));
    director.replaceScene(Witness::create("f", story));
    EXPECT_EQ(frame(), "ex a- ax f+ ");
}

TEST_F(DirectorTest, DuringAFadeTheNewSceneEntersBeforeTheOldOneExits) {
    director.replaceScene(Witness::create("a", story));
    frame();
    auto* b = Witness::create("b", story);
    director.replaceScene(FadeTransition::create(1, b));
    EXPECT_EQ(frame(), "b+ ");
    // The running scene is the new one itself, not the transition that wraps it.
    EXPECT_EQ(director.getRunningScene(), b);
    // Five seconds would be more than enough to finish the fade of one second, yet the first frame
    // after the change must not advance it.
    EXPECT_EQ(frame(5), "") << "the time for building the scene counted as a part of the fade";
    EXPECT_EQ(frame(0.7f), "");
    // The fade is now at 0.7 + 0.1 = 0.8 of its second. The old scene leaves between these two
    // frames, before the fade is complete.
    EXPECT_EQ(frame(0.1f), "a- ax ") << "the old scene didn't exit when the new one could be read";
    EXPECT_FALSE(director.isChangingScene());
    frame(0.2f);

    // If the scene changes again during a fade, the fade ends at once.
    director.pushScene(FadeTransition::create(1, Witness::create("c", story)));
    // "b" doesn't exit yet, because it is still visible under the fade to "c".
    EXPECT_EQ(frame(), "c+ ");
    director.popScene();
    // The pop cuts the fade short, so "b" first makes up for its missing exit. Then "c" goes, and
    // "b" enters anew.
    EXPECT_EQ(frame(), "b- c- cx b+ ");
}

TEST_F(DirectorTest, ClosedScenesAreDestroyedAtOnce) {
    struct Key : KeypadDelegate {
        void keyBackClicked() override { ++presses; }
        int presses = 0;
    } key;
    director.keypadDispatcher().setDelegate(&key);
    // Weak references don't keep a scene alive. They give null once it is destroyed, which is how
    // the test sees that nothing else still holds it.
    std::vector<WeakRef<Scene>> scenes;
    const auto make = [&scenes] {
        Layer* page = Layer::create();
        page->setTouchEnabled(true);
        scenes.emplace_back(Scene::create(page));
        return scenes.back().get();
    };
    // The scenes are closed at three awkward moments: while a finger is down, while a fade is
    // running, and after a push for which no frame has run yet.
    const std::function<void()> moments[] = {
        [&] {
            director.touchDispatcher().touchBegan(0, {100, 100});
        },
        [&] {
            director.replaceScene(FadeTransition::create(1, make()));
            frame();
        },
        [&] { director.pushScene(make()); },
    };
    for (const auto& begin : moments) {
        // Each round starts with two scenes, so that closing has to destroy a running scene and
        // one that waits below it.
        director.replaceScene(make());
        frame();
        director.pushScene(make());
        frame();
        begin();
        director.closeScenes();
        EXPECT_EQ(director.sceneCount(), 0);
        for (const WeakRef<Scene>& scene : scenes) EXPECT_FALSE(scene.get());
        // A fade or push that is cut off must not leave the touches disabled.
        EXPECT_TRUE(director.touchDispatcher().isEnabled());
    }
    // The delegate was set before the rounds and must survive the closing of all scenes.
    director.keypadDispatcher().backClicked();
    EXPECT_EQ(key.presses, 1);
}

TEST_F(DirectorTest, TimersRunBeforeASceneIsFirstDrawn) {
    struct Sign : Node {
        void draw(DrawList&, const Transform&) override { *story += text + " "; }
        std::string* story = nullptr;
        // This word would show up in the story if the sign were drawn before its timer had run.
        std::string text = "nothing";
    };
    std::string news = "first";
    auto* sign = autoreleased(new Sign);
    sign->story = &story;
    // `news` is captured by reference, so the timer picks up the later change to "second".
    sign->schedule("read", [&, sign](float) { sign->text = news; });
    sign->runAction(MoveBy::create(1, {100, 0}));
    Scene* scene = Scene::create();
    scene->addChild(sign);
    director.replaceScene(scene);
    EXPECT_EQ(frame(), "first ");
    frame(5);
    EXPECT_EQ(sign->getPositionX(), 0) << "the time for building the scene counted as a part of its actions";
    frame(0.5f);
    // Only this half second counts: half of a move by 100 in one second is 50.
    EXPECT_EQ(sign->getPositionX(), 50);

    director.pushScene(Scene::create());
    frame();
    news = "second";
    director.popScene();
    // The timer must run before the drawing on a return to the scene, too. Otherwise the old text
    // "first" would be drawn once more.
    EXPECT_EQ(frame(), "second ");
}

TEST_F(DirectorTest, AFrameRunsActionsThenTimersThenDrawingThenMessages) {
    struct Handler : SocketMessageHandler {
        void update() override {
            *story += "handler ";
            // The handler may remove itself during its own update. This also ends the director's
            // use of the local object before the test returns.
            if (last) Director::shared().setSocketMessageHandler(nullptr);
        }
        std::string* story = nullptr;
        bool last = false;
    } handler;
    handler.story = &story;
    struct Picture : Node {
        ~Picture() override { *story += "pool "; }
        void draw(DrawList&, const Transform&) override { *story += "draw "; }
        std::string* story = nullptr;
    };

    Scene* scene = Scene::create();
    director.replaceScene(scene);
    frame();
    auto* picture = autoreleased(new Picture);
    picture->story = &story;
    scene->addChild(picture);
    // Any step longer than a second is noted as "late", which reveals time that should not have
    // been counted.
    scene->schedule("timer", [&](float elapsed) { story += elapsed > 1 ? "late " : "timer "; });
    scene->runAction(RepeatForever::create(CallFunc::create([&] { story += "action "; })));
    director.setSocketMessageHandler(&handler);
    EXPECT_EQ(frame(), "action timer draw handler ");
    // The extra reference keeps the picture alive through its removal. `autorelease` then gives
    // that reference to the pool, so the word "pool" marks the moment in the frame when the pool
    // is emptied: after the timers and before the handler.
    picture->retain();
    picture->removeFromParent();
    picture->autorelease();
    EXPECT_EQ(frame(), "action timer pool handler ");

    director.stopAnimation();
    // While the animation is stopped, messages are still handled, but no actions, timers or
    // drawing run.
    EXPECT_EQ(frame(), "handler ");
    director.startAnimation();
    EXPECT_EQ(frame(100), "action timer handler ") << "the time during which the animation was stopped counted";
    handler.last = true;
    EXPECT_EQ(frame(), "action timer handler ");
    EXPECT_EQ(frame(), "action timer ");
}
