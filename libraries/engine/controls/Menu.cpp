#include "engine/controls/Menu.h"

#include "engine/scene/Director.h"

namespace engine {

Menu* Menu::create(const std::vector<MenuItem*>& items) {
    return createObject<Menu>(items);
}

bool Menu::init() {
    return init({});
}

bool Menu::init(const std::vector<MenuItem*>& items) {
    if (!Layer::init()) return false;
    const Size window = Director::shared().getWinSize();
    setPosition(window.width / 2, window.height / 2);
    setTouchPriority(kTouchPriority);
    setTouchEnabled(true);
    for (MenuItem* item : items) addChild(item);
    return true;
}

MenuItem* Menu::itemAt(Point location) const {
    const auto& children = getChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        auto* item = dynamic_cast<MenuItem*>(child->get());
        if (item && item->isEnabled() && item->isShownAt(location) && item->containsPoint(location)) return item;
    }
    return nullptr;
}

void Menu::point(MenuItem* item) {
    if (pointed_ == item) return;
    if (pointed_) pointed_->unselected();
    pointed_ = item;
    if (item) item->selected();
}

bool Menu::onTouchBegan(Touch& touch) {
    if (touch.serial() == touch_) return true;
    // The menu follows one finger at a time. It leaves a finger that only rests there for a new one.
    const auto& touches = Director::shared().touchDispatcher();
    if (!enabled_ || (touch_ != 0 && !touches.givesWay(touch_, touch))) return false;
    MenuItem* item = itemAt(touch.getLocation());
    if (!item || touches.isCovered(item, touch.getLocation())) return false;
    touch_ = touch.serial();
    point(item);
    return true;
}

void Menu::onTouchMoved(Touch& touch) {
    if (touch.serial() == touch_) point(itemAt(touch.getLocation()));
}

void Menu::onTouchEnded(Touch& touch) {
    if (touch.serial() != touch_) return;
    const Ref<Menu> alive(this);
    const Ref<MenuItem> chosen(itemAt(touch.getLocation()));
    touch_ = 0;
    point(nullptr);
    if (chosen) chosen->activate();
}

void Menu::onTouchCancelled(Touch& touch) {
    if (touch.serial() == touch_) dropTouch();
}

void Menu::dropTouch() {
    touch_ = 0;
    point(nullptr);
}

}  // namespace engine
