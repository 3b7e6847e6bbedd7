#include "RZDirector.h"
#include "Views/LoadingLayer.h"
#include "Views/RZBaseScene.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"
#include "host/driver/Stage.h"

#include <gtest/gtest.h>

namespace {

using engine::Director;
using engine::Node;
using engine::Point;
using engine::Size;

std::string pressed;  // the buttons of the test screens, by their tags

/// A screen with one button of its own.
template <class Base>
class TestScreen : public Base {
public:
    static constexpr int kButtonTag = 20;

    static TestScreen* create() { return engine::createObject<TestScreen>(); }
    void setUserData(void*) override {
        engine::ControlButton* button = this->createButton("btn_bg");
        button->setPreferredSize({200, 72});
        button->setTitleForState("确定", engine::ControlState::Normal);
        button->setTag(kButtonTag);
        const Size size = this->background_->getContentSize();
        button->setPosition(size.width / 2, size.height / 2);
        this->background_->addChild(button);
        this->addTouchable(button);
    }
    void itemPressed(Node* sender) override { pressed += std::to_string(sender->getTag()) + " "; }
    engine::ControlButton* closeButton() { return this->closeButton_.get(); }
};
using Popup = TestScreen<RZBaseLayer>;
using Page = TestScreen<RZBaseScene>;

template <class Screen>
LoadingData* opener() {
    return LoadingData::create(
        {.name = "test", .units = {spriteSheet("ui-common")}, .view = Screen::create, .sceneTag = 606});
}

class ScreenBasesTest : public testing::TestWithParam<Size> {
protected:
    ScreenBasesTest() : stage_({.size = size(), .assets = SAMPLE_WORLD}) {
        engine::setLogSink([](std::string_view) {});
        RZDirector::sharedDirector()->setScreenSize(size());
        Director::shared().setContentScaleFactor(RZDirector::sharedDirector()->getContentScaleFactor());
        Director::shared().runWithScene(engine::Scene::create());
        pressed.clear();
    }
    ~ScreenBasesTest() override {
        LoadingLayer::clearSharedInstance();
        engine::setLogSink({});
    }

    static Size size() { return GetParam(); }
    void run(int frames) {
        while (frames-- > 0) stage_.frame();
    }
    void settle() {
        do run(3);
        while (LoadingLayer::getIsLoading());
        run(3);
    }
    void shoot(const std::string& name) {
        stage_.saveScreenshot("build/" + name + "-" + std::to_string(static_cast<int>(size().width)) + ".png");
    }

    host::Stage stage_;
};

TEST_P(ScreenBasesTest, Show) {
    LoadingLayer::replaceScene(opener<Page>());
    run(2);
    shoot("loading");
    settle();
    shoot("page");
    LoadingLayer::pushScene(opener<Page>());
    settle();
    shoot("pushed");
    LoadingLayer::showLayer(opener<Popup>());
    settle();
    shoot("popup");
}

INSTANTIATE_TEST_SUITE_P(Windows, ScreenBasesTest, testing::Values(Size{640, 960}, Size{1080, 1920}, Size{768, 1024}));

}  // namespace
