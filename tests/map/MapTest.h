#pragma once

#include "Data/RZDataCache.h"
#include "Views/map/Openers.h"
#include "Views/map/RZGameBattleMap.h"
#include "tests/home/PagesTest.h"

/// A test that plays on an adventure map.
class MapTest : public PagesTest {
protected:
    using PagesTest::PagesTest;

    /// Enters a stage, up to where the player stands on its road.
    void enterMap(int stage) {
        open(RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(stage)));
        ASSERT_TRUE(playsUntil([] { return map() && map()->getRole(); }));
        run(3);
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
};
