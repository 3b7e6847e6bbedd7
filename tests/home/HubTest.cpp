#include "Views/framework/LoadingLayer.h"
#include "tests/start/PracticeTest.h"

namespace {

class HubTest : public PracticeTest {
protected:
    HubTest() { openStartScreen(); }
    ~HubTest() override { LoadingLayer::clearSharedInstance(); }

    void play(const std::string& script) { host::play(stage, script); }
    void shot(const std::string& name) { play("shot " TEST_PICTURES "/home-" + name + ".png"); }
};

TEST_F(HubTest, Shows) {
    ASSERT_TRUE(enters());
    play("until \"ContinueAward\"\nwait 0.2\ntap 320 100\nwait 0.5\ntap \"确定\"\nwait 1");
    shot("hub");
    play("tap 576 60\nwait 0.7");
    shot("menu");
}

}  // namespace
