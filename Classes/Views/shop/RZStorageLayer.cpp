#include "Component/Follow.h"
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
#include "Views/shop/GoodsRow.h"
#include "Views/shop/Openers.h"

#include <algorithm>

namespace {

enum Words { Title = 500028, TakeOut = 500110, Bag = 501533, Warehouse = 501534, TakeAll = 501702 };

/// The bag, and the warehouse, from which the player takes what has come for him.
class RZStorageLayer : public BagPage {
public:
    bool init() override { return initNoneBottom(getLanguageText(Title)); }

    void build() override {
        const Layout page(background_.get());
        engine::Node* panel = page.picture("tab_panel.png", {0.5f, contentTop()}, {0.5f, 1});
        listTop_ = page.under(panel).y;
        bagTab_ = addTab(panel, {.title = getLanguageText(Bag)}, 0.27f, Tab::Bag);
        warehouseTab_ = addTab(panel, {.title = getLanguageText(Warehouse), .functionId = Function::Warehouse}, 0.73f,
                               Tab::Warehouse);
        follow(
            warehouseTab_, [this] { return countBehindTab(); }, &RZControlButton::setNewCount);
        show(Tab::Bag);
    }

private:
    enum class Tab { Bag, Warehouse };

    RZControlButton* addTab(engine::Node* panel, ButtonStyle style, float place, Tab tab) {
        style.frame = "btn_blue_bg.png";
        style.pressedFrame = style.disabledFrame = "btn_orange1_bg.png";
        style.stretch = 4;
        auto* button = createButton(style, [this, tab] {
            RZ::warehouse().setNewItemCount(0);
            show(tab);
        });
        button->setNumberAnchorPoint({0.6f, 0.7f});
        return Layout(panel).add(button, {place, 0.55f});
    }

    /// All that waits, until the player has seen it on this visit; then what has come since.
    int countBehindTab() const {
        if (tab_ == Tab::Warehouse) return 0;
        return hasSeenWarehouse_ ? RZ::warehouse().getNewItemCount()
                                 : static_cast<int>(RZ::warehouse().warehouseItems.size());
    }

    void show(Tab tab) {
        tab_ = tab;
        if (tab == Tab::Warehouse) hasSeenWarehouse_ = true;
        bagTab_->setEnabled(tab != Tab::Bag);
        warehouseTab_->setEnabled(tab != Tab::Warehouse);
        if (content_) content_->removeFromParent();
        content_ = engine::Node::create();
        content_->setContentSize(background_->getContentSize());
        background_->addChild(content_.get());
        tab == Tab::Bag ? showBag() : showWarehouse();
    }

    engine::Size listSize(float top) const {
        const auto [width, height] = background_->getContentSize();
        return {width * 0.94f, height * (top - kBottom)};
    }
    void addList(RowList* list) {
        const Layout page(content_.get());
        list->setEmptyText(nothingText(Tip::Nothing));
        page.add(list, {0.03f, kBottom}, {0, 0});
        addDownArrow(list, page);
    }

    void showBag() { addList(createBagList(listSize(listTop_), Order::AsInBag)); }

    void showWarehouse() {
        const Layout page(content_.get());
        auto* takeAll = createButton({.title = getLanguageText(TakeAll), .stretch = 6}, [this] { takeOut(""); });
        const auto read = [] {
            RZ::Records<RZWareUserData> wares = RZ::warehouse().warehouseItems;
            std::erase_if(wares, [](const auto& ware) { return ware->count < 1; });
            return wares;
        };
        closeWhileAsked(takeAll, kTakingOut, [read] { return !read().empty(); });
        page.add(takeAll, {0.5f, listTop_ - 0.005f}, {0.5f, 1});
        const float rowHeight = background_->getContentSize().height * 0.175f;
        addList(
            createRecordList<RZWareUserData>(listSize(page.under(takeAll).y - 0.01f), rowHeight, read,
                                             [this](const Layout& row, RZWareUserData* ware) { fillRow(row, ware); }));
    }

    void fillRow(const Layout& row, RZWareUserData* ware) {
        const GoodsRow plate(row, *ware);
        plate.picture("item_numico.png", {GoodsRow::kTextStart, 0.35f}, {0, 0.5f});
        plate.text("x " + std::to_string(ware->count), {GoodsRow::kTextStart + 0.09f, 0.35f},
                   {.font = kBoldFont, .anchor = {0, 0.5f}});
        auto* button = createButton({.title = getLanguageText(TakeOut), .stretch = 4},
                                    [this, guid = ware->guid] { takeOut(guid); });
        plate.add(button, {0.95f, 0.4f}, {1, 0.5f});
        closeWhileAsked(button, kTakingOut);
    }

    /// Everything, without a guid. Then the answer doesn't name what has gone.
    void takeOut(const std::string& guid) {
        std::vector<RZ::RZClientRequest> view;
        if (guid.empty()) view.emplace_back(RZ::LoadGameWarehouseDataRequest{});
        ask(RZ::TakeOutWarehouseItemRequest{.guid = guid},
            {.key = kTakingOut,
             .answers = {[](const RZ::TakeOutWarhouseResultResponse& result) {
                 if (!result.isSuccess) RZTipHelper::confirm(result.errorUnit);
             }},
             .view = std::move(view),
             .lookAgain = {RZ::LoadGameWarehouseDataRequest{}}});
    }

    static constexpr float kBottom = 0.03f;
    static constexpr auto kTakingOut = "warehouse";

    Tab tab_ = Tab::Bag;
    bool hasSeenWarehouse_ = false;
    float listTop_ = 0;
    RZControlButton* bagTab_ = nullptr;
    RZControlButton* warehouseTab_ = nullptr;
    engine::Ref<engine::Node> content_;  ///< of the tab
};

constexpr int kSceneTag = 616;

}  // namespace

LoadingData* LoadingStorageData::create() {
    std::vector<LoadingDataUnit> units{spriteSheet("ui-cardform"), spriteSheet("ui-common"), spriteSheet("ui-main")};
    // Once it is there, the server's news keep it current.
    if (RZ::warehouse().warehouseItems.empty()) {
        units.push_back(serverRequest<RZ::LoadGameWarehouseDataResponse>(RZ::LoadGameWarehouseDataRequest{}));
    }
    return LoadingData::create({.name = "LoadingStorageData",
                                .units = std::move(units),
                                .view = makeScreen<RZStorageLayer>(),
                                .sceneTag = kSceneTag});
}
