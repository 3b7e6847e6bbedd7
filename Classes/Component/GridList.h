#pragma once

#include "Component/RowList.h"

#include <optional>

/// A vertical list with several columns, for instance of cards. In each cell, only the node that was added first can be
/// tapped.
///
///     auto* grid = GridList::create({width, height}, 3, rowHeight, [this](const Layout& cell, int index) {
///         cell.add(RZTeamCardSprite::create(cards_[index].get(), 0.5f), {0.5f, 0.5f});
///     });
///     grid->setTouched([this](int index) { choose(cards_[index].get()); });
///     grid->showAll(cards_.size());
class GridList : public RowList {
public:
    static GridList* create(engine::Size viewSize, int columns, float rowHeight, Fill fill);
    bool init(engine::Size viewSize, int columns, float rowHeight, Fill fill);

    void setTouched(std::function<void(int index)> onTouched) { onTouched_ = std::move(onTouched); }
    /// `onHeld` is called instead of `onTouched` if the finger rests on a thing for a second.
    void setHeld(std::function<void(int index)> onHeld) { onHeld_ = std::move(onHeld); }
    /// Index of the thing under the finger, as long as it can still be tapped or held; otherwise -1.
    int getPressedIndex() const { return pressedIndex_; }
    /// Fills all cells again, and keeps the scrolling position if possible.
    void showAll(std::size_t count);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    void cellHighlight(engine::TableViewCell* cell) override;
    void cellUnhighlight(engine::TableViewCell* cell) override;
    void stopHolding();
    /// Whether the finger on the pressed thing can still tap or hold it.
    bool isHolderThere() const { return pressedIndex_ >= 0 && holder_ && tappedCell(*holder_); }
    int partUnder(const engine::Touch& touch) const override;
    int columnAt(engine::Point location, const engine::TableViewCell& row) const;
    void fillRow(const Layout& row, int index);

    int columns_ = 1;
    float rowHeight_ = 0;
    int thingCount_ = 0;
    int touchedColumn_ = -1;  ///< column of the touched thing; -1 when the touch was beside all things
    int pressedIndex_ = -1;
    std::optional<engine::Touch> holder_;  ///< a copy of the touch on the pressed thing, made when the touch began
    Fill fillCell_;
    std::function<void(int index)> onTouched_, onHeld_;
};
