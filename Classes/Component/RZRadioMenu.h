#pragma once

#include "engine/controls/Menu.h"

/// A menu of which one item stays chosen, and looks pressed. A finger may slide over the items: the last one that it
/// was on becomes the choice, and only that one's handler runs.
/// No screen uses it yet: their tabs are buttons (`createButton`), with `setSelected` for the one that is open.
class RZRadioMenu : public engine::Menu {
public:
    static RZRadioMenu* create(const std::vector<engine::MenuItem*>& items = {});

    /// Doesn't run the item's handler.
    void setSelectedItem(engine::MenuItem* item);
    /// Null until there is a choice.
    engine::MenuItem* getSelectedItem() const { return chosen_.get(); }

    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void dropTouch() override;

private:
    engine::Ref<engine::MenuItem> chosen_;
};
