/*
 * Plays the effects of the table, and two more, on a stage without a window to tap, and checks
 * that they end. The names are taken in groups of four, with a new scene for each group. Within a
 * group the same effect is started eight times, some frames apart, so one screenshot shows eight
 * moments of it. A shared counter of ended effects is then compared with the count of started
 * ones. At the end the log is searched for files that couldn't be read.
 */
#include "Component/Pictures.h"
#include "Component/effects/RZElementCache.h"
#include "Data/CardTables.h"
#include "Data/RZDataCache.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "tests/gallery/EffectsShelf.h"
#include "tests/support/GameStage.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

namespace {

constexpr int kMoments = 8;
constexpr int kFramesBetween = 7;
constexpr engine::Size kCell{250, 300};

/// Plays every effect of the table to its end. Saves pictures with a row for each effect, which shows several moments
/// of it.
TEST(SampleEffects, AllEffectsPlayToTheirEnd) {
    constexpr int kRows = 4;
    GameStage stage({kCell.width * kMoments, kCell.height * kRows});
    // Shows everything in its original size.
    RZDirector::sharedDirector()->setScreenSize({640, 960});
    engine::Director::shared().setContentScaleFactor(1);
    engine::SpriteFrameCache::shared().addSpriteFramesWithFile("iphone/ui/ui-effect.plist");
    const LogLines log;
    // These two must stay at the front of the list: the loop below tells them by i < 2 and plays
    // them with playEffect instead of playSkill.
    std::vector<std::string> names{"effect0002", "effect2402"};
    for (const auto* row : RZDataCache::sharedRZDataCache()->rows<RZEffectInfoData>()) {
        names.push_back("effect" + row->getIdKey());
    }
    auto& cache = *RZElementCache::sharedInstance();
    for (std::size_t first = 0; first < names.size(); first += kRows) {
        auto* scene = engine::Scene::create();
        scene->addChild(createColorRect({4000, 4000}, {60, 52, 58}, 255));
        engine::Director::shared().replaceScene(scene);
        int ended = 0, started = 0;
        const auto count = [&] { ++ended; };
        // The last group can have fewer than four names.
        const std::size_t last = std::min(first + kRows, names.size());
        // The effects on the right start first, so the picture shows their latest moment.
        for (int moment = kMoments - 1; moment >= 0; --moment) {
            for (std::size_t i = first; i < last; ++i) {
                engine::Node* target = createEffectTarget(names[i]);
                target->setPosition((static_cast<float>(moment) + 0.5f) * kCell.width,
                                    (static_cast<float>(i - first) + 0.5f) * kCell.height);
                scene->addChild(target);
                // No frame runs between this line and the check below, so a count that has changed
                // means that the callback came at once, without anything being played.
                const int before = ended;
                if (i < 2) {
                    EXPECT_TRUE(cache.playEffect(names[i], 0.08f, target, count)) << names[i];
                } else {
                    cache.playSkill(names[i], target, 20, count);
                }
                EXPECT_EQ(ended, before) << names[i] << " isn't there, or goes on for ever";
                ++started;
            }
            // The column on the right gets seven runs of 7 frames and one of 2, so it is shown
            // after 51 frames. The column on the left is shown after 2.
            stage.run(moment > 0 ? kFramesBetween : 2);
        }
        EXPECT_TRUE(stage.saveScreenshot(TEST_PICTURES "/effects-" + names[first] + ".png"));
        // Stops early once the effects have ended, and gives up after 120 frames, so one that
        // never ends fails the check instead of hanging the test.
        for (int frame = 0; frame < 120 && ended < started; ++frame) stage.frame();
        EXPECT_EQ(ended, started) << names[first] << " or one of the next effects hasn't ended";
        cache.clear();
    }
    EXPECT_FALSE(log.mention("Can't read")) << log.text();
    EXPECT_FALSE(log.mention("MISS")) << log.text();
}

}  // namespace
