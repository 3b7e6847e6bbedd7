/*
 * Follows one finger over the items and activates the enabled item on which it is lifted. `itemAt`
 * finds the item anew at each step, and `touchSerial_` keeps other fingers from changing the
 * highlight.
 */
#include "engine/controls/Menu.h"

#include "engine/scene/Director.h"

namespace engine {

Menu* Menu::create(const std::vector<MenuItem*>& items) {
    return createObject<Menu>(items);
}

bool Menu::init(const std::vector<MenuItem*>& items) {
    if (!Layer::init()) return false;
    const Size window = Director::shared().getWinSize();
    setPosition(window.width / 2, window.height / 2);
    setTouchEnabled(true);
    for (MenuItem* item : items) addChild(item);
    return true;
}

MenuItem* Menu::itemAt(Point location) const {
    const auto& children = getChildren();
    // Goes backwards, because later children lie on top. A disabled item is passed over, so an
    // enabled one beneath it can still be hit.
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        auto* item = dynamic_cast<MenuItem*>(child->get());
        if (item && item->isEnabled() && item->isShownAt(location) && item->containsPoint(location)) return item;
    }
    return nullptr;
}

void Menu::highlight(MenuItem* item) {
    if (highlighted_ == item) return;
    if (highlighted_) highlighted_->unselect();
    highlighted_ = item;
    if (item) item->select();
}

bool Menu::onTouchBegan(Touch& touch) {
    MenuItem* item = itemAt(touch.getLocation());
    if (!item) return false;
    touchSerial_ = touch.serial();
    highlight(item);
    return true;
}

void Menu::onTouchMoved(Touch& touch) {
    if (touch.serial() == touchSerial_) highlight(itemAt(touch.getLocation()));
}

void Menu::onTouchEnded(Touch& touch) {
    if (touch.serial() != touchSerial_) return;
    const Ref<Menu> alive(this);
    // Held by a reference, since the handler may remove the item from the menu.
    const Ref<MenuItem> chosen(itemAt(touch.getLocation()));
    // The touch is forgotten before `activate`, so the handler finds the menu without a finger or
    // a highlight.
    touchSerial_ = 0;
    highlight(nullptr);
    if (chosen) chosen->activate();
}

void Menu::onTouchCancelled(Touch& touch) {
    if (touch.serial() == touchSerial_) dropTouch();
}

void Menu::dropTouch() {
    touchSerial_ = 0;
    highlight(nullptr);
}

}  // namespace engine
