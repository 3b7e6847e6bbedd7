/*
 * Checks the start of the game by its host, and the scripts that play the game without a person.
 * The start is an exchange over the bridge: a surface with a size leads to the first message, and
 * each answer to the next step, until the game's first own scene replaces the empty one. Scripts
 * run line by line against a stage, where their taps, drags and typing reach real controls; a line
 * that fails throws an error with its number, its text and the reason.
 */
#include "HostEntries.h"
#include "Utils/RZDirector.h"
#include "engine/controls/EditBox.h"
#include "engine/host/HostBridge.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "host/driver/Script.h"
#include "tests/support/RunningServer.h"
#include "tests/support/TemporaryFiles.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <optional>
#include <stdexcept>
#include <vector>

using engine::Director;
using engine::HostBridge;

namespace {

TEST(Start, TheGameBeginsOnceAfterTheHostsAnswers) {
    host::Stage stage({.size = {1080, 1920}});
    std::vector<std::string> sent;
    HostBridge::shared().setHandler([&sent](const std::string& message, const auto&) { sent.push_back(message); });
    // Answers as the host does, then runs four frames, since the bridge handles replies in a later
    // frame.
    const auto reply = [&stage](const char* name, engine::Value data = {}) {
        HostBridge::shared().postReply("platforminfo", name, std::move(data));
        for (int frame = 0; frame < 4; ++frame) stage.frame();
        return Director::shared().getRunningScene();
    };

    // A view that isn't laid out yet has no size.
    rendererInit(0, 0);
    stage.frame();
    EXPECT_TRUE(sent.empty());
    rendererInit(1080, 1920);
    stage.frame();
    // Holding the scene keeps its address from being used again, so comparing it with later scenes
    // is reliable.
    const engine::Ref<engine::Scene> first = Director::shared().getRunningScene();
    // The game is 640 units wide, so one of the 1080 pixels is about 0.593 units.
    EXPECT_FLOAT_EQ(Director::shared().getContentScaleFactor(), 640.0f / 1080);
    EXPECT_EQ(sent, std::vector<std::string>{"initSdk"});
    EXPECT_EQ(reply("initSdkComplete"), first.get());
    EXPECT_EQ(sent, (std::vector<std::string>{"initSdk", "getResourceUrl"}));
    const auto version = engine::Dictionary{{"appVersion", "1.2.3"}};
    const engine::Ref<engine::Scene> second = reply("getResourceUrlCall", version);
    EXPECT_NE(second, first);
    EXPECT_EQ(RZDirector::sharedDirector()->getVersion(), "1.2.3");
    // The same answer a second time must not begin the game again.
    EXPECT_EQ(reply("getResourceUrlCall", version), second.get());

    // The host has created a new surface, and the game continues.
    rendererInit(1080, 1920);
    stage.frame();
    EXPECT_EQ(Director::shared().getRunningScene(), second.get());

    sent.clear();
    Director::shared().keypadDispatcher().backClicked();
    Director::shared().keypadDispatcher().menuClicked();
    EXPECT_EQ(sent, (std::vector<std::string>{"onBackKeyDown", "onMenuKeyDown"}));
    // The handler writes into a local variable of this test, so it must not stay in the shared
    // bridge.
    HostBridge::shared().setHandler({});
}

/// A sign-in page with a caption over an edit box. The same caption exists a second time, but is invisible.
class ScriptTest : public testing::Test {
protected:
    ScriptTest() {
        engine::Scene* scene = engine::Scene::create();
        box = engine::EditBox::create({300, 60}, nullptr);
        box->setPosition(320, 200);
        scene->addChild(box.get());
        for (const bool visible : {true, false}) {
            auto* caption = engine::Label::create("Name", "Arial", 30);
            // The visible caption lies at the place of the edit box, so a tap on its text hits the
            // box. The invisible one has no box below it.
            caption->setPosition(320, visible ? 200 : 700);
            caption->setVisible(visible);
            scene->addChild(caption);
        }
        Director::shared().replaceScene(scene);
        stage.frame();
    }

