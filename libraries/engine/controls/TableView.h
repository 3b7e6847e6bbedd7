#pragma once

#include "engine/controls/ScrollView.h"
#include "engine/input/Presses.h"

#include <map>
#include <vector>

namespace engine {

class TableView;

/// One row or column of a table. A reused cell still has the nodes that the data source added to it.
class TableViewCell : public Node {
public:
    static TableViewCell* create();
    int getIndex() const { return index_; }

private:
    friend class TableView;
    int index_ = -1;
};

/// Provides the cells of a table.
class TableViewDataSource {
public:
    virtual ~TableViewDataSource() = default;
    virtual int numberOfCells(TableView* table) = 0;
    virtual Size cellSizeForIndex(TableView* table, int index) = 0;
    /// Returns a cell filled for the index: a reused one from `dequeueCell`, or a new one if that returns null.
    virtual TableViewCell* cellAtIndex(TableView* table, int index) = 0;
};

/// A scrolling list that has cells only for its visible rows or columns, and reuses the cells that scroll out of sight.
/// The first cell is at the top or left.
class TableView : public ScrollView {
public:
    /// Loads the cells. The table starts scrolled to its top or left end.
    bool init(TableViewDataSource* dataSource, Size viewSize, ScrollDirection direction);

    /// Loads all cells from the data source again. The table stays scrolled as far from its top or left end as before,
    /// if it is still long enough.
    void reloadData();
    /// Fills the cell again, if it is visible.
    void updateCellAtIndex(int index);
    /// Hands out a cell that is no longer used, so that the data source can fill it again. Null if there is none.
    TableViewCell* dequeueCell();
    /// Null if the cell isn't visible.
    TableViewCell* cellAtIndex(int index) const;
    int numberOfCells() const { return static_cast<int>(edges_.size()) - 1; }
    /// Where the cell's bottom left corner stands in the container.
    Point cellOffset(int index) const;
    /// Scrolls so that the cell is the lowest visible one, or in a horizontal table the leftmost one, as far as the
    /// table's ends allow.
    void showCell(int index) { setContentOffset(cellOffset(index) * -1); }

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    void dropTouch() override;

protected:
    /// Whether a tap on the cell does something. A tap that does nothing doesn't delay the next tap near it.
    virtual bool takesTaps(TableViewCell*) { return false; }
    /// The player has tapped a cell that takes taps, but not a button on the cell. The table may be reloaded here, or
    /// taken out of the running scene.
    virtual void cellTouched(TableViewCell*) {}
    /// A finger has come down on the cell. If it is lifted there, it taps the cell.
    virtual void cellHighlight(TableViewCell*) {}
    /// The finger has left the cell, or can't tap it any more.
    virtual void cellUnhighlight(TableViewCell*) {}

    void didScroll() override { fillWindow(); }
    /// The cell that the finger taps if it is lifted now, or null.
    TableViewCell* tappedCell(const Touch& touch) const;
    /// Index of the cell under the touch; -1 beside the cells, and on a control that stands on a cell.
    int indexUnder(const Touch& touch) const;
    /// For tables whose cells hold several things that can be tapped: tells which of them lies under the touch.
    virtual int partUnder(const Touch&) const { return 0; }
    /// Makes sure that the fingers that are on the table now tap nothing when they are lifted.
    void forgetAllTouched();

private:
    struct Place {
        int cell = -1;
        int part = 0;
        bool operator==(const Place&) const = default;
    };
    /// Private, since the cells are placed for the direction that `init` gets.
    using ScrollView::setDirection;
    bool isHorizontal() const { return getDirection() == ScrollDirection::Horizontal; }
    /// The indices of the first and the last visible cell. The last one is smaller than the first if no cell is
    /// visible.
    std::pair<int, int> visibleRange() const;
    void fillWindow();
    void placeCell(int index);
    void dropCell(int index);
    Place placeUnder(const Touch& touch) const { return {indexUnder(touch), partUnder(touch)}; }
    void forgetTouched(const Touch& touch);
    void unhighlight(int index);

    TableViewDataSource* dataSource_ = nullptr;
    /// Where each cell begins along the table, in points from the beginning of the first cell. The last entry is the
    /// end of the last cell.
    std::vector<float> edges_{0};
    std::map<int, Ref<TableViewCell>> cells_;
    std::vector<Ref<TableViewCell>> spareCells_;
    Presses<Place> touched_;
    unsigned reloadCount_ = 0;
};

}  // namespace engine
