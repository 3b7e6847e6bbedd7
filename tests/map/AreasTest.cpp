#include "Views/framework/LoadingLayer.h"
#include "Views/map/Openers.h"
#include "tests/start/PracticeTest.h"

namespace {

class Look : public PracticeTest, public testing::WithParamInterface<engine::Size> {
protected:
    Look() : PracticeTest(false, GetParam()) {
        openStartScreen();
        EXPECT_TRUE(enters());
    }
    void settle() {
        for (int i = 0; i < 100; ++i) stage.frame();
        while (LoadingLayer::getIsLoading()) stage.frame();
        for (int i = 0; i < 70; ++i) stage.frame();
    }
    void shot(const std::string& name) {
        settle();
        stage.saveScreenshot(std::string(TEST_PICTURES "/prep_") + std::to_string(int(GetParam().width)) + "_" + name +
                             ".png");
    }
    void tap(const std::string& text) { host::play(stage, "tap \"" + text + "\""); }
};

TEST_P(Look, All) {
    LoadingLayer::replaceScene(LoadingAreaData::create());
    shot("area");
    LoadingLayer::showLayer(LoadingZoneData::create({}), LoadingLayer::getTopScene()->getChildByTag(100));
    shot("zones");
    LoadingLayer::replaceScene(LoadingAreaData::create());
    settle();
    tap("白桦坡");
    shot("stages");
    tap("扫荡");
    shot("sweep");
    tap("开始扫荡");
    shot("swept");
    LoadingLayer::replaceScene(LoadingPrepareData::create(RZZoneUserData::sharedInstance()->getMapByResID(22010102)));
    shot("prepare");
    LoadingLayer::showLayer(LoadingQueueSelData::create(nullptr, {}), LoadingLayer::getTopScene()->getChildByTag(100));
    shot("queue");
    LoadingLayer::replaceScene(LoadingPrepareData::create(PrepareTypeEnum::Loot));
    shot("loot");
    tap("开始掠夺");
    shot("looting");
    EXPECT_EQ(server().complaints(), std::vector<std::string>());
}
INSTANTIATE_TEST_SUITE_P(Sizes, Look,
                         testing::Values(engine::Size{640, 960}, engine::Size{768, 1024}, engine::Size{1080, 1920}));

}  // namespace
