/*
 * Turns the awards in a server response into openers, the objects that later open one popup each.
 * A cleared stage is built from the same step that handles a plain list of awards: once for the
 * stage's own awards, then once for each kind of box. Nothing opens here, and the order of the
 * returned list is the order of display.
 */
#include "Views/map/MapAwards.h"

#include "Data/RZDataCache.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/Reward.h"
#include "Views/awards/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/map/Openers.h"
#include "Views/shop/Openers.h"

namespace {

// The number of boxes travels in changedCount, and it may be 0.
engine::Ref<RZItemUserData> boxes(int id, std::size_t count) {
    auto item = RZItemUserData::createWithIDC(id);
    item->changedCount = static_cast<int>(count);
    return item;
}

/// The name of the world to which the stage belongs. Looked up in the tables, since the player's current stage may
/// already be the next one.
std::string worldOf(const RZZoneMapInfoData& stage) {
    auto* tables = RZDataCache::sharedRZDataCache();
    // The stage leads to its area and the area to its world. If either row is missing, the name is
    // empty.
    const auto* area = tables->row<RZZoneInfoData>(stage.getBattleMapPointID());
    const auto* world = area ? tables->row<RZZoneInfoData>(area->getFatherID()) : nullptr;
    return world ? world->getAreaName() : "";
}

}  // namespace

std::vector<LoadingData*> showAwards(const std::vector<RZ::AwardUnit>& awards) {
    std::vector<LoadingData*> openers;
    for (const RZ::AwardUnit& each : awards) {
        const engine::Ref<RZBaseUserData> award = makeReward(each);
        // An award that is neither an item nor a card adds no popup, so the result can be shorter
        // than `awards`.
        if (auto* item = dynamic_cast<RZItemUserData*>(award.get())) {
            openers.push_back(LoadingItemInfoData::create(item, kItemInfoItem));
        }
        if (auto* card = dynamic_cast<RZCardUserData*>(award.get())) {
            openers.push_back(LoadingCardData::create(RZ::Records<RZCardUserData>{card}));
        }
    }
    return openers;
}

std::vector<LoadingData*> showStageEnd(const RZ::ClearZoneSceneResponse& end, const RZZoneMapInfoData& stage) {
    // The ids of the items. The server's counter of wooden boxes has another id.
    constexpr int kWoodenBox = 30016102, kGoldenBox = 30016202;
    std::vector<LoadingData*> openers = showAwards(end.clearAwards);
    if (!end.woodAwards.empty() || !end.goldenAwards.empty()) {
        // One box of either kind is enough for this popup. With two wooden boxes and no golden one
        // it gets the counts 2 and 0.
        openers.push_back(LoadingItemInfoData::create(
            {boxes(kWoodenBox, end.woodAwards.size()), boxes(kGoldenBox, end.goldenAwards.size())}, worldOf(stage)));
        openers.push_back(LoadingStreamerData::create(kStreamerChest));
        for (const auto* inside : {&end.woodAwards, &end.goldenAwards}) {
            for (LoadingData* opener : showAwards(*inside)) openers.push_back(opener);
        }
    }
    if (end.isGut) openers.push_back(LoadingGutData::create(end.gutId));
    return openers;
}
