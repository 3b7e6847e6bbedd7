#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/text/Label.h"

#include <functional>
#include <string>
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

/// A menu item with a picture for each state: normal, selected and disabled. The pictures can be any nodes. The item is
/// as large as the normal picture.
class MenuItemSprite : public MenuItem {
public:
    /// If the picture for a state is null, the item shows the normal picture.
    static MenuItemSprite* create(Node* normal, Node* selected, Node* disabled, Handler handler);
    static MenuItemSprite* create(Node* normal, Node* selected, Handler handler);
    bool init(Node* normal, Node* selected, Node* disabled, Handler handler);

    void setNormalImage(Node* image);
    void setSelectedImage(Node* image) { exchangeImage(selectedImage_, image); }
    void setDisabledImage(Node* image) { exchangeImage(disabledImage_, image); }
    Node* getNormalImage() const { return normalImage_.get(); }
    Node* getSelectedImage() const { return selectedImage_.get(); }

    void select() override;
    void unselect() override;
    void setEnabled(bool enabled) override;

private:
    void exchangeImage(Ref<Node>& place, Node* image);
    void refresh();

    Ref<Node> normalImage_, selectedImage_, disabledImage_;
};

/// A text that grows a little while a finger is on it.
class MenuItemLabel : public MenuItem {
public:
    static MenuItemLabel* create(Label* label, Handler handler);
    bool init(Label* label, Handler handler);

    void setString(const std::string& text);

    void select() override;
    void unselect() override;
    void setEnabled(bool enabled) override;

private:
    void arrange();

    Ref<Label> label_;
    Color color_;
};

/// Shows one of several items. Each tap switches to the next item, and then runs the handler.
class MenuItemToggle : public MenuItem {
public:
    static MenuItemToggle* create(std::vector<MenuItem*> items, Handler handler);
    bool init(const std::vector<MenuItem*>& items, Handler handler);

    void setSelectedIndex(int index);
    int getSelectedIndex() const { return index_; }
    MenuItem* selectedItem() const { return items_[index_].get(); }

    void select() override;
    void unselect() override;
    void activate() override;
    void setEnabled(bool enabled) override;

private:
    std::vector<Ref<MenuItem>> items_;
    int index_ = 0;
};

}  // namespace engine
