/*
 * Fills a grid with the pictures of card kinds, where kinds the player has never had show only the
 * unknown card. The page loads with a request for the player's card images, and the grid follows
 * that data, so a later change refills it through show(). show() rebuilds kinds_ and then the
 * cells. fillCell() and showCard() use a cell's index to look into kinds_, so the two must change
 * together.
 */
#include "Component/Follow.h"
#include "Component/GridList.h"
#include "Component/Layout.h"
#include "Data/Ids.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/LoadCardImagesRequest.h"
#include "Protocol/LoadCardImagesResultResponse.h"
#include "UserData/Recruiting.h"
#include "Utils/Resources.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"

#include <algorithm>
#include <vector>

namespace {

enum Words { Title = 500022 };

constexpr int kSceneTag = 610;

constexpr int kColumns = 4;
constexpr float kSpacing = 1.1f;
/// Empty cells at the end hint at more cards to find.
constexpr int kSpareCells = 10;
// kinds_ stays empty on the Skills tab, so these cells are all blank and tapping them does
// nothing.
constexpr int kSkillCells = 32;

bool isListed(const RZCardPropInfoData* kind) {
    return kind->getFID() != Card::Unknown && kind->getRank() != 2 && kind->getRank() != 3 && kind->getFeed() > 0;
}

// A kind counts only if its picture is its own: FID 12 with image 12 does, FID 13 with image 12
// doesn't.
bool isCounted(const RZCardPropInfoData* kind) {
    return kind->getFID() != Card::Unknown && kind->getImage() == kind->getFID();
}

/// The kinds of cards that belong to an evolution line, except those of rank 2 and 3. Only the kinds that the player
/// has ever had show their picture, and open when tapped.
class RZImageLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom(getLanguageText(Title)); }
    void build() override;

private:
    enum class Tab { Cards, Skills };

    void show(Tab tab);
    void fillCell(const Layout& cell, int index) const;
    bool isCollected(int index) const;
    /// Whether the game doesn't know which cards the player has had, because the server hasn't answered.
    bool isUnknown() const { return getLoadingData()->isIncomplete && RZ::recruiting().cardImages.empty(); }
    void showCard(int index);

    Tab tab_ = Tab::Cards;
    std::vector<RZCardPropInfoData*> kinds_;
    engine::Ref<GridList> list_;
};

}  // namespace

LoadingData* LoadingImageData::create() {
    return LoadingData::create(
        {.name = "LoadingImageData",
         .units = {spriteSheet("ui-cardform"), spriteSheet("ui-common"), spriteSheet("ui-rankpay"),
                   serverRequest<RZ::LoadCardImagesResultResponse>(RZ::LoadCardImagesRequest{})},
         .view = makeScreen<RZImageLayer>(),
         .sceneTag = kSceneTag});
}

void RZImageLayer::build() {
    const Layout page(background_.get());
    const engine::Size size = background_->getContentSize();
    // With a page 1000 high and a bar of 100, this is 1 - 65 / 1000 = 0.935.
    const float top = 1 - topBar_->getContentSize().height * 0.65f / size.height;
    const float tabs = page.on(page.picture("tab_panel.png", {0.5f, top}, {0.5f, 1}), {0, 0.45f}).y;
    const auto addTab = [&](const char* frame, float x, Tab tab) {
        auto* button = page.add(createButton({.frame = frame}, [this, tab] { show(tab); }), {x, tabs});
        button->enableWhile([this, tab] { return tab_ != tab; });
    };
    addTab("btn_maincard.png", 0.2f, Tab::Cards);
    addTab("btn_skillcard.png", 0.8f, Tab::Skills);

    const engine::Size cell =
        engine::Sprite::createWithSpriteFrameName("card_unknown.png")->getContentSize() * kSpacing;
    list_ = GridList::create({cell.width * kColumns, size.height * 0.78f}, kColumns, cell.height,
                             [this](const Layout& cell, int index) { fillCell(cell, index); });
    list_->setTouched([this](int index) { showCard(index); });
    list_->setEmptyText(nothingText(Tip::Nothing));
    page.add(list_.get(), {0.5f, 0.015f}, {0.5f, 0});
    // build() doesn't call show() itself: the grid gets its cells through this callback. Each run
    // also resets the scroll position, since show() does.
    follow(
        list_.get(), [] { return RZ::recruiting().cardImages; }, [this](GridList*, const auto&) { show(tab_); });
}

void RZImageLayer::show(Tab tab) {
    tab_ = tab;
    kinds_.clear();
    int cells = kSkillCells;
    if (tab == Tab::Cards) {
        const auto kinds = RZDataCache::sharedRZDataCache()->rows<RZCardPropInfoData>();
        std::ranges::copy_if(kinds, std::back_inserter(kinds_), isListed);
        // No listed kind may be cut off: 100 counted and 95 listed kinds give 110 cells, 100 and
        // 130 give 130.
        cells = static_cast<int>(std::max(std::ranges::count_if(kinds, isCounted) + kSpareCells, std::ssize(kinds_)));
        // Otherwise a missing answer would look like a collection in which the player has never
        // had a card.
        if (isUnknown()) cells = 0;
    }
    list_->showAll(cells);
    list_->setContentOffset(list_->minContainerOffset());
}

void RZImageLayer::fillCell(const Layout& cell, int index) const {
    const Layout back(cell.picture("card_unknown.png", {0.5f, 0.5f}));
    if (isCollected(index)) {
        back.add(engine::Sprite::create(getResourcePath("ico/" + kinds_[index]->getResName())), {0.5f, 0.5f});
    }
    // Added last, so that the frame lies over the picture.
    back.picture("card_unknownbox.png", {0.5f, 0.5f});
}

// The range check comes first because the grid can have more cells than kinds_ has entries.
// Without it, a spare cell or a skill cell would read past the end.
bool RZImageLayer::isCollected(int index) const {
    return index < std::ssize(kinds_) && RZ::recruiting().containsOfCardImagesDataWithCardId(kinds_[index]->getFID());
}

void RZImageLayer::showCard(int index) {
    if (!isCollected(index)) return;
    LoadingLayer::showSingleLayer(LoadingCardData::create(kinds_[index]), this);
}
