/*
 * Shows what a sweep has brought: experience, coins and a strip of captured cards. The server
 * lists the cards one by one, so countCards() first merges equal ids, and build() then makes one
 * cell with a count for each kind. The popup keeps its own copy of the response and asks the
 * server for nothing.
 */
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/Stack.h"
#include "Data/ThingKind.h"
#include "Data/Tips.h"
#include "UserData/RZWareUserData.h"
#include "Utils/Colors.h"
#include "Utils/Text.h"
#include "Views/framework/SmallPopup.h"
#include "Views/map/Openers.h"

using engine::Size;

namespace {

// The words after Title take the ids that follow it, 501789 to 501791, so their order matters.
enum Words { NobodyCame = 500019, Title = 501788, Experience, Coins, Captured };

/// The cards with their counts, in the order in which they first appear.
RZ::Records<RZWareUserData> countCards(const std::vector<std::int32_t>& ids) {
    RZ::Records<RZWareUserData> cards;
    for (const int id : ids) {
        // The ids 7, 9, 7 give two records: 7 with count 2, then 9 with count 1. The pointer is
        // used at once, before another push_back could make it invalid.
        if (RZWareUserData* known = RZ::findByIDC(cards, id)) {
            ++known->count;
        } else {
            cards.push_back(RZWareUserData::createWithCount(ThingKind::Card, id, 1));
        }
    }
    return cards;
}

/// The result of a sweep.
class RZSweepingResultLayer : public SmallPopup {
public:
    explicit RZSweepingResultLayer(RZ::StartRaidsResponse result) : SmallPopup(Title), result_(std::move(result)) {}

    void build() override {
        const Layout panel(background_.get());
        titleLabel_->setColor(engine::kBlack);
        panel.text(fillFormat(getLanguageText(Experience), result_.exp), {0.5f, 0.7f}, {.size = 25});
        panel.text(fillFormat(getLanguageText(Coins), result_.cash), {0.5f, 0.6f}, {.size = 25});
        // The flag in the response decides the text, whatever cardIds holds.
        panel.text(getLanguageText(result_.isAutoCapture ? Captured : NobodyCame), {0.5f, 0.5f},
                   {.color = kWarningRed});

        const Size size = background_->getContentSize();
        std::vector<engine::Node*> cells;
        for (const auto& card : countCards(result_.cardIds)) {
            cells.push_back(createItemCellByType({.resName = card->resName, .icoType = 1}, {.count = card->count}));
        }
        // The strip spans 0.1 to 0.9 of the width and ends at 0.1 + 0.35 = 0.45 of the height,
        // just below the last text. Without cards, it is added empty.
        panel.add(createStrip({size.width * 0.8f, size.height * 0.35f}, cells), {0.1f, 0.1f}, {});
    }

private:
    const RZ::StartRaidsResponse result_;
};

}  // namespace

LoadingData* LoadingSweepingResultData::create(const RZ::StartRaidsResponse& result) {
    return LoadingData::create({
        .name = "LoadingSweepingResultData",
        .units = {spriteSheet("ui-common")},
        .view = makeScreen<RZSweepingResultLayer>(result),
    });
}
