#include "Component/ItemCells.h"
#include "Component/RowList.h"
#include "Data/AwardTables.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "UserData/Reward.h"
#include "Views/awards/Openers.h"
#include "Views/framework/RZBaseScene.h"

#include <algorithm>

namespace {

constexpr int kTitle = 500030;

/// The rewards for wins in a row, the shortest run first.
RZ::Records<RZWareUserData> readAwards() {
    RZ::Records<RZWareUserData> awards;
    for (const auto* run : RZDataCache::sharedRZDataCache()->rows<RZWinningAwardsData>()) {
        int place = 0;
        for (const auto& award : readRewards(run->getAwardItem())) {
            award->sortId = run->getFID() * 1000 + place++;
            award->setConditionIndex(run->getFID());
            awards.push_back(award);
        }
    }
    std::ranges::sort(awards, {}, [](const auto& award) { return award->sortId; });
    return awards;
}

class RZAwardLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom(getLanguageText(kTitle)); }

    void build() override {
        awards_ = readAwards();
        const auto [width, height] = background_->getContentSize();
        auto* list = RowList::create({width, height * (contentTop() - 0.02f)}, height * 0.18f,
                                     [this](const Layout& row, int index) { fillRow(row, *awards_[index]); });
        list->setEmptyText(nothingText(Tip::Nothing));
        list->show(awards_.size());
        Layout(background_.get()).add(list, {0, 0.02f}, {});
    }

private:
    static void fillRow(const Layout& row, const RZWareUserData& award) {
        row.plate("cellbg.png", {0.94f, 0.94f}, {0.5f, 0.5f});
        const auto* cell = row.add(createItemCellByType(award, {.scale = 1.2f}), {0.17f, 0.5f});
        const float left = row.on(cell, {1.1f, 0}).x;
        row.text(award.name, {left, 0.84f}, {.font = kBoldFont, .size = 36, .width = 0.42f, .anchor = {0, 1}});
        row.text(award.condition, {left, 0.46f}, {.size = 34, .color = {140, 50, 20}, .anchor = {0, 1}});
        row.text("X " + std::to_string(award.count), {0.92f, 0.84f}, {.font = kBoldFont, .size = 36, .anchor = {1, 1}});
    }

    RZ::Records<RZWareUserData> awards_;
};

}  // namespace

LoadingData* LoadingAwardData::create() {
    return LoadingData::create({.name = "LoadingAwardData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZAwardLayer>()});
}
