#pragma once

#include "Views/framework/RZBaseLayer.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

// Finds texts on the frontmost screen that a player couldn't read.

struct PlacedText {
    std::string text;
    engine::Rect ink;                       ///< the text's bounds in the window
    std::vector<engine::Rect> beside = {};  ///< the pictures on the same panel
};

inline std::vector<engine::Rect> findPicturesBeside(const engine::Node& label) {
    std::vector<engine::Rect> pictures;
    for (const auto& each : label.getParent()->getChildren()) {
        const engine::Node* node = each.get();
        const bool isPicture = dynamic_cast<const engine::NineSliceSprite*>(node) ||
                               (dynamic_cast<const engine::Sprite*>(node) && !dynamic_cast<const engine::Label*>(node));
        if (!isPicture || !node->isVisible()) continue;
        pictures.push_back(engine::boundsOf({{}, node->getContentSize()}, node->toWorld()));
    }
    return pictures;
}

/// Whether the lower part of the text overlaps the upper edge of a picture. Small ornaments don't count.
inline bool runsInto(const engine::Rect& ink, const engine::Rect& picture) {
    const float width = engine::Director::shared().getWinSize().width;
    const float few = width * 0.01f, ornament = width * 0.016f;
    const float common = std::min(ink.maxX(), picture.maxX()) - std::max(ink.minX(), picture.minX());
    return picture.minY() < ink.minY() && picture.maxY() > ink.minY() + few && picture.maxY() < ink.maxY() &&
           common > ornament;
}

/// All visible texts, even if they leave the window. Leaves out texts that are cut off, such as a row at the edge of a
/// list or a long moving announcement.
inline std::vector<PlacedText> findTexts(const engine::Node& screen) {
    std::vector<PlacedText> texts;
    const float width = engine::Director::shared().getWinSize().width;
    const std::function<void(const engine::Node&)> collect = [&](const engine::Node& node) {
        if (!node.isVisible()) return;
        const auto* label = dynamic_cast<const engine::Label*>(&node);
        if (label && label->getOpacity() > 0 && label->getTexture()) {
            const engine::SpriteFrame& frame = *label->getSpriteFrame();
            const engine::Size box = frame.getOriginalSize(), size = frame.getRect().size;
            const engine::Point corner{(box.width - size.width) / 2 + frame.getOffset().x,
                                       (box.height - size.height) / 2 + frame.getOffset().y};
            const engine::Rect ink = engine::boundsOf({corner, size}, node.toWorld());
            const engine::Point middle{(ink.minX() + ink.maxX()) / 2, (ink.minY() + ink.maxY()) / 2};
            const bool showsAll = node.isShownAt({std::max(ink.minX(), 1.0f), middle.y}) &&
                                  node.isShownAt({std::min(ink.maxX(), width - 1), middle.y}) &&
                                  node.isShownAt({middle.x, ink.minY()}) && node.isShownAt({middle.x, ink.maxY()});
            if (showsAll) texts.push_back({label->getString(), ink, findPicturesBeside(node)});
        }
        for (const auto& child : node.getChildren()) collect(*child);
    };
    collect(screen);
    return texts;
}

inline const engine::Node& findTopScreen(const engine::Node& below) {
    for (auto child = below.getChildren().rbegin(); child != below.getChildren().rend(); ++child) {
        if ((*child)->isVisible() && dynamic_cast<const RZBaseLayer*>(child->get())) return findTopScreen(**child);
    }
    return below;
}

/// Lists the texts that leave the window, cross each other or run into a picture, one on each line.
inline std::string findUnreadable() {
    const std::vector<PlacedText> texts = findTexts(findTopScreen(*engine::Director::shared().getRunningScene()));
    const float width = engine::Director::shared().getWinSize().width;
    std::string problems;
    for (auto one = texts.begin(); one != texts.end(); ++one) {
        if (one->ink.minX() < 0 || one->ink.maxX() > width) problems += one->text + " leaves the window\n";
        for (const engine::Rect& picture : one->beside) {
            if (runsInto(one->ink, picture)) problems += one->text + " runs into a picture\n";
        }
        for (auto other = one + 1; other != texts.end(); ++other) {
            const engine::Rect &a = one->ink, &b = other->ink;
            const float common = std::min(a.maxX(), b.maxX()) - std::max(a.minX(), b.minX());
            const float commonHeight = std::min(a.maxY(), b.maxY()) - std::max(a.minY(), b.minY());
            // Texts may overlap a little, since there is some space above and below the letters.
            const bool crosses = common > 2 && commonHeight > 0.3f * std::min(a.size.height, b.size.height);
            if (crosses) problems += one->text + " crosses " + other->text + "\n";
        }
    }
    return problems;
}
