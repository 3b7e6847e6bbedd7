/*
 * Keeps the chosen item highlighted when no finger is down. During a touch, `setSelectedItem` only
 * stores the choice, and `dropTouch` brings the highlight back to it.
 */
#include "Component/RZRadioMenu.h"

using engine::MenuItem;
using engine::Touch;

RZRadioMenu* RZRadioMenu::create(const std::vector<MenuItem*>& items) {
    return engine::createObject<RZRadioMenu>(items);
}

void RZRadioMenu::setSelectedItem(MenuItem* item) {
    chosen_ = item;
    if (touchSerial_ == 0) highlight(item);
}

void RZRadioMenu::onTouchMoved(Touch& touch) {
    if (itemAt(touch.getLocation())) Menu::onTouchMoved(touch);
}

void RZRadioMenu::onTouchEnded(Touch& touch) {
    if (touch.serial() != touchSerial_) return;
    const MenuItem* under = itemAt(touch.getLocation());
    if (under && highlighted_ != under) return onTouchCancelled(touch);
    // The handler may release this menu or choose another item, so both references must last until
    // `activate` returns.
    const engine::Ref<Menu> alive(this);
    const engine::Ref<MenuItem> item = chosen_ = highlighted_;
    touchSerial_ = 0;
    item->activate();
}

void RZRadioMenu::dropTouch() {
    touchSerial_ = 0;
    highlight(chosen_.get());
}
