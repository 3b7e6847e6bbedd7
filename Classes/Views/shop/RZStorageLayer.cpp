/*
 * Shows the bag and the warehouse on two tabs and takes wares out of the warehouse at the player's
 * request. The tabs are made once in build(), while show() discards the content of the old tab and
 * builds that of the new one. The button of each row and the one for everything both end in
 * takeOut(), which changes the stored warehouse only after the server has reported success. These
 * buttons share one key, so they are blocked together while a request is open. The stored
 * warehouse is shared with the rest of the program and outlives the page.
 */
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/RecordList.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/LoadGameWarehouseDataRequest.h"
#include "Protocol/LoadGameWarehouseDataResponse.h"
#include "Protocol/TakeOutWarehouseItemRequest.h"
#include "Protocol/TakeOutWarhouseResultResponse.h"
#include "UserData/Warehouse.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/shop/BagPage.h"
#include "Views/shop/Openers.h"

namespace {

enum Words { Title = 500028, TakeOut = 500110, Bag = 501533, Warehouse = 501534, TakeAll = 501702 };

/// The page with the bag and the warehouse, from which the player takes things into his bag.
class RZStorageLayer : public BagPage {
public:
    bool init() override { return initNoneBottom(getLanguageText(Title)); }

    void build() override {
        const Layout page(background_.get());
        // The bar's height as a fraction of the background, the unit of the positions below. With
        // a bar of 100 on a background of 1000, the tabs' upper edge lies at 1 - 0.065 = 0.935.
        const float barHeight = topBar_->getContentSize().height / background_->getContentSize().height;
        tabs_ = page.picture("tab_panel.png", {0.5f, 1 - 0.65f * barHeight}, {0.5f, 1});
        const Layout panel(tabs_);
        panel.picture("trace_log.png", {0.5f, 0}, {0.5f, 0.3f});
        bagTab_ = panel.add(createTab({.title = getLanguageText(Bag)}, Tab::Bag), {0.3f, 0.45f});
        warehouseTab_ = panel.add(
            createTab({.title = getLanguageText(Warehouse), .functionId = Function::Warehouse}, Tab::Warehouse),
            {0.7f, 0.45f});
        // The badge has two meanings: the number of new things at first, and the number of things
        // left once the player has taken something out.
        follow(
            warehouseTab_, [this] { return hasTakenOut_ ? countWares() : RZ::warehouse().getNewItemCount(); },
            &RZControlButton::setNewCount);
        // Needs both tab buttons, and must come before the badge is set below, because it resets
        // the badge to 0.
        show(Tab::Bag);
        // Everything in the warehouse counts as new until the player opens that tab.
        const int waiting = countWares();
        warehouseTab_->setNewCount(waiting);
        if (waiting > 5) addDownArrow();
    }

private:
    // Scoped, because Words has enumerators of the same names: Bag is the id of a text, Tab::Bag a
    // tab.
    enum class Tab { Bag, Warehouse };

    // Counts entries, not pieces: a ware with a count of 20 adds one.
    static int countWares() { return static_cast<int>(RZ::warehouse().warehouseItems.size()); }

    // Takes the style by value and completes it. The pressed and the disabled look are the same
    // picture, so a tab stays orange after the press, when show() disables it.
    RZControlButton* createTab(ButtonStyle style, Tab tab) {
        style.frame = "btn_blue_bg.png";
        style.pressedFrame = style.disabledFrame = "btn_orange1_bg.png";
        style.stretch = 3;
        auto* button = createButton(style, [this, tab] {
            // Clears the stored number of new things, whereas show() resets only what the badge
            // displays.
            if (tab == Tab::Warehouse) RZ::warehouse().setNewItemCount(0);
            show(tab);
        });
        button->setNumberAnchorPoint({0.6f, 0.7f});
        return button;
    }

    void show(Tab tab) {
        bagTab_->setEnabled(tab != Tab::Bag);
        warehouseTab_->setEnabled(tab != Tab::Warehouse);
        warehouseTab_->setNewCount(0);
        // Each opening of a tab starts over, so the badge follows the number of new things again.
        hasTakenOut_ = false;
        if (content_) content_->removeFromParent();
        content_ = engine::Node::create();
        content_->setContentSize(background_->getContentSize());
        // Behind the tabs.
        background_->addChild(content_.get(), -1);
        if (tab == Tab::Bag) {
            showBag();
        } else {
            showWarehouse();
        }
    }

    void showBag() {
        Layout(content_.get()).add(createBagList({.view = {0.96f, 0.8f}, .rowWidth = 0.94f}), kListCorner, {});
    }

    void showWarehouse() {
        const Layout page(content_.get());
        const auto [width, height] = content_->getContentSize();
        const float buttonHeight = page.sizeOf("btn_bg.png").height;
        // An empty id stands for everything in the warehouse. The button's height is converted
        // from a fraction of the page to a length, as the style's size isn't relative.
        auto* takeAll = createButton({.title = getLanguageText(TakeAll), .size = {width * 0.4f, height * buttonHeight}},
                                     [this] { takeOut(""); });
        // The anchor at 0.88 puts the upper 12 percent of the button above the lower edge of the
        // tabs, so the two overlap slightly.
        page.add(takeAll, page.under(tabs_), {0.5f, 0.88f});
        page.picture("items_line.png", page.under(takeAll), {0.5f, 1});
        disableWhileAsked(takeAll, kTakingOut);

        // Works on a copy, so entries with a count below 1 are hidden from the page but stay in
        // the stored warehouse. The list and the text for an empty list share this function and
        // therefore agree.
        const auto read = [] {
            RZ::Records<RZWareUserData> wares = RZ::warehouse().warehouseItems;
            std::erase_if(wares, [](const auto& ware) { return ware->count < 1; });
            return wares;
        };
        // A row is a quarter of the window's height, so four rows fill it exactly.
        auto* list = createRecordList<RZWareUserData>({width * 0.96f, height * 0.7f}, height * 0.7f / 4, read,
                                                      [this](const Layout& row, RZWareUserData* ware) {
                                                          fillRow(addGround(row, {0.94f / 0.96f, 1}), ware);
                                                      });
        wares_ = page.add(list, kListCorner, {});
        follow(
            page.text(nothingText(Tip::Nothing), {0.5f, 0.5f}, {}), [read] { return read().empty(); },
            &engine::Node::setVisible);
    }

