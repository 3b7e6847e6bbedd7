#pragma once

#include "Views/arena/ArenaRanking.h"
#include "Views/arena/ArenaRewards.h"
#include "Views/framework/RZBaseScene.h"

#include <vector>

/// The arena: the ranking and what it brings, each on a tab of its own. Both hear the server all the time.
class RZRankListLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom("竞技场"); }
    void build() override;

    // --- For the tabs.
    using RZBaseLayer::ask;
    using RZBaseLayer::createButton;
    using RZBaseLayer::hear;
    using RZBaseLayer::nothingText;

    void show(ArenaTab& tab);
    bool isOpen(const ArenaTab& tab) const { return open_ == &tab; }
    engine::Node* panel() const { return background_.get(); }
    /// On the panel. Goes with the tab that is open.
    engine::Node* content() const { return content_.get(); }
    /// In the middle of the row, which gets its size from it.
    static engine::Sprite* addGround(engine::Node* row);
    /// A number in a box behind its caption.
    static void addValue(const Layout& row, engine::Node* caption, int value, const char* font);
    engine::ScrollView* showList(const std::vector<engine::Node*>& rows);

private:
    ArenaRanking ranking_{*this};
    ArenaRewards rewards_{*this};
    const ArenaTab* open_ = nullptr;
    engine::Ref<RZControlButton> rankingTab_, rewardsTab_;
    engine::Ref<engine::Node> content_;
};
