#pragma once

#include "Component/RZTableView.h"
#include "UserData/RZCardUserData.h"

#include <functional>

/// The player's cards to leaf through, one large picture at a time. With `setCanChecked` a tap on the picture picks the
/// card, or drops it again.
class RZCardListSprite : public engine::Node, engine::TableViewDataSource {
public:
    using Cards = RZ::Records<RZCardUserData>;
    using PageChanged = std::function<void(int page)>;
    using Selected = std::function<void(const Cards& selected)>;

    static RZCardListSprite* createWithData(Cards cards, float pictureScale, PageChanged pageChanged = {});
    bool init(Cards cards, float pictureScale, PageChanged pageChanged);

    /// The pages; arrows beside them turn these.
    RZTableView* getContentView() const { return contentView_.get(); }
    int getContentViewIndex() const { return contentView_->getCurPage(); }
    /// Turns so many pages on, as far as there are any, and tells that the page has changed.
    void pageView(int pages);

    // --- Picking cards.
    void setCanChecked(bool allowed);
    /// Runs whenever a card was picked or dropped.
    void setSelectedFunc(Selected selected) { selected_ = std::move(selected); }
    /// In the order in which they were picked.
    const Cards& getSelectDatas() const { return selectDatas_; }
    /// As a tap on the first card.
    void selecedCurrent();

private:
    int numberOfCells(engine::TableView*) override { return static_cast<int>(cards_.size()); }
    engine::Size cellSizeForIndex(engine::TableView*, int) override;
    engine::TableViewCell* cellAtIndex(engine::TableView* table, int index) override;
    void onSelected(const engine::Ref<RZCardUserData>& card);

    Cards cards_, selectDatas_;
    float pictureScale_ = 0;
    engine::Ref<RZTableView> contentView_;
    Selected selected_;
};
