#include "Data/Tips.h"
#include "Views/shop/BagPage.h"
#include "Views/shop/GoodsRow.h"
#include "Views/shop/Openers.h"

namespace {

enum Words { Title = 500039 };

/// The bag by itself, on the way through the world.
class RZItemLayer : public BagPage {
public:
    bool init() override { return initNoneBottom(getLanguageText(Title)); }

    void build() override {
        const Layout page(background_.get());
        const auto [width, height] = background_->getContentSize();
        constexpr float kBottom = 0.03f;
        auto* list = createBagList({width * 0.94f, height * (contentTop() - kBottom)}, Order::NewestFirst);
        list->setEmptyText(nothingText(Tip::Nothing));
        page.add(list, {0.03f, kBottom}, {0, 0});
        addDownArrow(list, page);
    }
};

constexpr int kSceneTag = 611;

}  // namespace

LoadingData* LoadingItemData::create() {
    return LoadingData::create({.name = "LoadingItemData",
                                .units = {spriteSheet("ui-cardform"), spriteSheet("ui-common")},
                                .view = makeScreen<RZItemLayer>(),
                                .sceneTag = kSceneTag});
}
