/*
 * Feeds a paged table view with one large card picture per page and keeps the list of selected
 * cards. The table asks for a cell when it needs one, and each picture carries its card's index as
 * its tag. A tap leads from that tag to the card and on to `onSelected`, which changes
 * `selectDatas_`, has the cell built again and reports the new selection. The pictures hold no
 * lasting state: their marks are derived from `selectDatas_`.
 */
#include "Component/cards/RZCardListSprite.h"

#include "Component/cards/RZTeamCardSprite.h"
#include "Utils/Scales.h"

#include <algorithm>

using engine::Ref;
using engine::TableViewCell;

namespace {
constexpr float kPageWidth = 0.64f;  ///< share of the list's width
}

RZCardListSprite* RZCardListSprite::createWithData(Cards cards, float pictureScale, OnPageChanged onPageChanged) {
    return engine::createObject<RZCardListSprite>(std::move(cards), pictureScale, std::move(onPageChanged));
}

bool RZCardListSprite::init(Cards cards, float pictureScale, OnPageChanged onPageChanged) {
    cards_ = std::move(cards);
    pictureScale_ = pictureScale;
    const auto [width, height] = getCurrentResource().contentSize;
    setContentSize({width, height / 2});
    setAnchorPoint(0.5f, 0.5f);
    contentView_ = RZTableView::create(this, {width * kPageWidth, height / 2});
    // Centres the pages: in a list 1000 wide, they are 640 wide and start at 180.
    contentView_->setPosition(width * (1 - kPageWidth) / 2, 0);
    contentView_->setPageChanged([onPageChanged = std::move(onPageChanged)](RZTableView*, int page) {
        // The callback is optional, and calling an empty `std::function` would throw.
        if (onPageChanged) onPageChanged(page);
    });
    addChild(contentView_.get());
    return true;
}

engine::Size RZCardListSprite::cellSizeForIndex(engine::TableView* table, int) {
    // A cell as large as the view makes one cell equal one page.
    return table->getViewSize();
}

TableViewCell* RZCardListSprite::cellAtIndex(engine::TableView* table, int index) {
    TableViewCell* cell = table->dequeueCell();
    if (!cell) cell = TableViewCell::create();
    // A reused cell still holds the picture of the card it showed before.
    cell->removeAllChildren();
    const auto& card = cards_[static_cast<std::size_t>(index)];
    auto* picture = RZTeamCardSprite::create(card.get(), 0.85f, true);
    picture->setScale(pictureScale_);
    picture->setPosition(table->getViewSize().width / 2, table->getViewSize().height / 2);
    if (std::ranges::count(selectDatas_, card)) picture->setIsSeleced(true);
    // The tag is the index that `setCanChecked` reads back. It stays valid because `cards_`
    // doesn't change after `init`.
    cell->addChild(picture, 0, index);
    return cell;
}

void RZCardListSprite::pageView(int pages) {
    contentView_->adjustScrollView(contentView_->getCurPage() + pages, false);
}

void RZCardListSprite::setCanChecked(bool allowed) {
    // Only stops the taps. Cards that are already selected stay selected.
    if (!allowed) return contentView_->setActionFunc({});
    contentView_->setActionFunc(
        [this](engine::Sprite* picture) { onSelected(cards_[static_cast<std::size_t>(picture->getTag())]); });
}

void RZCardListSprite::selecedCurrent() {
    if (!cards_.empty()) onSelected(cards_.front());
}

void RZCardListSprite::onSelected(const Ref<RZCardUserData>& card) {
    // The callback may release the last other reference to the list, which owns the very function
    // that is running.
    const Ref<RZCardListSprite> keeper(this);
    // `std::erase` returns how many entries it removed. Zero means that the card wasn't selected,
    // so it is added at the end.
    if (std::erase(selectDatas_, card) == 0) selectDatas_.push_back(card);
    // Builds the cell again before the callback runs, so the picture already matches the
    // selection.
    contentView_->updateCellAtIndex(static_cast<int>(std::ranges::find(cards_, card) - cards_.begin()));
    if (onSelected_) onSelected_(selectDatas_);
}
