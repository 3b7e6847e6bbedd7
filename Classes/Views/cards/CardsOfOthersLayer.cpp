/*
 * Shows a list of cards as portraits in rows of up to five, each with its rarity and level, above
 * a confirm button. `build` works out the row and place of each card, and `addHead` turns them
 * into a position and draws one portrait.
 */
#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Views/cards/Openers.h"
#include "Views/framework/RZBaseLayer.h"

#include <algorithm>

namespace {

constexpr int kTitle = 502045;
constexpr int kInRow = 5;

/// The team of another player, in a small panel.
class CardsOfOthersLayer : public RZBaseLayer {
public:
    explicit CardsOfOthersLayer(RZ::Records<RZCardUserData> cards) : cards_(std::move(cards)) {}
    bool init() override { return initSmall(getLanguageText(kTitle), {60, 37, 14}); }
    void build() override;

private:
    static void addHead(const Layout& panel, const RZCardUserData& card, int place, int inRow, float y);

    RZ::Records<RZCardUserData> cards_;
};

void CardsOfOthersLayer::build() {
    const Layout panel(background_.get());
    panel.move(titleLabel_.get(), {0.5f, 0.83f});
    addCloseButton({0.87f, 0.85f});
    // Rounds up: 7 cards make (7 + 4) / 5 = 2 rows. Without cards there are no rows, and only the
    // title and the buttons appear.
    const int count = static_cast<int>(cards_.size()), rows = (count + kInRow - 1) / kInRow;
    for (int i = 0; i < count; ++i) {
        // `i / kInRow * kInRow` is the index of the row's first card. Of 7 cards, the second row
        // starts at 5 and holds 2.
        const int inRow = std::min(count - i / kInRow * kInRow, kInRow);
        // Rows spread evenly around the middle: two rows get 0.5 and -0.5, so they stand at 0.595
        // and 0.405.
        const float row = static_cast<float>(rows - 1) / 2 - static_cast<float>(i / kInRow);
        addHead(panel, *cards_[i], i % kInRow, inRow, 0.5f + 0.19f * row);
    }
    panel.add(createLeaveButton(Tip::Confirm, 5, Closing::Confirmed), {0.5f, 0.2f});
}

void CardsOfOthersLayer::addHead(const Layout& panel, const RZCardUserData& card, int place, int inRow, float y) {
    constexpr float kScale = 0.9f;
    engine::Sprite* picture = engine::Sprite::create(card.getHeadIco());
    const float width = panel.widthOf(picture);
    const float x = 0.5f + width * (1.1f * kScale * static_cast<float>(place) - static_cast<float>(inRow) / 2);
    panel.add(picture, {x, y}, {0, 0.5f})->setScale(kScale);
    const Layout head(picture);
    const Layout frame(head.plate("card_unknownbox.png", {1, 1}, {0.5f, 0.5f}));
    frame.picture(card.getCardRarityName(), {1, 0}, {1, 0})->setScale(0.3f);
    // The level stands below the portrait.
    head.text("LV" + std::to_string(card.level), {kScale, 0}, {.size = 25, .color = {41, 14, 0}, .anchor = {1, 1}});
}

}  // namespace

LoadingData* LoadingRecruitCardData::create(RZ::Records<RZCardUserData> cards) {
    return LoadingData::create({.name = "LoadingRecruitCardData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<CardsOfOthersLayer>(cards)});
}
