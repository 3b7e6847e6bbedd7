#pragma once

#include "Component/Layout.h"
#include "engine/controls/TableView.h"

#include <functional>
#include <string>

/// A list of rows that are alike, from the top down:
///
///     auto* list = RowList::create({width, height}, rowHeight, [this](const Layout& row, int index) {
///         row.text(friends_[index]->name, {0.3f, 0.5f}, {});
///     });
///     list->show(friends_.size());
class RowList : public engine::TableView, engine::TableViewDataSource, protected engine::TableViewDelegate {
public:
    /// Puts on an empty row what stands in the row with the index.
    using Fill = std::function<void(const Layout& row, int index)>;

    static RowList* create(engine::Size viewSize, float rowHeight, Fill fill);
    bool init(engine::Size viewSize, float rowHeight, Fill fill);

    /// For lists in which some rows are higher than others.
    void setHeightOf(std::function<float(int index)> heightOf) { heightOf_ = std::move(heightOf); }
    /// Says which rows can be touched where some can't: a tap on those means nothing.
    void setRowTouched(std::function<void(int index)> rowTouched, std::function<bool(int index)> canBeTouched = {}) {
        rowTouched_ = std::move(rowTouched);
        canBeTouched_ = std::move(canBeTouched);
    }
    using TableView::cellAtIndex, TableView::numberOfCells;
    /// Fills all rows anew. The list stays scrolled as it is, as far as that goes.
    void show(std::size_t count);
    /// The same when rows have come, gone or moved: what the player sees stays under his finger. `placeNow` takes the
    /// old index of a row, and gives the new one, or -1 when it has gone.
    void show(std::size_t count, const std::function<int(int index)>& placeNow);
    void showTop() { setContentOffset(minContainerOffset()); }
    bool hasJustChanged() const override { return isScheduled(kUnseen); }
    /// What stands in the middle of the list as long as it has no rows.
    void setEmptyText(const std::string& text, engine::Color color = engine::kWhite);

protected:
    /// It is about to show other things: the next tap may be on its way to what stands there now.
    void noteOthers() {
        if (count_ > 0 && isRunning()) note(kUnseen, 0.3f);
    }

private:
    static constexpr auto kUnseen = "unseen";

    int numberOfCells(TableView*) override { return count_; }
    engine::Size cellSizeForIndex(TableView*, int index) override {
        return {getViewSize().width, heightOf_ ? heightOf_(index) : rowHeight_};
    }
    engine::TableViewCell* cellAtIndex(TableView* table, int index) override;
    void cellTouched(TableView* table, engine::TableViewCell* cell) override;
    bool takesTaps(TableView* table, engine::TableViewCell* cell) override;

    float rowHeight_ = 0;
    int count_ = 0;
    Fill fill_;
    std::function<float(int index)> heightOf_;
    std::function<void(int index)> rowTouched_;
    std::function<bool(int index)> canBeTouched_;
    engine::Ref<engine::Label> emptyText_;
};
