#pragma once

#include "Views/arena/ArenaRanking.h"
#include "Views/arena/ArenaRewards.h"
#include "Views/framework/RZBaseScene.h"

#include <vector>

/// The arena, with a tab for the ranking and one for the rewards. Both tabs handle messages even while they are closed.
class RZRankListLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom("竞技场"); }
    void build() override;

    // --- Functions that the tabs use.
    using RZBaseLayer::ask;
    using RZBaseLayer::createButton;
    using RZBaseLayer::hear;
    using RZBaseLayer::nothingText;

    void show(ArenaTab& tab);
    bool isOpen(const ArenaTab& tab) const { return open_ == &tab; }
    engine::Node* panel() const { return background_.get(); }
    /// The open tab's own node on the panel; removed when another tab opens.
    engine::Node* content() const { return content_.get(); }
    /// Adds the background of a row, and gives the row its size.
    static engine::Sprite* addGround(engine::Node* row);
    /// Adds a number in a box to the right of its caption.
    static engine::Label* addValue(const Layout& row, engine::Node* caption, int value, const char* font);
    engine::ScrollView* showList(const std::vector<engine::Node*>& rows);

private:
    ArenaRanking ranking_{*this};
    ArenaRewards rewards_{*this};
    const ArenaTab* open_ = &ranking_;
    engine::Ref<engine::Node> content_;
};
