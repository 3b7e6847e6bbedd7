/*
 * Turns pages by swipe and reports taps on pictures. `onTouchBegan` remembers the picture under
 * the finger, `onTouchMoved` forgets it once the movement is too long for a tap, and
 * `onTouchEnded` either turns the page or reports the picture. Page changes go through
 * `adjustScrollView`, which also updates the buttons and calls the callback.
 */
#include "Component/RZTableView.h"

#include "Component/TouchedItem.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Point;
using engine::Ref;
using engine::Sprite;
using engine::Touch;

namespace {
void allowPageButton(engine::Control* button, bool hasPage) {
    if (!button) return;
    button->setEnabled(hasPage);
    button->setVisible(hasPage);
}
}  // namespace

RZTableView* RZTableView::create(engine::TableViewDataSource* dataSource, engine::Size viewSize,
                                 OnPageChanged onPageChanged) {
    auto* table = engine::createObject<RZTableView>(dataSource, viewSize, engine::ScrollDirection::Horizontal);
    table->setPageChanged(std::move(onPageChanged));
    return table;
}

// Doesn't show or hide the buttons yet; the next `adjustScrollView` does.
void RZTableView::setPageButton(engine::Control* previous, engine::Control* next) {
    previous_ = previous;
    next_ = next;
    for (engine::Control* button : {previous, next}) {
        if (button) button->setStep();
    }
}

void RZTableView::adjustScrollView(int page, bool silent) {
    // This is -1 for an empty table. The page is then 0, and both buttons are hidden.
    const int last = numberOfCells() - 1;
    currentPage_ = std::clamp(page, 0, std::max(last, 0));
    showCell(currentPage_);
    allowPageButton(previous_.get(), currentPage_ > 0);
    allowPageButton(next_.get(), currentPage_ < last);
    if (!silent && onPageChanged_) onPageChanged_(this, currentPage_);
}

bool RZTableView::onTouchBegan(Touch& touch) {
    if (!TableView::onTouchBegan(touch)) return false;
    const engine::Node* cell = tappedCell(touch);
    touchedItem_ = cell ? itemForTouch(cell, touch) : nullptr;
    if (touchedItem_ && actionFunc_) touch.tryPress();
    return true;
}

void RZTableView::onTouchMoved(Touch& touch) {
    if (!isHeldBy(touch)) return;
    // The picture stays forgotten even if the finger returns to it.
    if (!isTap(touch)) touchedItem_ = nullptr;
}

void RZTableView::onTouchEnded(Touch& touch) {
    if (!isHeldBy(touch)) return;
    // The callbacks may remove the table, which is still needed for the last call below.
    const Ref<RZTableView> alive(this);
    const Ref<Sprite> item = std::exchange(touchedItem_, nullptr);
    // A swipe to the left has a negative x and leads to the next page. At either end the page
    // stays the same, but `onPageChanged_` is called all the same.
    const Point way = touch.getLocation() - touch.getStartLocation();
    // A small movement is still a tap, and a vertical one turns no page.
    if (!isTap(touch) && std::abs(way.x) > std::abs(way.y))
        adjustScrollView(currentPage_ + (way.x > 0 ? -1 : 1), false);
    if (item && actionFunc_) {
        actionFunc_(item.get());
    }
    TableView::onTouchEnded(touch);
}

void RZTableView::onTouchCancelled(Touch& touch) {
    if (isHeldBy(touch)) touchedItem_ = nullptr;
    TableView::onTouchCancelled(touch);
}
