#pragma once

#include "Data/RZDataCache.h"
#include "Utils/Scales.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/Openers.h"
#include "Views/map/Openers.h"
#include "Views/map/RZGameBattleMap.h"
#include "Views/map/RZGameBattleMapCtrlLayer.h"
#include "tests/support/PlayerTest.h"

/// A test that plays on an adventure map.
class MapTest : public PlayerTest {
protected:
    using PlayerTest::PlayerTest;

    /// A part of the soup's description. Tests look for this text, because hints may also contain the soup's name.
    static constexpr auto kSoupText = "趁热喝";

    /// Enters a stage and waits until the player stands on its map.
    void enterMap(int stage) {
        open(RZ::RZLoadingGameBattleMapData::create(RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(stage)));
        ASSERT_TRUE(comes([] { return map() && map()->getRole(); }));
        run(3);
    }
    /// Null while no map is open.
    static RZGameBattleMap* map() { return dynamic_cast<RZGameBattleMap*>(getNewsMap()); }
    static RZGameBattleMapCtrlLayer& getControls() {
        for (const auto& child : map()->getChildren()) {
            if (auto* controls = dynamic_cast<RZGameBattleMapCtrlLayer*>(child.get())) return *controls;
        }
        throw std::logic_error("The map has no controls.");
    }
    /// The frontmost popup, or null.
    static RZBaseLayer* popup() {
        RZBaseLayer* found = nullptr;
        const auto search = [&](const auto& again, const engine::Node& node) -> void {
            for (const auto& child : node.getChildren()) {
                auto* layer = dynamic_cast<RZBaseLayer*>(child.get());
                if (layer && !dynamic_cast<RZBaseScene*>(layer) && !dynamic_cast<RZGameBattleMap*>(layer))
                    found = layer;
                again(again, *child);
            }
        };
        if (auto* scene = LoadingLayer::getTopScene()) search(search, *scene);
        return found;
    }
    /// Plays on and closes each popup, until the map has been free of popups and pages for this many frames.
    void playOn(int frames) {
        int free = 0;
        EXPECT_TRUE(comes(
            [&] {
                RZBaseLayer* open = popup();
                if (open) open->doLeave(1);
                const bool isFree = !open && !LoadingLayer::getIsLoading() && map() && map()->isRunning();
                free = isFree ? free + 1 : 0;
                return free == frames;
            },
            480));
    }
    /// Throws the die whenever that is possible, and closes each popup, until `isSo` holds.
    bool walksUntil(const std::function<bool()>& isSo) {
        return comes([&] {
            if (RZBaseLayer* open = popup(); open && !isSo()) open->doLeave(1);
            if (map() && map()->isRunning() && map()->isCtrlLayerEnabled()) map()->readyToGoForward();
            return isSo();
        });
    }
    bool walksUntil(const std::string& text) {
        return walksUntil([&] { return shows(text); });
    }
    bool walkToTheEnd() {
        return comes(
            [] {
                if (LoadingLayer::getIsLoading()) return false;
                if (RZBaseLayer* open = popup()) {
                    open->doLeave(1);
                } else if (map() && map()->isRunning() && map()->isCtrlLayerEnabled()) {
                    map()->readyToGoForward();
                }
                return !map();
            },
            960);
    }
};
