/*
 * Shows popups about items: what the player has gained with the count before and after, the boxes
 * that a cleared stage has given, or an item's description. Both create overloads end in openerOf,
 * which gives these popups the same name and sprite sheets, so they differ only in the view. The
 * views share ItemPopup for closing by themselves and for the confirm button. In each, init sets
 * the title and build then fills the background from the records that the constructor stored.
 */
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Data/Ids.h"
#include "Data/ItemType.h"
#include "Data/Tips.h"
#include "UserData/RZCardUserData.h"
#include "Utils/Text.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/ItemParts.h"
#include "Views/shop/Openers.h"

namespace {

// Keys for getLanguageText. FoundThere is a pattern that fillFormat completes with the name of the
// place; the others are shown as they are.
enum Words {
    Gained = 501601,
    FoundThere = 501603,
    WoodenBoxes = 501604,
    GoldenBoxes = 501605,
    OpenThem = 501606,
    StageCleared = 502059
};

// The base size of the item pictures here. Gold is drawn at 1.2 times this, 2.112, and the boxes
// of a stage at 0.8 times, 1.408.
constexpr float kCellScale = 1.76f;

// Both tests are needed: a fragment of another subtype has no card to show, so it gets the plain
// popup.
bool isCardFragment(const RZItemUserData& item) {
    return item.getItemType() == ItemType::Fragment && item.getCfgdata()->getItemSubType() == ItemSubType::HeroCard;
}

/// Base of the popups that close by their button, or by themselves if the player has turned on automatic walking.
class ItemPopup : public RZBaseLayer {
protected:
    // Set in the constructor, so the flag already holds when init and build of a derived popup
    // run.
    ItemPopup() { isAutoClose_ = true; }

    void addConfirmButton(float stretch, engine::Point at) {
        Layout(background_.get()).add(createLeaveButton(Tip::Confirm, stretch, Closing::Confirmed), at);
    }
};

/// An item or gold that the player has got, with the count before and after.
class ItemGainedLayer : public ItemPopup {
public:
    explicit ItemGainedLayer(engine::Ref<RZItemUserData> item) : item_(std::move(item)) {}
    bool init() override { return RZBaseLayer::init(getLanguageText(Gained)); }

    void build() override {
        // Gold arrives as an item record like the rest and is told apart by its resIDC alone.
        if (item_->resIDC == Item::Coins) {
            showGold();
        } else {
            showItem();
        }
        addConfirmButton(6, {0.5f, 0.15f});
    }

private:
    void showItem() {
        const Layout panel(background_.get());
        const engine::Node* cell = panel.add(createItemCellByType(*item_, {.scale = kCellScale}), {0.5f, 0.63f});
        panel.text(item_->name, panel.on(cell, {0.5f, 1.1f}), {.font = kBoldFont, .size = 40});
        constexpr float kTextAt = 0.41f;
        // The plate is twice as high as the icon in it, and its middle lies 0.6 of the text's
        // height below the middle of the description. It has to exist before the description,
        // which is given the plate's upper edge.
        engine::Node* plate = panel.plate("prop_border.png", {0.5f, 2 * panel.sizeOf("item_numico.png").height},
                                          {0.5f, kTextAt - 0.6f * kItemTextHeight});
        addItemText(panel, item_->getDescription(), {0.5f, kTextAt}, 30, panel.on(plate, {0, 1}).y);
        const Layout row(plate);
        addCounts(row, row.picture("item_numico.png", {0.1f, 0.5f}), item_->firstCount, item_->changedCount);
    }

    void showGold() {
        titleLabel_->setFontSize(static_cast<float>(scaledFontSize(46)));
        const Layout panel(background_.get());
        panel.text(item_->name, {0.5f, 0.72f}, {.font = kBoldFont, .size = 40});
        const engine::Size cell = panel.sizeOf("ico_sborder_bg.png", {kCellScale, kCellScale});
        panel.add(createItemCellByType(*item_, {.scale = kCellScale * 1.2f}), {0.5f, 0.5f});

        const float coinHeight = panel.sizeOf("fico_g.png").height;
        // The plate hangs by its top edge, one coin's height below the edge of the measured cell.
        // With a cell height of 0.2 and a coin height of 0.05, the top is at 0.5 - 0.1 - 0.05 =
        // 0.35 and the bottom at 0.25.
        const Layout row(panel.plate("prop_border.png", {0.5f, 2 * coinHeight},
                                     {0.5f, 0.5f - cell.height / 2 - coinHeight}, {0.5f, 1}));
        engine::Sprite* coin = row.picture("fico_g.png", {0.05f, 0.5f}, {0, 0.5f});
        // The coin is anchored at its left edge, so the scaling widens it to the right and it
        // keeps its distance from the plate's border.
        coin->setScale(1.2f);
        addCounts(row, coin, item_->firstCount, item_->changedCount);
    }

    engine::Ref<RZItemUserData> item_;
};

/// How many boxes of each kind a cleared stage has given.
class SceneItemsLayer : public ItemPopup {
public:
    SceneItemsLayer(RZ::Records<RZItemUserData> items, std::string place)
        : items_(std::move(items)), place_(std::move(place)) {}
    bool init() override { return RZBaseLayer::init(getLanguageText(StageCleared)); }

