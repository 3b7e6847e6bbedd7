#include "Views/awards/AwardPopup.h"

#include "Utils/Resources.h"
#include "Views/dialogs/ThingInfo.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/BitmapLabel.h"

#include <algorithm>

using engine::Node;

Node* AwardPopup::createReward(const RZWareUserData& reward, CellBorder border, float numberEnd) {
    Node* cell = createItemCell(reward, {.border = border}, {this, infoAction(reward, this)});
    constexpr float kLargest = 0.7f, kEnds = 0.45f;
    auto* badge = engine::NineSliceSprite::createWithSpriteFrameName("btn_count.png");
    const auto [width, height] = badge->getOriginalSize();
    auto* count = engine::BitmapLabel::create(std::to_string(reward.count), getResourcePath("fonts/arialblack.fnt"));
    const float length = count->getContentSize().width;
    const float scale = std::min(kLargest, (cell->getContentSize().width - height * kEnds) / length);
    count->setScale(scale);
    // The badge is round. For a long count it gets wider, but never so wide that it covers the next reward.
    badge->setCapInsets({width / 2 - 1, 0, 2, height});
    badge->setPreferredSize({std::max(width, length * scale + height * kEnds), height});
    Layout(cell).add(badge, {numberEnd, 0}, {1, 0});
    Layout(badge).add(count, {0.5f, 0.5f});
    return cell;
}

void AwardPopup::addRewards(const Layout& panel, const RZ::Records<RZWareUserData>& rewards, engine::Point at) {
    constexpr float kLeft = 0.2f;
    const auto below = static_cast<float>(std::ssize(rewards) - kInRow);
    if (below > 0) at = {kLeft, at.y + kSecondRow};
    for (int i = 0; i < std::ssize(rewards); ++i) {
        const Node* cell = panel.add(createReward(*rewards[i], CellBorder::Fine), at, {0, 0.5f});
        at = panel.on(cell, {1, 0.5f});
        if (i != kInRow - 1) continue;
        // The second row begins half a cell further right than the first one. If it would be too long there, it begins
        // further left.
        const float width = panel.widthOf(cell);
        at = {std::min(kLeft + width / 2, 0.93f - below * width), panel.on(cell, {0, -0.5f}).y};
    }
}
