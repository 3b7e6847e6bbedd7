#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/TableView.h"
#include "engine/drawing/Sprite.h"

#include <functional>

/// A horizontal list that shows one cell at a time, as a page. A horizontal swipe turns the page; the page doesn't
/// follow the finger.
class RZTableView : public engine::TableView {
public:
    using OnPageChanged = std::function<void(RZTableView* table, int page)>;

    static RZTableView* create(engine::TableViewDataSource* dataSource, engine::Size viewSize,
                               OnPageChanged onPageChanged = {});

    void setPageChanged(OnPageChanged onPageChanged) { onPageChanged_ = std::move(onPageChanged); }
    /// Sets the buttons that turn the pages; either may be null. The owner places them. `previous` is hidden on the
    /// first page, `next` on the last one.
    void setPageButton(engine::Control* previous, engine::Control* next);
    /// Sets the callback for taps on pictures. It gets the tapped sprite: a visible child of the page's cell that has a
    /// tag.
    void setActionFunc(std::function<void(engine::Sprite*)> actionFunc) { actionFunc_ = std::move(actionFunc); }

    /// Shows the page, or the nearest existing one. `silent`: without calling `onPageChanged`.
    void adjustScrollView(int page, bool silent);
    int getCurPage() const { return currentPage_; }

    bool followsOneFinger() const override { return true; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;

private:
    int currentPage_ = 0;
    engine::Ref<engine::Sprite> touchedItem_;
    OnPageChanged onPageChanged_;
    std::function<void(engine::Sprite*)> actionFunc_;
    engine::WeakRef<engine::Control> previous_, next_;
};
