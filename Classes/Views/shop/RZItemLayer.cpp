/*
 * Shows the bag as a page of its own, with a single list that starts with the newest items. The
 * opener names the sprite sheets to load and the view to make; the view takes its list and the
 * down arrow from BagPage.
 */
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "Views/shop/BagPage.h"
#include "Views/shop/Openers.h"

namespace {

enum Words { Title = 500039 };

/// The page with the bag alone, without the warehouse.
class RZItemLayer : public BagPage {
public:
    bool init() override { return initNoneBottom(getLanguageText(Title)); }

    void build() override {
        auto* list = createBagList({.view = {0.92f, 0.85f}, .rowWidth = 0.92f, .gap = 0.1f, .isNewestFirst = true});
        Layout(background_.get()).add(list, {0.04f, 0.05f}, {});
        // The arrow appears from the sixth entry on. The bag is counted once, while the page is
        // built.
        if (RZ::bag().getItemDatas().size() > 5) addDownArrow();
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
