/*
 * Checks both directions of the bridge between game and host. A posted reply waits for the
 * director's main loop and then goes to the callback registered under its group and name, while a
 * message from the game goes to the handler or waits for one. The callbacks made by listen() write
 * into heard, so a test can compare names, values and order at once. The bridge is shared and
 * outlives the tests, so they have to take back what they register.
 */
#include "engine/host/HostBridge.h"
#include "tests/support/StageTest.h"

#include <thread>
#include <vector>

using engine::Dictionary;
using engine::HostBridge;
using engine::Node;

namespace {

class HostBridgeTest : public StageTest {
protected:
    void TearDown() override {
        // The callbacks capture this fixture, so they have to go before it does.
        bridge.removeGroup("group");
        StageTest::TearDown();
    }
    void passFrames() {
        for (int frame = 0; frame < 4; ++frame) director.mainLoop(engine::Director::kFrameInterval);
    }
    Node* nodeOnStage() {
        Node* node = Node::create();
        scene().addChild(node);
        return node;
    }
    void listen(const std::string& name, engine::Object* owner) {
        bridge.registerReply("group", name, owner, [this, name](const engine::Value& data) {
            heard.push_back(name + ":" + data["key"].asText());
        });
    }

    HostBridge& bridge = HostBridge::shared();
    std::vector<std::string> heard;
};

TEST_F(HostBridgeTest, AReplyFromAnyThreadIsHandledInALaterFrame) {
    listen("a", nodeOnStage());
    listen("b", nodeOnStage());
    std::thread([this] { bridge.postReply("group", "b", Dictionary{{"key", "value"}}); }).join();
    EXPECT_TRUE(heard.empty());
    passFrames();
    EXPECT_EQ(heard, std::vector<std::string>{"b:value"});
}

TEST_F(HostBridgeTest, AKeptReplyIsStoredBeforeItsPostReturnsAndHandledOnce) {
    // Static, because the storing function is handed to the shared bridge and nothing in this test
    // takes it back.
    static std::string stored;
    bridge.keepReplies("group", "payment", [](const engine::Value& data) { stored += data["key"].asText(); });
    listen("payment", nullptr);
    std::thread([this] { bridge.postReply("group", "payment", Dictionary{{"key", "value"}}); }).join();
    // No frame has run yet, so the posting thread itself has stored the value. A second storing
    // would make it "valuevalue" below.
    EXPECT_EQ(stored, "value");
    passFrames();
    EXPECT_EQ(stored, "value");
    EXPECT_EQ(heard, std::vector<std::string>{"payment:value"});
}

TEST_F(HostBridgeTest, MessagesWaitUntilTheHostIsReady) {
    const auto handler = [this](const std::string& message, const engine::Value& data) {
        heard.push_back(message + ":" + data["key"].asText());
    };
    // Without a handler the host counts as not ready, and messages queue up in order.
    bridge.setHandler({});
    bridge.send("first", Dictionary{{"key", "value"}});
    bridge.send("second");
    bridge.setHandler(handler);
    bridge.send("third");
    EXPECT_EQ(heard, (std::vector<std::string>{"first:value", "second:", "third:"}));

    bridge.setHandler({});
    bridge.send("to nobody");
    // Setting no handler once more drops what is waiting, so "to nobody" never reaches the next
    // handler.
    bridge.setHandler({});
    bridge.setHandler(handler);
    EXPECT_EQ(heard.size(), 3);
    bridge.setHandler({});
}

TEST_F(HostBridgeTest, ACallbackMayRemoveItsOwnGroup) {
    int calls = 0;
    // Too long to be stored inside the string object, so a callback destroyed while it runs would
    // be reading freed memory here.
    const std::string witness(100, 'x');
    bridge.registerReply("group", "last", nodeOnStage(), [this, &calls, witness](const engine::Value&) {
        bridge.removeGroup("group");
        calls += witness == std::string(100, 'x');
    });
    bridge.postReply("group", "last");
    // Finds no callback any more, as the first reply has removed the group.
    bridge.postReply("group", "last");
    passFrames();
    EXPECT_EQ(calls, 1);
}

TEST_F(HostBridgeTest, CallbacksWithoutAScreenStillRunAfterASceneChange) {
    // This owner is no node, so it isn't tied to a scene.
    const auto account = engine::Ref<engine::Object>::adopt(new engine::Object);
    listen("owned", account.get());
    listen("free", nullptr);
    listen("removed", nullptr);
    bridge.removeReply("group", "removed");
    for (const char* name : {"removed", "owned", "free"}) bridge.postReply("group", name);
    director.replaceScene(engine::Scene::create());
    passFrames();
    EXPECT_EQ(heard, (std::vector<std::string>{"owned:", "free:"}));
}

TEST_F(HostBridgeTest, AReplyForADeletedOwnerIsDropped) {
    Node* node = nodeOnStage();
    listen("late", node);
    // The scene must be the last holder of the node if its removal is to delete it, so a frame
    // passes first.
    director.mainLoop(0);
    node->removeFromParent();
    bridge.postReply("group", "late");
    bridge.postReply("group", "unknown");
    passFrames();
    EXPECT_TRUE(heard.empty());
}

}  // namespace
