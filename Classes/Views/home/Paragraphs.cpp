#include "Views/home/Paragraphs.h"

#include "engine/drawing/Sprite.h"
#include "engine/text/Label.h"

namespace {
constexpr int kMiddleHeading = 4;
}  // namespace

engine::ScrollView* createParagraphs(engine::Size viewSize, const std::vector<RZHelpItemData>& paragraphs,
                                     const ParagraphLook& look) {
    const auto above = static_cast<float>(scaledFontSize(25));
    float y = 0;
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
        auto* label =
            engine::Label::create(paragraph.content, paragraph.fontName, fontSize, paragraph.dimensions,
                                  isCentred ? engine::HorizontalAlignment::Center : engine::HorizontalAlignment::Left);
        label->setColor(paragraph.itemColor);
        label->setAnchorPoint(isCentred ? 0.5f : 0, 1);
        label->setPosition(x, y);
        page->addChild(label);
        y -= paragraph.dimensions.height;
    }
    auto* view = engine::ScrollView::create(viewSize, page);
    view->setDirection(engine::ScrollDirection::Vertical);
    view->setContentOffset(view->minContainerOffset());
    return view;
}
