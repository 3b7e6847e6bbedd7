#include "Views/awards/AwardPopup.h"

#include "Component/Layout.h"
#include "Utils/Resources.h"
#include "Views/dialogs/ThingInfo.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/BitmapLabel.h"

#include <algorithm>

using engine::Node;

Node* AwardPopup::createReward(const RZWareUserData& reward, CellBorder border) {
    Node* cell = createItemCell(reward, {.border = border}, whenPressed(tellOf(reward, this)));
    constexpr float kScale = 0.7f, kEnds = 0.45f;
    auto* count = engine::BitmapLabel::create(std::to_string(reward.count), getResourcePath("fonts/arialblack.fnt"));
    count->setScale(kScale);
    // Round, and broader for a long number.
    auto* badge = engine::NineSliceSprite::createWithSpriteFrameName("btn_count.png");
    const auto [width, height] = badge->getOriginalSize();
    badge->setCapInsets({width / 2 - 1, 0, 2, height});
    badge->setPreferredSize({std::max(width, count->getContentSize().width * kScale + height * kEnds), height});
    Layout(cell).add(badge, {0.97f, 0.03f}, {1, 0});
    Layout(badge).add(count, {0.5f, 0.5f});
    return cell;
}

Node* AwardPopup::createRewards(const RZ::Records<RZWareUserData>& rewards, float width, CellBorder border,
                                bool inTwoRows) {
    constexpr int kInShortRow = 3;
    const int count = static_cast<int>(rewards.size());
    const int columns = inTwoRows ? std::min(count, std::max(kInShortRow, (count + 1) / 2)) : count;
    Node* all = Node::create();
    if (count == 0) return all;

    std::vector<Node*> cells;
    for (const auto& reward : rewards) cells.push_back(createReward(*reward, border));
    const engine::Size cell = cells.front()->getContentSize();
    const int rows = (count + columns - 1) / columns;
    for (int i = 0; i < count; ++i) {
        const int row = i / columns, inRow = std::min(columns, count - row * columns);
        const float place = static_cast<float>(i % columns) + 0.5f + static_cast<float>(columns - inRow) / 2;
        cells[i]->setPosition(place * cell.width, (static_cast<float>(rows - row) - 0.5f) * cell.height);
        all->addChild(cells[i]);
    }
    all->setContentSize({cell.width * static_cast<float>(columns), cell.height * static_cast<float>(rows)});
    all->setScale(std::min(1.0f, width / all->getContentSize().width));
    return all;
}
