#include "Views/arena/RZRankListLayer.h"

#include "Component/Layout.h"
#include "Component/Stack.h"

using engine::Node;

namespace {
enum Words { Ranking = 502050, Rewards = 502051 };
}

void RZRankListLayer::build() {
    rankingTab_ = addTab(TabSide::Left, Ranking, [this] { show(ranking_); });
    rewardsTab_ = addTab(TabSide::Right, Rewards, [this] {
        rewards_.lookAgain();
        show(rewards_);
    });
    top_ = Layout(background_.get()).under(rankingTab_.get()).y;
    ranking_.listen();
    rewards_.listen();
    show(ranking_);
}

void RZRankListLayer::show(ArenaTab& tab) {
    open_ = &tab;
    rankingTab_->setEnabled(!isOpen(ranking_));
    rewardsTab_->setEnabled(!isOpen(rewards_));
    if (content_) content_->removeFromParent();
    content_ = Node::create();
    content_->setContentSize(background_->getContentSize());
    background_->addChild(content_.get(), -1);
    Layout(content_.get()).plate("arena_panel1.png", {1, top_ + 0.005f}, {0.5f, 0}, {0.5f, 0});
    tab.show();
}

engine::ScrollView* RZRankListLayer::showList(const std::vector<Node*>& rows) {
    const auto [width, height] = content_->getContentSize();
    auto* list = createStack({width * kListWidth, height * (top_ - 0.085f)}, rows);
    Layout(content_.get()).add(list, {0.5f, 0.015f}, {0.5f, 0});
    return list;
}

Node* RZRankListLayer::createRow() const {
    const auto [width, height] = background_->getContentSize();
    Node* row = Node::create();
    row->setContentSize({width * kListWidth, height * kRowHeight});
    Layout(row).plate("cellbg.png", {1, 0.96f}, {0.5f, 0.5f});
    return row;
}
