#pragma once

#include "engine/scene/Node.h"

#include <functional>
#include <vector>

namespace engine {

/// One choice of a `Menu`, which passes touches to it.
class MenuItem : public Node {
public:
    using Handler = std::function<void(MenuItem* sender)>;

    bool init(Handler handler);
    void setHandler(Handler handler) { handler_ = std::move(handler); }

    /// Called when a finger comes onto the item, and when it leaves it.
    virtual void select() { selected_ = true; }
    virtual void unselect() { selected_ = false; }
    bool isSelected() const { return selected_; }
    /// Runs the handler, unless the item is disabled.
    virtual void activate();

    virtual void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }

private:
    Handler handler_;
    bool enabled_ = true;
    bool selected_ = false;
};

/// A menu item with two pictures, which can be any nodes: the second one shows while a finger is on the item. The item
/// is as large as the first one.
class MenuItemSprite : public MenuItem {
public:
    static MenuItemSprite* create(Node* normal, Node* selected, Handler handler);
    bool init(Node* normal, Node* selected, Handler handler);

    Node* getNormalImage() const { return normalImage_.get(); }
    Node* getSelectedImage() const { return selectedImage_.get(); }

    void select() override;
    void unselect() override;
    void setEnabled(bool enabled) override;

private:
    void refresh();

    Ref<Node> normalImage_, selectedImage_;
};

/// Shows one of several pictures, which can be any nodes. Each tap switches to the next one, and then runs the handler.
class MenuItemToggle : public MenuItem {
public:
    static MenuItemToggle* create(const std::vector<Node*>& pictures, Handler handler);
    bool init(const std::vector<Node*>& pictures, Handler handler);

    void setSelectedIndex(int index);
    int getSelectedIndex() const { return index_; }

    void activate() override;

private:
    std::vector<Ref<Node>> pictures_;
    int index_ = 0;
};

}  // namespace engine
