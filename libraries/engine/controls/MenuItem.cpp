/*
 * Implements menu items, which call a handler when they are activated. The pictures of an item are
 * all its children, and the item changes its look by showing one and hiding the rest. A sprite
 * item picks the picture by its selection, a toggle by an index that moves on with each
 * activation.
 */
#include "engine/controls/MenuItem.h"

#include <algorithm>

namespace engine {

bool MenuItem::init(Handler handler) {
    if (!Node::init()) return false;
    setAnchorPoint(0.5f, 0.5f);
    handler_ = std::move(handler);
    return true;
}

void MenuItem::activate() {
    if (!enabled_ || !handler_) return;
    // The handler may remove the item from its menu.
    const Ref<MenuItem> alive(this);
    // A copy, since the handler may call `setHandler` while it runs.
    const Handler handler = handler_;
    handler(this);
}

MenuItemSprite* MenuItemSprite::create(Node* normal, Node* selected, Handler handler) {
    return createObject<MenuItemSprite>(normal, selected, std::move(handler));
}

bool MenuItemSprite::init(Node* normal, Node* selected, Handler handler) {
    if (!MenuItem::init(std::move(handler))) return false;
    normalImage_ = normal;
    selectedImage_ = selected;
    for (Node* image : {normal, selected}) {
        image->setAnchorPoint(0, 0);
        image->setPosition(0, 0);
        addChild(image);
    }
    setContentSize(normal->getContentSize());
    refresh();
    return true;
}

void MenuItemSprite::refresh() {
    // A disabled item shows its normal picture even while it is selected.
    const bool looksSelected = isSelected() && isEnabled();
    normalImage_->setVisible(!looksSelected);
    selectedImage_->setVisible(looksSelected);
}

void MenuItemSprite::select() {
    // Comes first, because `refresh` reads the new selection.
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

MenuItemToggle* MenuItemToggle::create(const std::vector<Node*>& pictures, Handler handler) {
    return createObject<MenuItemToggle>(pictures, std::move(handler));
}

bool MenuItemToggle::init(const std::vector<Node*>& pictures, Handler handler) {
    // Without a picture, the index would have no valid range.
    if (pictures.empty() || !MenuItem::init(std::move(handler))) return false;
    for (Node* picture : pictures) {
        pictures_.emplace_back(picture);
        addChild(picture);
    }
    setSelectedIndex(0);
    return true;
}

void MenuItemToggle::setSelectedIndex(int index) {
    // With three pictures, 5 becomes 2 and -1 becomes 0.
    index_ = std::clamp(index, 0, static_cast<int>(pictures_.size()) - 1);
    const Size size = pictures_[index_]->getContentSize();
    setContentSize(size);
    for (const auto& picture : pictures_) {
        picture->setVisible(picture == pictures_[index_]);
        picture->setPosition(size.width / 2, size.height / 2);
    }
}

void MenuItemToggle::activate() {
    if (!isEnabled()) return;
    // Three pictures follow each other as 0, 1, 2, 0. The step comes before the handler, which
    // thus sees the new index.
    setSelectedIndex((index_ + 1) % static_cast<int>(pictures_.size()));
    MenuItem::activate();
}

}  // namespace engine
