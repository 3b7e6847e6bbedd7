/*
 * Shows the server list in a fresh scene for each check, then compares the heights of its labels
 * and what its callback receives after a tap.
 */
#include "Views/start/ServerList.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/scene/Director.h"
#include "host/driver/SceneTree.h"
#include "host/driver/Script.h"

#include <gtest/gtest.h>

namespace {

TEST(ServerList, ShowsTheBestOnTopAndClosesWithAnOpenServerOrATouchBesideIt) {
    host::Stage stage({.assets = SAMPLE_WORLD});
    engine::SpriteFrameCache::shared().addSpriteFramesWithFile("iphone/ui/ui-start.plist");
    std::string chosen;
    const auto open = [&] {
        // Neither a server's name nor "nothing", so if it remains after a tap, the callback hasn't
        // run.
        chosen = "still open";
        engine::Scene* scene = engine::Scene::create();
        scene->addChild(ServerList::create(
            {{"Good", "1", 2}, {"Busy", "2", 1}, {"Closed", "3", 0}}, {{"Last", "4", 1}, {"Earlier", "5", 1}},
            [&](const auto& server) { chosen = server ? server->serviceName : "nothing"; }));
        engine::Director::shared().replaceScene(scene);
        stage.frame();
    };

    open();
    // Heights count from the bottom, so each label must have a smaller y than the one before,
    // beginning below the window's upper edge.
    float above = stage.size().height;
    for (const char* text : {"最近登录", "Last", "Earlier", "所有服务器", "Good", "Busy", "Closed"}) {
        // Looks for a part of the label, because the headings have dashes around their text.
        const auto place = host::findLabel([&](const std::string& label) { return label.find(text) != label.npos; });
        ASSERT_TRUE(place) << text;
        EXPECT_LT(place->y, above) << text;
        above = place->y;
    }

    const std::pair<const char*, const char*> taps[] = {{"tap \"Closed\"", "still open"},
                                                        {"tap \"------最近登录----\"", "still open"},
                                                        {"tap \"Busy\"", "Busy"},
                                                        {"tap \"Last\"", "Last"},
                                                        {"tap 20 20\nwait 0.2", "nothing"}};
    for (const auto& [tap, expected] : taps) {
        // A tap may have closed the list or changed `chosen`, so each one gets a new list.
        open();
        host::play(stage, tap);
        EXPECT_EQ(chosen, expected) << tap;
    }
}

}  // namespace