    void fillRow(const Layout& ground, RZWareUserData* ware) {
        const engine::Node* cell = ground.add(createItemCellByType(*ware), {0.2f, 0.5f});
        const engine::Point corner = ground.on(cell, {1, 0});
        ground.text(ware->name, {corner.x, 0.8f}, {.font = kBoldFont, .size = 40, .width = 0.6f, .anchor = {0, 1}});
        const engine::Node* box = ground.picture("item_numico.png", corner, {});
        // The id is copied into the action, so a press doesn't depend on the ware's record still
        // existing.
        auto* button = createButton({.title = getLanguageText(TakeOut), .stretch = 4.8f},
                                    [this, guid = ware->guid] { takeOut(guid); });
        ground.add(button, {0.9f, 0.3f}, {1, 0.5f});
        const engine::Point count = ground.on(box, {1, 0});
        // The number may use the space between its box and the button. If the box ends at 0.35 and
        // the button begins at 0.6, that is 0.25 of the row.
        ground.text("x " + std::to_string(ware->count), count,
                    {.font = kBoldFont, .size = 25, .width = ground.on(button, {0, 0}).x - count.x, .anchor = {}});
        disableWhileAsked(button, kTakingOut);
    }

    /// Takes one thing out of the warehouse, or all of them if `guid` is empty.
    void takeOut(const std::string& guid) {
        // Concerns only the page, so it is kept apart from the change to the stored data. The list
        // may be gone although the page is alive, namely when the player has switched to the bag
        // in the meantime.
        const std::function<void()> show = whileAlive(this, [this] {
            hasTakenOut_ = true;
            if (RowList* list = wares_.get()) list->showTop();
        });
        // The thing is gone from the warehouse, even if the player has left the page.
        const auto take = [show, guid](const RZ::TakeOutWarhouseResultResponse& taken) {
            // After a failure the warehouse and the badge stay as they are. The result true marks
            // the answer as dealt with, false leaves it to others.
            if (!taken.isSuccess) {
                RZTipHelper::confirm(taken.errorUnit);
                return true;
            }
            // A request for one thing recognises its answer by the id: asked for "a", it passes
            // over an answer for "b". A request for everything has no id to compare, so it passes
            // over answers whose id belongs to another open question.
            const bool isForAll = guid.empty();
            // The mail gets the same answer. The key of its question is the letter's id.
            if (isForAll ? isAsked(taken.guid) : taken.guid != guid) return false;
            // The data changes before show() runs, so the list is already up to date when it
            // scrolls to the top.
            RZ::warehouse().takeOut(taken.guid);
            // The answer doesn't name everything that was taken.
            if (isForAll) loadAnew<RZ::LoadGameWarehouseDataResponse>(kTakingOut, RZ::LoadGameWarehouseDataRequest{});
            show();
            return true;
        };
        askServer(RZ::TakeOutWarehouseItemRequest{.guid = guid},
                  {.key = kTakingOut, .answers = {take}, .lookAgain = {RZ::LoadGameWarehouseDataRequest{}}});
    }

    // With lists 0.96 of the page wide, this leaves the same margin of 0.02 on the left and right.
    static constexpr engine::Point kListCorner{0.02f, 0.02f};
    static constexpr auto kTakingOut = "warehouse";

    // The tabs and their buttons belong to the background and aren't replaced while the page
    // exists, so plain pointers are enough.
    engine::Node* tabs_ = nullptr;
    RZControlButton* bagTab_ = nullptr;
    RZControlButton* warehouseTab_ = nullptr;
    /// whether the player has taken something out since the tab opened; if so, the badge shows how many things are left
    bool hasTakenOut_ = false;
    engine::Ref<engine::Node> content_;  ///< content of the open tab
    // Weak, because the list goes away with the content of its tab. It is then empty, and
    // takeOut() has to check for that.
    engine::WeakRef<RowList> wares_;
};

constexpr int kSceneTag = 616;

}  // namespace

LoadingData* LoadingStorageData::create() {
    // The request is added only when nothing is stored, so a filled warehouse opens without asking
    // the server, and an empty one asks at each opening.
    std::vector<LoadingDataUnit> units{spriteSheet("ui-cardform"), spriteSheet("ui-common"), spriteSheet("ui-main")};
    // Once loaded, the list is kept current by the server's messages.
    if (RZ::warehouse().warehouseItems.empty()) {
        units.push_back(serverRequest<RZ::LoadGameWarehouseDataResponse>(RZ::LoadGameWarehouseDataRequest{}));
        // The player now sees everything in the warehouse, so nothing counts as new.
        units.back().reply = [](const RZ::LoadGameWarehouseDataResponse&) { RZ::warehouse().setNewItemCount(0); };
    }
    return LoadingData::create({.name = "LoadingStorageData",
                                .units = std::move(units),
                                .view = makeScreen<RZStorageLayer>(),
                                .sceneTag = kSceneTag});
}
