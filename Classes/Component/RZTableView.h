#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/TableView.h"
#include "engine/drawing/Sprite.h"

#include <functional>

/// A list that shows one cell at a time, its page. A swipe to the side turns to the next one; the page doesn't follow
/// the finger. Pages lie side by side once the owner sets the direction to horizontal.
class RZTableView : public engine::TableView {
public:
    using PageChanged = std::function<void(RZTableView* table, int page)>;

    static RZTableView* create(engine::TableViewDataSource* dataSource, engine::Size viewSize,
                               PageChanged pageChanged = {});

    void setPageChanged(PageChanged pageChanged) { pageChanged_ = std::move(pageChanged); }
    /// Either may be null. Their owner places them; they show only where there is a page to turn to.
    void setPageButton(engine::Control* previous, engine::Control* next);
    /// Runs with the sprite of a page that was tapped: one of the cell's own children, visible and with a tag.
    void setActionFunc(std::function<void(engine::Sprite*)> actionFunc) { actionFunc_ = std::move(actionFunc); }

    /// Shows a page, or the nearest one that there is.
    void adjustScrollView(int page, bool silent);
    int getCurPage() const { return currentPage_; }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;

private:
    int currentPage_ = 0;
    engine::Ref<engine::Sprite> touchedItem_;
    PageChanged pageChanged_;
    std::function<void(engine::Sprite*)> actionFunc_;
    engine::WeakRef<engine::Control> previous_, next_;
};
