#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"

#include <vector>

namespace engine {

/// Passes touches to its items. A finger may slide from one item to the next, and chooses the item on which it is
/// lifted. The menu stands in the middle of the window unless it is moved. It takes only touches that hit an item.
class Menu : public Layer {
public:
    static Menu* create(const std::vector<MenuItem*>& items = {});
    bool init(const std::vector<MenuItem*>& items);

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    bool coversPoint(Point location) override { return itemAt(location) != nullptr; }
    bool followsOneFinger() const override { return true; }
    void dropTouch() override;

protected:
    /// The topmost item that is visible at this point and enabled, or null.
    MenuItem* itemAt(Point location) const;
    /// Highlights this item, and no longer the item before it. Null means that no item is highlighted.
    void highlight(MenuItem* item);

    unsigned touchSerial_ = 0;  ///< serial of the touch that the menu follows; 0 for none
    Ref<MenuItem> highlighted_;
};

}  // namespace engine
