#pragma once

#include "Component/Layout.h"
#include "engine/scene/Node.h"

#include <functional>
#include <string>
#include <vector>

/// An entry of a drop-down list.
struct RZSelData {
    int value = 0;  ///< what it means to whoever opened the list
    std::string text;
    bool isSelected = false;  ///< has a tick
};

/// A list that drops open for one choice. The middle of its lower edge stands at its position. A tap on an entry hands
/// that on, and leaves it to the owner to close the list; a touch beside the list closes it, and still reaches what it
/// lies on.
///
/// The button that opens the list also closes it: its press calls `toggle`.
class RZListSelSprite : public engine::Node {
public:
    static constexpr int kTag = 333;
    using Selected = std::function<void(const RZSelData& entry)>;

    static RZListSelSprite* createWithData(std::vector<RZSelData> entries, Selected onSelected);
    /// Drops a list open in the middle of a panel, at a fraction of its height, or closes the one that is there. A
    /// choice closes it, too.
    static void toggle(engine::Node* panel, float height, std::vector<RZSelData> entries, Selected onSelected);

private:
    void fillRow(const Layout& row, int index) const;
    void choose(int index);
    bool isEntry(int index) const { return index < static_cast<int>(entries_.size()); }

    std::vector<RZSelData> entries_;
    Selected onSelected_;
    engine::Ref<engine::Node> panel_;
};
