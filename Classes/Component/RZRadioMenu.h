#pragma once

#include "engine/controls/Menu.h"

/// A menu in which one item stays selected and looks pressed. If a finger slides over several items, the last one is
/// selected, and only its handler runs. No screen uses it yet: the game's tabs are buttons (`createButton`), which are
/// disabled while their tab is open.
class RZRadioMenu : public engine::Menu {
public:
    static RZRadioMenu* create(const std::vector<engine::MenuItem*>& items = {});

    /// Selects an item without running its handler.
    void setSelectedItem(engine::MenuItem* item);
    /// Null if nothing is selected.
    engine::MenuItem* getSelectedItem() const { return chosen_.get(); }

    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void dropTouch() override;

private:
    engine::Ref<engine::MenuItem> chosen_;
};
