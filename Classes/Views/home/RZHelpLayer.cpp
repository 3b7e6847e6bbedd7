#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Data/Tips.h"
#include "UserData/RZHelpUserData.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/Openers.h"
#include "engine/controls/ScrollView.h"

namespace {

constexpr int kTitle = 500037;
constexpr int kChapters[] = {581001, 581002, 581003, 581004};

/// The help, in chapters one below the other.
class RZHelpLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom(getLanguageText(kTitle)); }
    void build() override;
};

std::vector<RZHelpItemData> readChapters(float width) {
    std::vector<RZHelpItemData> paragraphs;
    for (const int chapter : kChapters) {
        const auto text = engine::Ref<RZHelpUserData>::adopt(new RZHelpUserData(width));
        text->initWithIDC(chapter);
        for (const RZHelpItemData& paragraph : text->itemDatas) {
            if (!paragraph.content.empty()) paragraphs.push_back(paragraph);
        }
    }
    return paragraphs;
}

void RZHelpLayer::build() {
    const auto [width, height] = background_->getContentSize();
    const Layout page(background_.get());
    const float paperHeight = contentTop() - 0.02f;
    page.plate("announcement_scale_bg.png", {0.96f, paperHeight}, {0.5f, 0.01f}, {0.5f, 0});

    const std::vector<RZHelpItemData> paragraphs = readChapters(width * 0.86f);
    const auto gap = static_cast<float>(scaledFontSize(8));
    float length = 2 * gap;
    for (const auto& paragraph : paragraphs) length += paragraph.dimensions.height + gap;

    auto* scroll = createColorRect({width, length}, engine::kWhite, 0);
    float top = length - gap;
    for (const auto& paragraph : paragraphs) {
        auto* label =
            engine::Label::create(paragraph.content, paragraph.fontName, static_cast<float>(paragraph.fontSize),
                                  paragraph.dimensions, engine::HorizontalAlignment::Left);
        label->setColor(paragraph.itemColor);
        label->setAnchorPoint(0, 1);
        label->setPosition(width * 0.07f + paragraph.postionX, top);
        scroll->addChild(label);
        top -= paragraph.dimensions.height + gap;
    }
    auto* view = engine::ScrollView::create({width, height * (paperHeight - 0.03f)}, scroll);
    view->setDirection(engine::ScrollDirection::Vertical);
    view->setContentOffset(view->minContainerOffset());
    page.add(view, {0.5f, 0.025f}, {0.5f, 0});
}

}  // namespace

LoadingData* LoadingHelpData::create() {
    return LoadingData::create(
        {.name = "LoadingHelpData", .units = {spriteSheet("ui-common")}, .view = makeScreen<RZHelpLayer>()});
}
