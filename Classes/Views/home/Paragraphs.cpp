/*
 * Lays out paragraphs from top to bottom on one page and puts that page into a vertical scroll
 * view. The page's height is the sum of the heights that the paragraphs bring with them, so it is
 * known before the first label exists. Very high paragraphs are cut between lines into several
 * labels, which stand directly below each other.
 */
#include "Views/home/Paragraphs.h"

#include "engine/drawing/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/TextPictures.h"

namespace {
constexpr int kMiddleHeading = 4;

/// Splits a long paragraph, since a single label would be higher than a texture may be on a phone.
std::vector<std::string> partsOf(const RZHelpItemData& paragraph) {
    constexpr float kHighest = 2048;
    const float height = paragraph.dimensions.height;
    if (height <= kHighest) return {paragraph.content};
    const auto lines = engine::TextPictures::wrap(
        paragraph.content, {paragraph.fontName, static_cast<float>(paragraph.fontSize), paragraph.dimensions});
    // Rounded down, so that a part stays within the limit: 100 lines with a height of 5000 give
    // 40.96, so the parts have 40, 40 and 20 lines.
    const auto mostLines = static_cast<std::size_t>(kHighest * static_cast<float>(lines.size()) / height);
    std::vector<std::string> parts;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        if (i % mostLines == 0) {
            parts.emplace_back();
        } else {
            // A part doesn't end with a line break, since the next label begins on a new line
            // anyway.
            parts.back() += '\n';
        }
        parts.back() += lines[i];
    }
    return parts;
}
}  // namespace

engine::ScrollView* createParagraphs(engine::Size viewSize, const std::vector<RZHelpItemData>& paragraphs,
                                     const ParagraphLook& look) {
    const auto above = static_cast<float>(scaledFontSize(25));
    float y = 0;
    // y grows upwards, so the first paragraph begins at the total height, and each one lowers y by
    // its own.
    for (const auto& paragraph : paragraphs) y += paragraph.dimensions.height;
    auto* page = engine::Node::create();
    page->setContentSize({viewSize.width, y + above});
    for (const auto& paragraph : paragraphs) {
        if (paragraph.content.empty()) continue;
        const bool isCentred = paragraph.type == kMiddleHeading && !look.ribbon.empty();
        const auto fontSize = static_cast<float>(paragraph.fontSize);
        const float x = isCentred ? viewSize.width / 2 : look.margin + paragraph.postionX;
        if (isCentred) {
            auto* ribbon = engine::Sprite::createWithSpriteFrameName(look.ribbon);
            ribbon->setPosition(x, y - fontSize);
            page->addChild(ribbon);
        }
        float top = y;
        for (const std::string& part : partsOf(paragraph)) {
            auto* label = engine::Label::create(
                part, paragraph.fontName, fontSize, {paragraph.dimensions.width, 0},
                isCentred ? engine::HorizontalAlignment::Center : engine::HorizontalAlignment::Left);
            label->setColor(paragraph.itemColor);
            label->setAnchorPoint(isCentred ? 0.5f : 0, 1);
            label->setPosition(x, top);
            page->addChild(label);
            // Parts are stacked by the real height of their labels, while the next paragraph goes
            // by the height given in `dimensions`.
            top -= label->getContentSize().height;
        }
        y -= paragraph.dimensions.height;
    }
    auto* view = engine::ScrollView::create(viewSize, page);
    view->setDirection(engine::ScrollDirection::Vertical);
    view->setContentOffset(view->minContainerOffset());
    return view;
}
