#pragma once

#include "Data/RZDataCache.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/map/Openers.h"
#include "Views/map/RZGameBattleMap.h"
#include "tests/start/PracticeTest.h"

/// A test that plays on an adventure map, against a server in its own process.
class MapTest : public PracticeTest {
protected:
    /// Logs in, and enters a stage.
    void enterMap(int stage) {
        openStartScreen();
        ASSERT_TRUE(enters());
        LoadingLayer::replaceScene(
            RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(stage)));
        ASSERT_TRUE(playsUntil([&] { return map() && map()->getRole() && !LoadingLayer::getIsLoading(); }));
    }
    /// Null while there is none.
    static RZGameBattleMap* map() { return dynamic_cast<RZGameBattleMap*>(getNewsMap()); }
    template <class Condition>
    bool playsUntil(Condition condition) {
        return waitUntil([&] {
            stage.frame();
            return condition();
        });
    }
    void run(int frames) {
        while (frames-- > 0) stage.frame();
    }
    void shot(const std::string& name) {
        run(1);
        EXPECT_TRUE(stage.saveScreenshot(TEST_PICTURES "/" + name + ".png"));
    }
};
