/*
 * Makes a popup with a description, a sideways strip of reward cells and a confirm button. The
 * opener passes the description and the rewards to the layer, which keeps them until `build` turns
 * each reward into a cell, in the order of the list. Cards get their cell in a different way from
 * other things, which `createCell` decides.
 */
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/Stack.h"
#include "Data/ThingKind.h"
#include "Data/Tips.h"
#include "UserData/RZCardUserData.h"
#include "Utils/Colors.h"
#include "Views/awards/Openers.h"
#include "Views/framework/SmallPopup.h"

namespace {

constexpr int kTitle = 500030;

/// Shows rewards in a strip that scrolls sideways.
class RZRewardItemsShowLayer : public SmallPopup {
public:
    RZRewardItemsShowLayer(std::string description, RZ::Records<RZWareUserData> rewards)
        : SmallPopup(kTitle, getGoldColor()), description_(std::move(description)), rewards_(std::move(rewards)) {}

    void build() override {
        closeButton_->setVisible(false);
        const Layout panel(background_.get());
        titleLabel_->setFontSize(scaledFontSize(46));
        panel.text(description_, {0.1f, 0.7f}, {.width = 0.8f, .anchor = {0, 0.5f}});
        panel.add(createLeaveButton(Tip::Confirm, 4, Closing::Cancelled), {0.5f, 0.15f});

        // The strip's size is in the background's own units, while its position is a fraction. A
        // background 600 wide gives a strip of 480 that starts at 60, so a tenth stays free on
        // both sides.
        const auto [width, height] = background_->getContentSize();
        std::vector<engine::Node*> cells;
        for (const auto& reward : rewards_) cells.push_back(createCell(*reward));
        panel.add(createStrip({width * 0.8f, height * 0.35f}, cells), {0.1f, 0.3f}, {});
    }

private:
    static engine::Node* createCell(const RZWareUserData& reward) {
        // Other things are drawn from the reward itself, with its count. A card's picture has to
        // be looked up through its row, and its cell is given no count.
        if (reward.type != ThingKind::Card) return createItemCellByType(reward, {.count = reward.count});
        const auto card = RZCardUserData::createFromRow(reward.resIDC);
        return createItemCellByType({.resName = card->getHeadIco(), .icoType = 1, .isChip = reward.isChip});
    }

    std::string description_;
    RZ::Records<RZWareUserData> rewards_;
};

}  // namespace

LoadingData* LoadingRewardItemsShowData::create(const std::string& description, RZ::Records<RZWareUserData> rewards) {
    return LoadingData::create({.name = "LoadingRewardItemsShowData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZRewardItemsShowLayer>(description, std::move(rewards))});
}
