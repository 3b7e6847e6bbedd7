#include "RZDirector.h"
#include "Views/LoadingLayer.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"
#include "engine/scene/Director.h"
#include "host/driver/Script.h"
#include "tests/gallery/Gallery.h"

#include <gtest/gtest.h>

namespace {

class GalleryTest : public testing::TestWithParam<engine::Size> {
protected:
    GalleryTest() : stage({.size = GetParam(), .assets = SAMPLE_WORLD}) {
        auto& director = engine::Director::shared();
        RZDirector::sharedDirector()->setScreenSize(GetParam());
        director.setContentScaleFactor(RZDirector::sharedDirector()->getContentScaleFactor());
        director.runWithScene(engine::Scene::create());
        stage.frame();
        LoadingLayer::replaceScene(LoadingGalleryData::create());
    }
    ~GalleryTest() override {
        LoadingLayer::clearSharedInstance();
        RZDirector::sharedDirector()->setScreenSize({640, 960});
    }

    host::Stage stage;
};

TEST_P(GalleryTest, ShowsEveryShelf) {
    const std::string width = std::to_string(static_cast<int>(GetParam().width));
    std::string script = "until \"Gallery\"\nwait 2\nshot \"" TEST_PICTURES "/gallery-" + width + "-menu.png\"\n";
    const int unit = static_cast<int>(GetParam().width) / 16;  // the return button is in the top left corner
    const std::string goBack =
        "tap " + std::to_string(unit) + " " + std::to_string(static_cast<int>(GetParam().height) - unit);
    int number = 0;
    for (const auto& shelf : galleryShelves()) {
        script += "tap \"" + shelf.title + "\"\nwait 0.9\nshot \"" TEST_PICTURES "/gallery-" + width + "-" +
                  std::to_string(++number) + ".png\"\n" + goBack + "\nwait 0.9\n";
    }
    host::play(stage, script);
}

INSTANTIATE_TEST_SUITE_P(Windows, GalleryTest, testing::Values(engine::Size{640, 960}, engine::Size{1080, 1920}));

}  // namespace
