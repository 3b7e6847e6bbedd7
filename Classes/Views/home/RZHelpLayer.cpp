/*
 * Joins the four chapters of the help into one list of paragraphs and shows them as a single
 * scrolling column below the title.
 */
#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/Openers.h"
#include "Views/home/Paragraphs.h"

namespace {

constexpr int kTitle = 500037;
constexpr int kChapters[] = {581001, 581002, 581003, 581004};

class RZHelpLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom(getLanguageText(kTitle)); }
    void build() override;
};

void RZHelpLayer::build() {
    const auto [width, height] = background_->getContentSize();
    std::vector<RZHelpItemData> paragraphs;
    for (const int chapter : kChapters) {
        // Lives for one pass of the loop, so its paragraphs are copied into the common list.
        const auto text = engine::Ref<RZHelpUserData>::adopt(new RZHelpUserData(width * 0.9f));
        text->initWithIDC(chapter);
        paragraphs.insert(paragraphs.end(), text->itemDatas.begin(), text->itemDatas.end());
    }
    // The margin of 0.05 on the left and the text width of 0.9 leave another 0.05 of the page free
    // on the right.
    Layout(background_.get())
        .add(createParagraphs({width, height * 0.87f}, paragraphs, {.margin = width * 0.05f}), {0.5f, 0.45f});
}

}  // namespace

LoadingData* LoadingHelpData::create() {
    return LoadingData::create(
        {.name = "LoadingHelpData", .units = {spriteSheet("ui-common")}, .view = makeScreen<RZHelpLayer>()});
}
