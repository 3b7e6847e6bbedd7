#include "engine/controls/MenuItem.h"

#include <algorithm>

namespace engine {

namespace {
constexpr float kPressedZoom = 1.2f;
constexpr Color kDisabledColor{126, 126, 126};
}  // namespace

bool MenuItem::init(Handler handler) {
    if (!Node::init()) return false;
    setAnchorPoint(0.5f, 0.5f);
    handler_ = std::move(handler);
    return true;
}

void MenuItem::activate() {
    if (!enabled_ || !handler_) return;
    const Ref<MenuItem> alive(this);
    // A copy, since the handler may call `setHandler` while it runs.
    const Handler handler = handler_;
    handler(this);
}

MenuItemSprite* MenuItemSprite::create(Node* normal, Node* selected, Node* disabled, Handler handler) {
    return createObject<MenuItemSprite>(normal, selected, disabled, std::move(handler));
}

MenuItemSprite* MenuItemSprite::create(Node* normal, Node* selected, Handler handler) {
    return create(normal, selected, nullptr, std::move(handler));
}

bool MenuItemSprite::init(Node* normal, Node* selected, Node* disabled, Handler handler) {
    if (!MenuItem::init(std::move(handler))) return false;
    setNormalImage(normal);
    setSelectedImage(selected);
    setDisabledImage(disabled);
    return true;
}

void MenuItemSprite::setNormalImage(Node* image) {
    exchangeImage(normalImage_, image);
    if (image) setContentSize(image->getContentSize());
}

void MenuItemSprite::exchangeImage(Ref<Node>& place, Node* image) {
    if (place == image) return;
    if (place) removeChild(place.get());
    place = image;
    if (image) {
        image->setAnchorPoint(0, 0);
        image->setPosition(0, 0);
        addChild(image);
    }
    refresh();
}

void MenuItemSprite::refresh() {
    const Node* shown = nullptr;
    if (!isEnabled()) {
        shown = disabledImage_.get();
    } else if (isSelected()) {
        shown = selectedImage_.get();
    }
    if (!shown) shown = normalImage_.get();
    for (Node* image : {normalImage_.get(), selectedImage_.get(), disabledImage_.get()}) {
        if (image) image->setVisible(image == shown);
    }
}

void MenuItemSprite::select() {
    MenuItem::select();
    refresh();
}

void MenuItemSprite::unselect() {
    MenuItem::unselect();
    refresh();
}

void MenuItemSprite::setEnabled(bool enabled) {
    MenuItem::setEnabled(enabled);
    refresh();
}

MenuItemLabel* MenuItemLabel::create(Label* label, Handler handler) {
    return createObject<MenuItemLabel>(label, std::move(handler));
}

bool MenuItemLabel::init(Label* label, Handler handler) {
    if (!label || !MenuItem::init(std::move(handler))) return false;
    label_ = label;
    color_ = label->getColor();
    addChild(label);
    arrange();
    return true;
}

void MenuItemLabel::setString(const std::string& text) {
    label_->setString(text);
    arrange();
}

void MenuItemLabel::arrange() {
    const Size size = label_->getContentSize();
    setContentSize(size);
    label_->setAnchorPoint(0.5f, 0.5f);
    label_->setPosition(size.width / 2, size.height / 2);
}

void MenuItemLabel::select() {
    MenuItem::select();
    label_->setScale(kPressedZoom);
}

void MenuItemLabel::unselect() {
    MenuItem::unselect();
    label_->setScale(1);
}

void MenuItemLabel::setEnabled(bool enabled) {
    if (enabled == isEnabled()) return;
    if (!enabled) color_ = label_->getColor();
    label_->setColor(enabled ? color_ : kDisabledColor);
    MenuItem::setEnabled(enabled);
}

MenuItemToggle* MenuItemToggle::create(std::vector<MenuItem*> items, Handler handler) {
    return createObject<MenuItemToggle>(items, std::move(handler));
}

bool MenuItemToggle::init(const std::vector<MenuItem*>& items, Handler handler) {
    if (items.empty() || !MenuItem::init(std::move(handler))) return false;
    for (MenuItem* item : items) {
        items_.emplace_back(item);
        addChild(item);
    }
    setSelectedIndex(0);
    return true;
}

void MenuItemToggle::setSelectedIndex(int index) {
    index_ = std::clamp(index, 0, static_cast<int>(items_.size()) - 1);
    const Size size = selectedItem()->getContentSize();
    setContentSize(size);
    for (const auto& item : items_) {
        item->setVisible(item == selectedItem());
        item->setPosition(size.width / 2, size.height / 2);
    }
}

void MenuItemToggle::select() {
    MenuItem::select();
    selectedItem()->select();
}

void MenuItemToggle::unselect() {
    MenuItem::unselect();
    selectedItem()->unselect();
}

void MenuItemToggle::activate() {
    if (!isEnabled()) return;
    setSelectedIndex((index_ + 1) % static_cast<int>(items_.size()));
    MenuItem::activate();
}

void MenuItemToggle::setEnabled(bool enabled) {
    MenuItem::setEnabled(enabled);
    for (const auto& item : items_) item->setEnabled(enabled);
}

}  // namespace engine
