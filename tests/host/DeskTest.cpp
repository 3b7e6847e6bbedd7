/*
 * Pushes SDL events into the queue, runs a frame, and checks what the engine's controls made of
 * them. The fixture shows a new scene first, to which place() adds the control under test. The
 * last test needs a stage of its own, because it measures real time.
 */
#include "engine/controls/EditBox.h"
#include "engine/scene/Director.h"
#include "host/driver/Stage.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

using engine::Control;
using engine::Director;

namespace {

/// Tests the desktop host with mouse and keyboard events.
class DeskTest : public testing::Test {
protected:
    DeskTest() {
        Director::shared().replaceScene(engine::Scene::create());
        stage.frame();
    }
    template <class Thing>
    Thing* place(Thing* thing) {
        thing->setPosition(320, 480);
        Director::shared().getRunningScene()->addChild(thing);
        return thing;
    }
    void happens(SDL_Event event) {
        // SDL copies the event into its queue, so a test may change the same event and send it
        // again.
        SDL_PushEvent(&event);
        stage.frame();
    }

    host::Stage stage{{}};
};

TEST_F(DeskTest, CtrlVPastesACodeIntoAnEditBox) {
    auto* box = place(engine::EditBox::create({200, 40}, nullptr));
    box->setInputFlag(engine::EditBox::InputFlag::Code);
    box->beginEditing();
    SDL_SetClipboardText(" LAMPLIGHT\n");
    SDL_Event key{.type = SDL_KEYDOWN};
    key.key.keysym.sym = SDLK_v;
    happens(key);
    EXPECT_EQ(box->getText(), "") << "the V key without Ctrl has changed the text";
    key.key.keysym.mod = KMOD_LCTRL;
    happens(key);
    // The space before the code and the line break after it must not get into the box.
    EXPECT_EQ(box->getText(), "LAMPLIGHT");
}

/// If a mouse button was down while the window was minimised, SDL leaves out the press of the next click and reports
/// only its release.
TEST_F(DeskTest, AMouseReleaseWithoutAPressClicksTheButton) {
    auto* button = place(engine::createObject<Control>());
    button->setContentSize({100, 100});
    int clicks = 0;
    button->addTarget([&](Control*, engine::ControlEvent) { ++clicks; }, engine::ControlEvent::TouchUpInside);
    SDL_Event release{.type = SDL_MOUSEBUTTONUP};
    release.button.button = SDL_BUTTON_LEFT;
    release.button.x = 320, release.button.y = 470;
    happens(release);
    EXPECT_EQ(clicks, 1);
}

TEST(LiveStage, KeepsItsPaceOnASlowMachine) {
    host::Stage stage({.realTime = true});
    Director::shared().replaceScene(engine::Scene::create());
    // Runs before the clock is scheduled, so the clock counts just the five frames below.
    stage.liveFrame();
    float played = 0;
    Director::shared().getRunningScene()->schedule("clock", [&](float seconds) { played += seconds; });
    for (int frames = 0; frames < 5; ++frames) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        stage.liveFrame();
    }
    // The pauses add up to at least 0.5 s. A stage that played 1/60 s in each frame would reach
    // about 0.08.
    EXPECT_GE(played, 0.4f);
}

}  // namespace
