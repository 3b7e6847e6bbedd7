/*
 * Turns the winning-award table in the data cache into a page with one reward per row.
 * `readAwards` flattens the table, in which a row may hold several rewards, into one sorted list.
 * `build` keeps that list in `awards_`, and `fillRow` draws the record that belongs to a row's
 * index. The page itself sends no request to the server.
 */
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

/// The rewards for consecutive wins, sorted by the number of wins.
RZ::Records<RZWareUserData> readAwards() {
    RZ::Records<RZWareUserData> awards;
    for (const auto* run : RZDataCache::sharedRZDataCache()->rows<RZWinningAwardsData>()) {
        int place = 0;
        for (const auto& award : readRewards(run->getAwardItem())) {
            // The third reward of the table row with FID 7 gets 7 * 1000 + 2 = 7002. Rewards of
            // one row thus stay together and in their table order, as long as a row holds no more
            // than 1000 of them.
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
        // Must come before `show`, because the row callback looks up `awards_[index]`.
        awards_ = readAwards();
        const auto [width, height] = background_->getContentSize();
        auto* list = RowList::create({width, height * 0.9f}, height * 0.18f,
                                     [this](const Layout& row, int index) { fillRow(row, *awards_[index]); });
        list->setEmptyText(nothingText(Tip::Nothing));
        list->show(awards_.size());
        Layout(background_.get()).add(list, {0, 0.02f}, {});
    }

private:
    static void fillRow(const Layout& row, const RZWareUserData& award) {
        row.picture("items_line.png", {0.5f, 1}, {0.5f, 1});
        auto* cell = row.add(createItemCellByType(award), {0.15f, 0.5f});
        const float left = row.on(cell, {1, 0}).x + 0.1f / row.fromWidth(1);  // a tenth of the row's height
        cell->setScale(1.2f);
        const auto* count = row.text("X " + std::to_string(award.count), {0.9f, 0.87f},
                                     {.font = kBoldFont, .size = 40, .anchor = {1, 1}});
        // The name may be as wide as the gap between the cell and the count, so the count has to
        // be placed first.
        row.text(award.name, {left, 0.88f},
                 {.font = kBoldFont, .size = 40, .width = row.on(count, {0, 0}).x - left, .anchor = {0, 1}});
        row.text(award.condition, {left, 0.5f}, {.size = 40, .anchor = {0, 1}});
    }

    RZ::Records<RZWareUserData> awards_;
};

}  // namespace

LoadingData* LoadingAwardData::create() {
    return LoadingData::create({.name = "LoadingAwardData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZAwardLayer>()});
}
