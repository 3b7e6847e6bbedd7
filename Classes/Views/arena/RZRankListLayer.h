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

    static constexpr float kListWidth = 0.93f, kRowHeight = 0.137f;  ///< as parts of the page

    void show(ArenaTab& tab);
    bool isOpen(const ArenaTab& tab) const { return open_ == &tab; }
    engine::Node* panel() const { return background_.get(); }
    /// On the panel. Goes with the tab that is open.
    engine::Node* content() const { return content_.get(); }
    /// Where the content begins, below the tabs.
    float top() const { return top_; }
    engine::Node* createRow() const;
    engine::ScrollView* showList(const std::vector<engine::Node*>& rows);

private:
    ArenaRanking ranking_{*this};
    ArenaRewards rewards_{*this};
    const ArenaTab* open_ = nullptr;
    engine::Ref<RZControlButton> rankingTab_, rewardsTab_;
    float top_ = 0;
    engine::Ref<engine::Node> content_;
};
