/*
 * Switches between two tabs that draw on one panel. For each switch, show() discards the old
 * content node and creates an empty one, which the tab then fills with the help of showList(),
 * addGround() and addValue().
 */
#include "Views/arena/RZRankListLayer.h"

#include "Component/Layout.h"
#include "Component/Stack.h"
#include "Utils/Text.h"

using engine::Node;

namespace {
enum Words { Ranking = 502050, Rewards = 502051 };

/// Returns `part` of the height that the usual bottom bar has, as a fraction of the page's height. This page has no
/// bottom bar, but its content keeps some distance from the lower edge.
float ofBottomBar(const Layout& page, float part) {
    return page.sizeOf("main_bottombar.png").height * part;
}
}  // namespace

void RZRankListLayer::build() {
    addTab(TabSide::Left, Ranking, [this] { show(ranking_); })->enableWhile([this] { return !isOpen(ranking_); });
    addTab(TabSide::Right, Rewards, [this] {
        // Runs at each press of this tab's button, before the tab is drawn. The ranking has no
        // such step.
        rewards_.lookAgain();
        show(rewards_);
    })->enableWhile([this] { return !isOpen(rewards_); });
    ranking_.listen();
    rewards_.listen();
    show(ranking_);
}

void RZRankListLayer::show(ArenaTab& tab) {
    // Set before tab.show(), so that isOpen() already gives the right answer while the tab builds
    // its content.
    open_ = &tab;
    // There is no content yet when build() calls this for the first time.
    if (content_) content_->removeFromParent();
    content_ = Node::create();
    content_->setContentSize(background_->getContentSize());
    background_->addChild(content_.get(), -1);
    const Layout page(content_.get());
    page.plate("arena_panel1.png", {1, 0.79f}, {0.5f, ofBottomBar(page, 0.1f)}, {0.5f, 0});
    tab.show();
}

engine::ScrollView* RZRankListLayer::showList(const std::vector<Node*>& rows) {
    const Layout page(content_.get());
    const auto [width, height] = content_->getContentSize();
    auto* list = createStack({width * page.sizeOf("cellbg.png").width, height * 0.675f}, rows);
    return page.add(list, {0.5f, ofBottomBar(page, 0.23f)}, {0.5f, 0});
}

engine::Sprite* RZRankListLayer::addGround(Node* row) {
    auto* ground = engine::Sprite::createWithSpriteFrameName("cellbg.png");
    row->setContentSize(ground->getContentSize());
    ground->setScaleY(0.9f);
    return Layout(row).add(ground, {0.5f, 0.5f});
}

engine::Label* RZRankListLayer::addValue(const Layout& row, Node* caption, int value, const char* font) {
    const Layout words(caption);
    // The box is a child of the caption, so its width must be a fraction of the caption's. If the
    // caption takes 0.3 of the row, 0.15 / 0.3 makes the box half as wide as the caption.
    const Layout box(words.plate("value_bg.png", {0.15f / row.widthOf(caption), 1}, {1, 0.5f}, {0, 0.5f}));
    return box.text(intToString(value), {1, 0.5f}, {.font = font, .color = engine::kWhite, .anchor = {1, 0.5f}});
}
