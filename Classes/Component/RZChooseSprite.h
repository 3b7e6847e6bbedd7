#pragma once

#include "Component/RowList.h"
#include "engine/drawing/Sprite.h"

#include <functional>
#include <string>
#include <vector>

struct RZChooseData : engine::Object {
    RZChooseData(int id, std::string name, bool selected) : value(id), text(std::move(name)), isSelected(selected) {}

    int value;
    std::string text;
    bool isSelected;
};

/// Lets the player choose one option of a list. The buttons "confirm" and "cancel" both call `onSelected` with the
/// chosen option and close the list; a touch beside the list only closes it. The options are shared with the caller,
/// and keep their `isSelected`. The list has no background of its own.
class RZChooseSprite : public engine::Sprite {
public:
    using Options = std::vector<engine::Ref<RZChooseData>>;
    /// `option` is null if nothing is chosen.
    using OnSelected = std::function<void(RZChooseData* option)>;

    static RZChooseSprite* createWithChooseData(Options options, OnSelected onSelected);

private:
    void fillRow(const Layout& row, int index) const;
    void choose(int index);
    void itemPressed();

    Options options_;
    OnSelected onSelected_;
    engine::Ref<RowList> list_;
};
