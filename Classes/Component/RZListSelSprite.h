#pragma once

#include "Component/Layout.h"
#include "engine/scene/Node.h"

#include <functional>
#include <string>
#include <vector>

/// An entry of a drop-down list.
struct RZSelData {
    int value = 0;  ///< any number that identifies the entry for the caller
    std::string text;
    bool isSelected = false;  ///< the entry has a tick
};

/// A drop-down list from which the player chooses one entry. The middle of its lower edge is at its position. A tap on
/// an entry calls `onSelected`; the owner then closes the list. A touch beside the list closes it, and still reaches
/// whatever lies there.
///
/// The button that opens the list also closes it, by calling `toggle`.
class RZListSelSprite : public engine::Node {
public:
    static constexpr int kTag = 333;
    using OnSelected = std::function<void(const RZSelData& entry)>;

    static RZListSelSprite* createWithData(std::vector<RZSelData> entries, OnSelected onSelected);
    /// Opens a drop-down list on `panel`, or closes the list that is already open there. The list's lower edge is at
    /// `height`, a fraction of the panel's height. The list also closes when the player chooses an entry.
    static void toggle(engine::Node* panel, float height, std::vector<RZSelData> entries, OnSelected onSelected);

private:
    void fillRow(const Layout& row, int index) const;
    void choose(int index);
    bool isEntry(int index) const { return index < static_cast<int>(entries_.size()); }

    std::vector<RZSelData> entries_;
    OnSelected onSelected_;
    engine::Ref<engine::Node> panel_;
};