    void build() override {
        titleLabel_->setFontSize(static_cast<float>(scaledFontSize(46)));
        const Layout panel(background_.get());
        // Without a name for the place the line is left out, since its pattern would have a gap.
        if (!place_.empty()) {
            panel.text(fillFormat(getLanguageText(FoundThere), place_), {0.5f, 0.79f}, {.width = 0.86f});
        }
        // The captions go by position, not by what the record is: the first entry is called wooden
        // and the second golden, so the caller must keep that order. An empty list shows no boxes,
        // a single entry shows the wooden ones, and entries after the second are ignored.
        if (!items_.empty()) addBoxes(panel, *items_[0], WoodenBoxes, 0.64f);
        if (items_.size() > 1) addBoxes(panel, *items_[1], GoldenBoxes, 0.38f);
        panel.text(getLanguageText(OpenThem), {0.5f, 0.24f}, {.font = kBoldFont, .size = 40, .width = 0.86f});
        addConfirmButton(6, {0.5f, 0.15f});
    }

private:
    // `height` is the middle of the picture and also the line that the texts are arranged around:
    // the caption stands just above it and the plate with the count hangs below. For a cellHeight
    // of 0.2 and a height of 0.64, the caption's foot is at 0.652 and the plate's top at 0.64.
    static void addBoxes(const Layout& panel, const RZItemUserData& item, int captionTip, float height) {
        panel.add(createItemCellByType(item, {.scale = kCellScale * 0.8f}), {0.35f, height});
        const float cellHeight = panel.sizeOf("ico_sborder_bg.png").height * kCellScale;
        const engine::Node* caption = panel.text(getLanguageText(captionTip), {0.65f, height + 0.06f * cellHeight},
                                                 {.font = kTitleFont, .anchor = {0.5f, 0}});

        const engine::Size size{0.35f, 2 * panel.sizeOf("item_numico.png").height};
        // The left edge comes from the caption, so the caption must be made first; captions of
        // different lengths move the plate with them.
        const Layout row(panel.plate("prop_border.png", size, {panel.on(caption, {0, 0}).x, height}, {0, 1}));
        const engine::Node* box = row.picture("item_numico.png", {0.1f, 0.5f}, {0, 0.5f});
        // The row is a chain: the arrow begins at the box's right edge and the number at the
        // arrow's, so each part needs the one before it.
        const engine::Node* arrow = row.picture("item_numarrow.png", row.on(box, {1, 0.5f}), {0, 0.5f});
        // Just the number gained is shown; the record's firstCount plays no part in this popup.
        row.text(intToString(item.changedCount), row.on(arrow, {1, 0.5f}),
                 {.font = kBoldFont, .size = 40, .width = 0.45f, .anchor = {0, 0.5f}});
    }

    RZ::Records<RZItemUserData> items_;
    std::string place_;
};

/// An item's description. For a card's fragment, a button opens the card.
class RZItemInfoLayer : public ItemPopup {
public:
    explicit RZItemInfoLayer(engine::Ref<RZItemUserData> item) : item_(std::move(item)) {}
    bool init() override {
        // The close button needs the background that initSmall prepares, so a failure returns
        // before it is added.
        if (!initSmall(item_->name, engine::kWhite)) return false;
        addCloseButton({0.87f, 0.8f});
        return true;
    }

    void build() override {
        const Layout panel(background_.get());
        panel.add(createItemCellByType(*item_, {.scale = kCellScale}), {0.5f, 0.65f});
        panel.text(item_->getDescription(), {0.5f, 0.4f},
                   {.box = {0.6f, 0.2f}, .horizontal = engine::HorizontalAlignment::Left});
        constexpr float kStretch = 4.8f;
        // Without a card the confirm button stands alone in the middle. For a card's fragment it
        // moves to 0.7, to make room for the other button at 0.3.
        if (!isCardFragment(*item_)) return addConfirmButton(kStretch, {0.5f, 0.2f});
        panel.add(createButton({.title = getLanguageText(Tip::Look), .stretch = kStretch}, [this] { showCard(); }),
                  {0.3f, 0.2f});
        addConfirmButton(kStretch, {0.7f, 0.2f});
    }

private:
    void showCard() {
        // The fragment's configuration names its card, and the card's data is made from that
        // number; no card of the player's is looked up here.
        const int card = item_->getCfgdata()->getShardCardID();
        LoadingLayer::showLayer(LoadingCardData::create(RZCardUserData::createFromRow(card)), this);
    }

    engine::Ref<RZItemUserData> item_;
};

// Takes a function that makes the view, not the view itself, so the sprite sheets can be listed as
// units to load before the popup is built.
LoadingData* openerOf(std::function<engine::Node*()> view) {
    return LoadingData::create({.name = "LoadingItemInfoData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = std::move(view)});
}

}  // namespace

// Any type other than kItemInfoStatic leads to the popup for gains, which shows firstCount and
// changedCount; the caller must have filled them in.
LoadingData* LoadingItemInfoData::create(engine::Ref<RZItemUserData> item, ItemInfoTypeEnum type) {
    return openerOf(type == kItemInfoStatic ? makeScreen<RZItemInfoLayer>(std::move(item))
                                            : makeScreen<ItemGainedLayer>(std::move(item)));
}

LoadingData* LoadingItemInfoData::create(RZ::Records<RZItemUserData> sceneItems, std::string place) {
    return openerOf(makeScreen<SceneItemsLayer>(std::move(sceneItems), std::move(place)));
}
