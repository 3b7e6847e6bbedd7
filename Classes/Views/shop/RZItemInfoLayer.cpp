#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "UserData/RZCardUserData.h"
#include "Utils/Text.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/Openers.h"

#include <algorithm>
#include <array>

namespace {

enum Words {
    Gained = 501601,
    FoundThere = 501603,
    WoodenBoxes = 501604,
    GoldenBoxes = 501605,
    OpenThem = 501606,
    StageCleared = 502059
};

constexpr int kConfirmed = 10;

constexpr float kCellScale = 1.76f;
constexpr auto kMiddle = engine::VerticalAlignment::Center;

bool isCardFragment(const RZItemUserData& item) {
    return item.getItemType() == ItemType::Fragment && item.getCfgdata()->getItemSubType() == ItemSubType::HeroCard;
}

/// A picture, an arrow, and how many there are now; before the arrow stands how many there were.
void addCount(const Layout& panel, const RZItemUserData& item, float width, engine::Point at, bool showsFirst) {
    const Layout row(panel.plate("prop_border.png", {width, 0.085f}, at));
    row.picture(item.resIDC == Item::Coins ? "fico_g.png" : "item_numico.png", {0.12f, 0.5f});
    const engine::Node* arrow = row.picture("item_numarrow.png", {showsFirst ? 0.57f : 0.36f, 0.5f});
    if (showsFirst) row.text(intToString(item.firstCount), row.on(arrow, {-0.2f, 0.5f}), {.anchor = {1, 0.5f}});
    row.text(intToString(item.changedCount), row.on(arrow, {1.2f, 0.5f}), {.anchor = {0, 0.5f}});
}

/// Base of the popups that close by their button, or by themselves while the player lets the game go on alone.
class ItemPopup : public RZBaseLayer {
protected:
    bool init(const std::string& backgroundFile, const std::string& title) {
        isAutoClose_ = true;
        return RZBaseLayer::init(backgroundFile, title, true);
    }
    void addConfirmButton(float stretch, engine::Point at) {
        Layout(background_.get())
            .add(createButton({.title = getLanguageText(Tip::Confirm), .stretch = stretch},
                              [this] { doLeave(kConfirmed); }),
                 at);
    }
};

/// An item that the player has got, with how many he had and has.
class ItemGainedLayer : public ItemPopup {
public:
    explicit ItemGainedLayer(engine::Ref<RZItemUserData> item) : item_(std::move(item)) {}
    bool init() override { return ItemPopup::init("cardbg.png", getLanguageText(Gained)); }

    void build() override {
        const Layout panel(background_.get());
        panel.text(item_->name, {0.5f, 0.76f}, {.font = kBoldFont, .size = 40});
        panel.add(createItemCellByType(*item_, {.scale = kCellScale}), {0.5f, 0.62f});
        panel.text(item_->getDescription(), {0.5f, 0.42f}, {.box = {0.74f, 0.14f}, .vertical = kMiddle});
        addCount(panel, *item_, 0.56f, {0.5f, 0.28f}, true);
        addConfirmButton(6, {0.5f, 0.15f});
    }

private:
    engine::Ref<RZItemUserData> item_;
};

/// How many boxes of each kind a cleared stage has given.
class SceneItemsLayer : public ItemPopup {
public:
    SceneItemsLayer(RZ::Records<RZItemUserData> items, std::string place)
        : items_(std::move(items)), place_(std::move(place)) {}
    bool init() override { return ItemPopup::init("cardbg.png", getLanguageText(StageCleared)); }

    void build() override {
        const Layout panel(background_.get());
        if (!place_.empty()) {
            panel.text(fillFormat(getLanguageText(FoundThere), place_), {0.5f, 0.77f},
                       {.box = {0.76f, 0.08f}, .vertical = kMiddle});
        }
        constexpr std::array kCaptions{WoodenBoxes, GoldenBoxes};
        for (std::size_t i = 0; i < std::min(items_.size(), kCaptions.size()); ++i) {
            const float height = 0.63f - 0.23f * static_cast<float>(i);
            panel.add(createItemCellByType(*items_[i], {.scale = kCellScale}), {0.3f, height});
            panel.text(getLanguageText(kCaptions[i]), {0.65f, height + 0.05f}, {.font = kTitleFont});
            addCount(panel, *items_[i], 0.36f, {0.65f, height - 0.03f}, false);
        }
        panel.text(getLanguageText(OpenThem), {0.5f, 0.25f}, {.font = kBoldFont});
        addConfirmButton(6, {0.5f, 0.15f});
    }

private:
    RZ::Records<RZItemUserData> items_;
    std::string place_;
};

/// What an item is. A fragment leads to its card.
class RZItemInfoLayer : public ItemPopup {
public:
    explicit RZItemInfoLayer(engine::Ref<RZItemUserData> item) : item_(std::move(item)) {}
    bool init() override { return ItemPopup::init("scardbg.png", item_->name); }

    void build() override {
        background_->setAnchorPoint(0.5f, 0.5f);
        background_->setPosition(getContentSize().width / 2, getContentSize().height / 2);
        const Layout panel(background_.get());
        panel.add(createItemCellByType(*item_, {.scale = kCellScale}), {0.5f, 0.62f});
        panel.text(item_->getDescription(), {0.5f, 0.39f}, {.box = {0.76f, 0.2f}, .vertical = kMiddle});
        if (!isCardFragment(*item_)) return addConfirmButton(4.8f, {0.5f, 0.19f});
        panel.add(createButton({.title = getLanguageText(Tip::Look), .stretch = 4}, [this] { showCard(); }),
                  {0.29f, 0.19f});
        addConfirmButton(4, {0.71f, 0.19f});
    }

private:
    void showCard() {
        const int card = item_->getCfgdata()->getShardCardID();
        LoadingLayer::showLayer(LoadingCardData::create(RZCardUserData::createFromRow(card)), this);
    }

    engine::Ref<RZItemUserData> item_;
};

LoadingData* openerOf(std::function<engine::Node*()> view) {
    return LoadingData::create({.name = "LoadingItemInfoData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = std::move(view)});
}

}  // namespace

LoadingData* LoadingItemInfoData::create(engine::Ref<RZItemUserData> item, ItemInfoTypeEnum type) {
    return openerOf(type == kItemInfoStatic ? makeScreen<RZItemInfoLayer>(std::move(item))
                                            : makeScreen<ItemGainedLayer>(std::move(item)));
}

LoadingData* LoadingItemInfoData::create(RZ::Records<RZItemUserData> sceneItems, std::string place) {
    return openerOf(makeScreen<SceneItemsLayer>(std::move(sceneItems), std::move(place)));
}
