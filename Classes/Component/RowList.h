#pragma once

#include "Component/Layout.h"
#include "engine/controls/TableView.h"

#include <functional>
#include <string>

/// A vertical list of similar rows:
///
///     auto* list = RowList::create({width, height}, rowHeight, [this](const Layout& row, int index) {
///         row.text(friends_[index]->name, {0.3f, 0.5f}, {});
///     });
///     list->show(friends_.size());
class RowList : public engine::TableView, engine::TableViewDataSource {
public:
    /// Adds the content of the row with this index to an empty row.
    using Fill = std::function<void(const Layout& row, int index)>;

    static RowList* create(engine::Size viewSize, float rowHeight, Fill fill);
    bool init(engine::Size viewSize, float rowHeight, Fill fill);

    /// For lists whose rows have different heights.
    void setHeightOf(std::function<float(int index)> heightOf) { heightOf_ = std::move(heightOf); }
    /// `canBeTouched` says which rows react to taps; by default, all do.
    void setRowTouched(std::function<void(int index)> onRowTouched, std::function<bool(int index)> canBeTouched = {}) {
        onRowTouched_ = std::move(onRowTouched);
        canBeTouched_ = std::move(canBeTouched);
    }
    using TableView::cellAtIndex, TableView::numberOfCells;
    /// Fills all rows again. Keeps the scrolling position if possible.
    void show(std::size_t count);
    /// Fills all rows again after some were added, removed or moved. The visible rows stay where they are on the
    /// screen, since the player may be about to tap one. `placeNow` takes the old index of a row and returns the new
    /// one, or -1 if the row is gone.
    void show(std::size_t count, const std::function<int(int index)>& placeNow);
    void showTop() { setContentOffset(minContainerOffset()); }
    /// Sets the text that is displayed while the list is empty.
    void setEmptyText(const std::string& text, engine::Color color = engine::kWhite);

private:
    int numberOfCells(TableView*) override { return count_; }
    engine::Size cellSizeForIndex(TableView*, int index) override {
        return {getViewSize().width, heightOf_ ? heightOf_(index) : rowHeight_};
    }
    engine::TableViewCell* cellAtIndex(TableView* table, int index) override;
    void cellTouched(engine::TableViewCell* cell) override;
    bool takesTaps(engine::TableViewCell* cell) override;

    float rowHeight_ = 0;
    int count_ = 0;
    Fill fill_;
    std::function<float(int index)> heightOf_;
    std::function<void(int index)> onRowTouched_;
    std::function<bool(int index)> canBeTouched_;
    engine::Ref<engine::Label> emptyText_;
};
