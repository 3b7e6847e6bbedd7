#pragma once

#include "Component/RowList.h"

#include <optional>

/// Things that are alike, several in a row, from the top down:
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

    void setTouched(std::function<void(int index)> touched) { touched_ = std::move(touched); }
    /// Runs in place of `touched` when a finger rests on a thing for a second.
    void setHeld(std::function<void(int index)> held) { held_ = std::move(held); }
    /// The thing under the finger while it may yet be touched, or -1.
    int getPressed() const { return pressed_; }
    /// Fills all cells anew, which must be seen before they take a tap. The list stays scrolled as it is, as far as
    /// that goes.
    void showAll(std::size_t count);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    void cellHighlight(TableView* table, engine::TableViewCell* cell) override;
    void cellUnhighlight(TableView* table, engine::TableViewCell* cell) override;
    void stopHolding();
    /// The finger that is on the pressed thing may yet hold or tap it.
    bool isHolderThere() const { return pressed_ >= 0 && holder_ && tappedCell(*holder_); }
    int partUnder(const engine::Touch& touch) const override;
    void fillRow(const Layout& row, int index);

    int columns_ = 1;
    float rowHeight_ = 0;
    int things_ = 0;
    int touchedColumn_ = 0;
    int pressed_ = -1;
    std::optional<engine::Touch> holder_;  ///< the finger on it, as it came down
    Fill fillCell_;
    std::function<void(int index)> touched_, held_;
};
