#pragma once

#include "Component/RowList.h"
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
/// No screen uses it yet: `RZListSelSprite` drops open below a button, and takes one tap.
class RZChooseSprite : public engine::Sprite {
public:
    using Options = std::vector<engine::Ref<RZChooseData>>;
    /// Gets null while nothing is chosen.
    using Selected = std::function<void(RZChooseData* option)>;

    static RZChooseSprite* createWithChooseData(Options options, Selected onSelected);

private:
    void fillRow(const Layout& row, int index) const;
    void choose(int index);
    void itemPressed();

    Options options_;
    Selected onSelected_;
    engine::Ref<RowList> list_;
};
