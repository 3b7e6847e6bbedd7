#pragma once

#include "engine/controls/TableView.h"
#include "engine/drawing/Sprite.h"

#include <functional>
#include <string>
#include <vector>

/// An option of a chooser.
struct RZChooseData : engine::Object {
    RZChooseData(int id, std::string name, bool selected) : value(id), text(std::move(name)), isSelected(selected) {}

    int value;
    std::string text;
    bool isSelected;
};

/// Lets the player choose one option of a list. Either button hands on what is chosen, a touch beside the list nothing;
/// both close it. The options are shared with whoever opened it, and keep their marks.
class RZChooseSprite : public engine::Sprite, public engine::TableViewDataSource, public engine::TableViewDelegate {
public:
    using Options = std::vector<engine::Ref<RZChooseData>>;
    /// Gets null while nothing is chosen.
    using Selected = std::function<void(RZChooseData* option)>;

    static RZChooseSprite* createWithChooseData(Options options, Selected onSelected);

    int numberOfCells(engine::TableView*) override { return static_cast<int>(options_.size()); }
    engine::Size cellSizeForIndex(engine::TableView* table, int index) override;
    engine::TableViewCell* cellAtIndex(engine::TableView* table, int index) override;
    void cellTouched(engine::TableView* table, engine::TableViewCell* cell) override;

private:
    void itemPressed();

    Options options_;
    Selected onSelected_;
    engine::Ref<engine::TableView> table_;
};