    host::Stage stage{{}};
    engine::Ref<engine::EditBox> box;
};

TEST_F(ScriptTest, AScriptTapsAndTypesUntilItQuits) {
    // The comment, the blank line and the indentation are skipped. "am" is enough for until, which
    // accepts a part of a text, while tap wants the whole. Nothing after quit is played.
    host::play(stage, "# A visitor signs in.\n\n  until \"am\"\ntap \"Name\"\ntype \"Li \\\"Bai\\\"\"\nquit\nkey back");
    EXPECT_EQ(box->getText(), "Li \"Bai\"");
}

TEST_F(ScriptTest, AScriptMovesTheFingerAsWritten) {
    struct Finger : engine::Layer {
        bool onTouchBegan(engine::Touch& touch) override {
            ended.reset();
            // Returning true claims the touch, so that its moves and its end come to this layer
            // too.
            return began = touch.getLocation(), true;
        }
        void onTouchMoved(engine::Touch&) override { ++moves; }
        void onTouchEnded(engine::Touch& touch) override { ended = touch.getLocation(); }
        engine::Point began;
        std::optional<engine::Point> ended;
        int moves = 0;
    };
    const auto finger = engine::Ref<Finger>::adopt(new Finger);
    finger->init();
    finger->setTouchEnabled(true);
    Director::shared().getRunningScene()->addChild(finger.get());
    host::play(stage, "drag 10 20 300.5 400 0.5");
    EXPECT_EQ(finger->began, (engine::Point{10, 20}));
    EXPECT_EQ(finger->ended, (engine::Point{300.5f, 400}));
    // One move for each frame: 0.5 s at 60 frames a second.
    EXPECT_EQ(finger->moves, 30);

    // The finger stays down when the script ends, and the next call of play() goes on with it.
    // Until its release no tap is possible.
    host::play(stage, "press 10 20\nwait 1\nmove 30 40");
    EXPECT_FALSE(finger->ended);
    EXPECT_THROW(host::play(stage, "tap 10 20"), std::runtime_error);
    host::play(stage, "release");
    EXPECT_EQ(finger->ended, (engine::Point{30, 40}));

    // After `hand`, a tapping finger moves a little, as a thumb does.
    finger->moves = 0;
    host::play(stage, "frames 30\nhand\ntap 200 300\nwait 1");
    EXPECT_GT(finger->moves, 0);
    // The finger was put down at 200, 300 and leaves the screen about 6 and 5 units further on.
    EXPECT_NEAR(finger->ended->x, 206, 1);
    EXPECT_NEAR(finger->ended->y, 305, 1);

    finger->moves = 0;
    const auto mouse = [this](SDL_EventType type, int x) {
        SDL_Event event{.type = type};
        // SDL_Event is a union, so the position has to go into the member that belongs to the type
        // of the event.
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x;
        }
        SDL_PushEvent(&event);
        stage.frame();
    };
    mouse(SDL_MOUSEBUTTONDOWN, 100);
    mouse(SDL_MOUSEMOTION, 130);
    mouse(SDL_MOUSEMOTION, 129);
    // A single pixel back counts as a move too.
    EXPECT_EQ(finger->moves, 2);
    mouse(SDL_MOUSEBUTTONUP, 129);
    mouse(SDL_MOUSEMOTION, 100);
    // With the button up, the mouse touches nothing, so its motion isn't passed on.
    EXPECT_EQ(finger->moves, 2);
}

TEST_F(ScriptTest, CommandsForTheServerAreSentUnchanged) {
    httplib::Server server;
    std::string heard;
    server.Post("/order", [&heard](const auto& in, auto& out) {
        heard = in.body;
        // Other orders keep the status 200, which the script takes as success.
        if (heard != "nonsense") return;
        out.status = 400;
        out.set_content("unknown command", "text/plain");
    });
    const RunningServer running(server);
    const TemporaryFiles files;
    // The script finds the server by the webServer address in this file.
    files.write("socket/socketConfig.plist",
                "<plist><dict><key>webServer</key><string>" + running.address("/") + "</string></dict></plist>");
    host::play(stage, "server push player \"level\" 12");
    // The word "server" is cut off, and the rest keeps its quotation marks.
    EXPECT_EQ(heard, "push player \"level\" 12");
    try {
        host::play(stage, "server nonsense");
        // Reached only if the script didn't throw.
        ADD_FAILURE();
    } catch (const std::runtime_error& failure) {
        EXPECT_STREQ(failure.what(), "Line 1, server nonsense: unknown command");
    }
}

TEST_F(ScriptTest, AnErrorNamesTheScriptsLineThatFailed) {
    const struct {
        const char* script;
        const char* message;
    } cases[] = {
        {"wait 0\n\nwait long", "Line 3, wait long: the form is wait SECONDS"},
        {"tap \"Name\" 3 4", "Line 1, tap \"Name\" 3 4: the form is tap PLACE"},
        {"tap \"Name\" 2", "Line 1, tap \"Name\" 2: there is no such thing on the screen"},
        {"dance", "Line 1, dance: unknown command"},
        {"tap \"Nam\"", "Line 1, tap \"Nam\": there is no such thing on the screen"},
        {"until \"Password\"", "Line 1, until \"Password\": the text did not appear"},
        {"type \"x\"", "Line 1, type \"x\": nothing takes text: tap an edit box first"},
        {"release", "Line 1, release: no finger is down: press first"},
        {"key up", "Line 1, key up: the keys are back and menu"},
        {"shot /dev/null/x.png", "Line 1, shot /dev/null/x.png: the picture could not be written"},
    };
    for (const auto& expected : cases) {
        try {
            host::play(stage, expected.script);
            ADD_FAILURE() << expected.script;
        } catch (const std::runtime_error& failure) {
            EXPECT_STREQ(failure.what(), expected.message);
        }
    }
}

}  // namespace
