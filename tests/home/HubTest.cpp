#include "Views/framework/RZBaseLayer.h"
#include "Views/home/Openers.h"
#include "engine/controls/Control.h"
#include "engine/input/TextInput.h"
#include "tests/support/RandomPlay.h"

namespace {

std::string point(engine::Point at) {
    return std::to_string(static_cast<int>(at.x)) + ' ' + std::to_string(static_cast<int>(at.y));
}

class HubTest : public PracticeTest {
protected:
    explicit HubTest(engine::Size window = {640, 960}) : PracticeTest(false, window) { openStartScreen(); }

    void play(const std::string& script) { host::play(stage, script); }
    /// The screen that the player sees: a page, or the uppermost popup on it.
    static RZBaseLayer* screen() {
        RZBaseLayer* top = nullptr;
        const std::function<void(const engine::Node&)> search = [&](const engine::Node& node) {
            for (const auto& child : node.getChildren()) {
                if (auto* found = dynamic_cast<RZBaseLayer*>(child.get())) top = found;
                search(*child);
            }
        };
        search(*engine::Director::shared().getRunningScene());
        return top;
    }
    bool settles() {
        return waitUntil([&] {
            stage.frame();
            return !LoadingLayer::getIsLoading() && engine::Director::shared().touchDispatcher().isEnabled();
        });
    }
    /// Closes the popups with which the hub greets the player.
    void comeHome() {
        ASSERT_TRUE(enters());
        play("until \"确定\"\nwait 2");
        closePopups();
    }
    void closePopups() {
        while (screen()->getParent() != engine::Director::shared().getRunningScene()) {
            screen()->doLeave(1);
            play("wait 0.5");
            ASSERT_TRUE(settles());
        }
    }
};

TEST_F(HubTest, EveryButtonLeadsAwayAndBack) {
    comeHome();
    std::vector<engine::Point> buttons;
    findButtons(*screen(), buttons);
    EXPECT_EQ(buttons.size(), 17U);
    for (const engine::Point button : buttons) {
        SCOPED_TRACE(point(button));
        const engine::Ref<RZBaseLayer> hub(screen());
        play("tap " + point(button));
        ASSERT_TRUE(settles());
        ASSERT_NE(screen(), hub.get()) << "nothing opened";
        if (shows("would open here")) {
            play("tap 320 480");
        } else {
            screen()->doLeave(1);
        }
        ASSERT_TRUE(waitUntil([&] { return stage.frame(), shows("招募"); }));
        play("wait 1.5");
        ASSERT_TRUE(settles());
        closePopups();
    }
    EXPECT_TRUE(server().complaints().empty());
}

TEST_F(HubTest, ANameMustFitAndTheServerMustAgree) {
    ASSERT_TRUE(enters());
    LoadingLayer::replaceScene(LoadingSelRoleData::create());
    play("until \"开始游戏\"\nwait 2");
    const auto chooseName = [this](const std::string& name) {
        play("tap 270 150");
        for (int i = 0; i < 24; ++i) engine::TextInput::shared().deleteBackward();
        play("type \"" + name + "\"\ntap 320 900\nwait 0.6\ntap \"开始游戏\"");
    };
    server().misbehave("CreateRole", practice::Fault::Refuse);
    chooseName("短");
    play("wait 1");
    EXPECT_TRUE(shows("昵称长度"));
    chooseName("雪夜的新人");
    EXPECT_TRUE(waitUntil([&] { return stage.frame(), shows("没有回音"); }));
}

class HomePictures : public HubTest, public testing::WithParamInterface<engine::Size> {
protected:
    HomePictures() : HubTest(GetParam()) {}
    void shot(const std::string& name) {
        play("shot \"" TEST_PICTURES "/home-" + std::to_string(static_cast<int>(GetParam().width)) + '-' + name +
             ".png\"");
    }
};

TEST_P(HomePictures, LookWellOnEveryScreen) {
    ASSERT_TRUE(enters());
    play("until \"确定\"\nwait 2");
    closePopups();
    shot("hub");
    const auto [width, height] = GetParam();
    const engine::Size page = RZDirector::sharedDirector()->getResource().contentSize;
    play("tap " + point({width / 2 + 0.4f * page.width, height - page.height + page.width / 12}) + "\nwait 0.8");
    shot("menu");
    LoadingLayer::replaceScene(LoadingSelRoleData::create());
    play("until \"开始游戏\"\nwait 2");
    shot("role");
    LoadingLayer::showLayer(LoadingCreateData::create(12010001));
    play("until \"创建角色\"\nwait 0.5");
    shot("name");
}

INSTANTIATE_TEST_SUITE_P(Windows, HomePictures,
                         testing::Values(engine::Size{640, 960}, engine::Size{768, 1024}, engine::Size{1080, 1920}));

}  // namespace
