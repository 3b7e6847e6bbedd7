#pragma once

#include "Component/RZTableView.h"
#include "UserData/RZCardUserData.h"

#include <functional>

/// The player's cards in a list that shows one large picture per page. After `setCanChecked(true)`, a tap on the
/// picture selects the card or deselects it.
class RZCardListSprite : public engine::Node, engine::TableViewDataSource {
public:
    using Cards = RZ::Records<RZCardUserData>;
    using OnPageChanged = std::function<void(int page)>;
    using OnSelected = std::function<void(const Cards& selected)>;

    static RZCardListSprite* createWithData(Cards cards, float pictureScale, OnPageChanged onPageChanged = {});
    bool init(Cards cards, float pictureScale, OnPageChanged onPageChanged);

    /// The table view with the pages, for the arrow buttons beside it.
    RZTableView* getContentView() const { return contentView_.get(); }
    int getContentViewIndex() const { return contentView_->getCurPage(); }
    /// Turns by `pages` pages, at most to the first or last one, and then calls `OnPageChanged`.
    void pageView(int pages);

    // --- Selecting cards.
    void setCanChecked(bool allowed);
    /// `onSelected` runs whenever a card was selected or deselected.
    void setSelectedFunc(OnSelected onSelected) { onSelected_ = std::move(onSelected); }
    /// The selected cards, in the order in which the player selected them.
    const Cards& getSelectDatas() const { return selectDatas_; }
    /// Does the same as a tap on the first card.
    void selecedCurrent();

private:
    int numberOfCells(engine::TableView*) override { return static_cast<int>(cards_.size()); }
    engine::Size cellSizeForIndex(engine::TableView*, int) override;
    engine::TableViewCell* cellAtIndex(engine::TableView* table, int index) override;
    void onSelected(const engine::Ref<RZCardUserData>& card);

    Cards cards_, selectDatas_;
    float pictureScale_ = 0;
    engine::Ref<RZTableView> contentView_;
    OnSelected onSelected_;
};
