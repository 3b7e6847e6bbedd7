/*
 * Builds a page with a recharge button, a foot with the player's balances and two tabs, of which
 * one is open at a time. Control goes through show(), which replaces content_ and then lets
 * showOffers() or mysteryShop_ fill the new node. The list of permanent offers and the text that
 * stands in for an empty list both read knownOffers(), so they go by the same filter. A row's
 * button opens a layer for the purchase and sends nothing itself. While the page is open, it asks
 * for the list again when the server's updates have made the stored one outdated.
 */
#include "Views/shop/RZShopLayer.h"

#include "Component/Animations.h"
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/MoneyPanel.h"
#include "Component/RecordList.h"
#include "Data/Ids.h"
#include "Data/ItemType.h"
#include "Data/Tips.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/LoadShopListResponse.h"
#include "Protocol/UpdateShopResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Shop.h"
#include "Utils/Colors.h"
#include "Utils/Random.h"
#include "Utils/Text.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/shop/Openers.h"
#include "Views/shop/VipBadge.h"
#include "engine/actions/Actions.h"

namespace {

// Ids of texts, looked up with getLanguageText() or handed to addTab() as titles.
enum Words { Shop = 500027, TimesLeft = 501535, BlackMarket = 501804 };

constexpr int kSceneTag = 615;
constexpr int kButtonOrder = 130;

/// The offers with a table row. Without one, an offer has neither a name nor a price.
RZ::Records<RZShopUserData> knownOffers() {
    // This is a copy, so the filter below leaves the stored list as the server sent it.
    auto offers = RZ::shop().shopItems;
    std::erase_if(offers, [](const auto& offer) { return !offer->getCfgdata()->isBound(); });
    return offers;
}

}  // namespace

LoadingData* LoadingShopData::create() {
    // The list is requested at each opening of the page, unlike the warehouse's, which is
    // requested only while none is stored.
    return LoadingData::create(
        {.name = "LoadingShopData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-main"), spriteSheet("ui-cardform"),
                   spriteSheet("ui-rankpay"), serverRequest<RZ::LoadShopListResponse>(RZ::LoadShopListRequest{})},
         .view = makeScreen<RZShopLayer>(),
         .sceneTag = kSceneTag});
}

bool RZShopLayer::init() {
    return initNoneBottom(getLanguageText(Shop));
}

// The order matters: show() uses both tab buttons without a null check, so it must come after both
// calls of addTab().
void RZShopLayer::build() {
    shopButton_->setVisible(false);
    addRechargeButton();
    addFoot();
    offersTab_ = addTab(TabSide::Left, Shop, [this] { show(Tab::Offers); });
    mysteryTab_ = addTab(TabSide::Right, BlackMarket, [this] { show(Tab::Mystery); });
    show(Tab::Offers);
    mysteryShop_.listen();
    // Updates that leave the list valid are ignored. Otherwise the random wait of 1 to 5 seconds
    // keeps the players' clients from all sending their requests at the same moment.
    hear([this](const RZ::UpdateShopResponse&) {
        if (!RZ::shop().isListOutdated) return;
        // The server announces new articles one by one, and to all players at the same time.
        scheduleOnce(
            "new articles", [](float) { RZ::sendMsg(RZ::LoadShopListRequest{}); },
            static_cast<float>(randomBetween(1, 5)));
    });
}

void RZShopLayer::addRechargeButton() {
    using namespace engine;
    const auto [width, height] = getContentSize();
    auto* button = createButton({.frame = "btn_pay.png", .costs = true},
                                [this] { LoadingLayer::showSingleLayer(LoadingPayInfoData::create(), this); });
    button->setAnchorPoint(1, 1);
    // The button's upper right corner goes to the right edge of a background centred in the layer.
    // With a layer 1000 wide and a background 800 wide, x is 900.
    button->setPosition((width + background_->getContentSize().width) / 2, height * 0.995f);
    addChild(button, kButtonOrder);
    // One round takes four seconds: two hops within half a second, then a rest of 3.5. The jump
    // has no displacement, so the button ends each round where it began and doesn't drift.
    button->runAction(RepeatForever::create(Sequence::create(
        JumpBy::create(0.5f, {}, button->getContentSize().height * 0.1f, 2), DelayTime::create(3.5f))));

    addTwinkle(button);
}

void RZShopLayer::addFoot() {
    const Layout page(background_.get());
    page.picture("main_bottombar.png", {0.5f, 0}, {0.5f, 0})->setScaleY(0.75f);
    const engine::Size panel = page.sizeOf("g_panel.png", {1.5f, 1});
    engine::Node* dollers = page.plate("value_bg.png", panel, {1, page.fromWidth(panel.width * 0.05f)}, {1, 0});
    showMoney(Layout(dollers), Money::UnionDollers, {.coinAt = 0.02f, .amountEnd = 0.98f, .font = kBoldFont});
    // Read from the plate just placed, so that the gold and the VIP badge stand level with it.
    const float middle = page.on(dollers, {0, 0.5f}).y;
    showMoney(Layout(page.plate("value_bg.png", panel, {0.02f, middle}, {0, 0.5f})), Money::Gold);
    // Players below VIP 1 get no badge. The level is checked here once, while the page is built.
    if (RZ::player().VIP < 1) return;
    auto* badge = createButton({.frame = vipFrame(1)}, [] { LoadingLayer::pushScene(LoadingVipShowData::create()); });
    followOwnVip(page.add(badge, {0.5f, middle}));
}

// Opens a tab. Its button is disabled, so the open tab can't be pressed again, and the other one
// is enabled. Nothing of the old content is reused: each switch builds the new tab from the
// current data.
void RZShopLayer::show(Tab tab) {
    offersTab_->setEnabled(tab != Tab::Offers);
    mysteryTab_->setEnabled(tab != Tab::Mystery);
    if (content_) content_->removeFromParent();
    content_ = engine::ColorLayer::create({100, 100, 100}, 100, background_->getContentSize());
    // Behind the bar at the bottom.
    background_->addChild(content_.get(), -1);
    if (tab == Tab::Offers) {
        showOffers();
    } else {
        mysteryShop_.show(content_.get());
    }
}

// --- The permanent offers

void RZShopLayer::showOffers() {
    const Layout page(content_.get());
    const auto [width, height] = content_->getContentSize();
    // A row is 0.83 / 4 = 0.2075 of the page's height and the window 0.73, so about three and a
    // half rows are visible at once.
    auto* list =
        createRecordList<RZShopUserData>({width * 0.96f, height * 0.73f}, height * 0.83f / 4, knownOffers,
                                         [this](const Layout& row, RZShopUserData* offer) { fillRow(row, offer); });
    page.add(list, {0.02f, 0.07f}, {});
    follow(
        page.text(nothingText(Tip::Nothing), {0.5f, 0.5f}, {}), [] { return knownOffers().empty(); },
        &engine::Node::setVisible);
}

void RZShopLayer::fillRow(const Layout& row, RZShopUserData* offer) {
    // The row is 0.96 of the page's width, so this fraction makes the plate 0.94 of the page wide.
    const Layout cell(row.plate("cellbg.png", {0.94f / 0.96f, 1}, {0.5f, 0.5f}));
    // Relies on knownOffers() having dropped the offers without a table row.
    const RZShopInfoData& info = *offer->getCfgdata();
    const engine::Node* name =
        cell.text(offer->name, {0.5f, 0.95f},
                  {.font = kTitleFont, .size = 36, .color = {41, 14, 0}, .width = 0.44f, .anchor = {0.5f, 1}});
    const engine::Node* picture = cell.add(createItemCellByType(*offer), {0.02f, 0.85f}, {0, 1});
    addDescription(cell, offer->description, {cell.on(picture, {1, 0}).x, cell.under(name).y});

    const float priceWidth = cell.sizeOf("g_panel.png").width * 0.8f;
    const Layout price(cell.plate("value_bg.png", {priceWidth, 0}, {0.05f, cell.under(picture).y}, {0, 1}));
    price.picture("item7001.png", {1, 0.5f}, {1, 0.5f})->setScale(0.4f);
    // The amount ends half a picture's width from the right edge. The coin, drawn at 0.4 of its
    // size, covers less than that, so the two don't touch.
    price.text(std::to_string(info.getItemPrice()), {1 - price.sizeOf("item7001.png").width / 2, 0.5f},
               {.font = kBoldFont, .size = 25, .color = engine::kWhite, .width = 0.65f, .anchor = {1, 0.5f}});

    // The item whose stock is shown has its own id in the table. The row may be missing, so it is
    // tested before its type is read. Keys get no such line.
    const int displayed = info.getDisplayItemID();
    const auto* displayedRow = RZDataCache::sharedRZDataCache()->row<RZItemInfoData>(displayed);
    if (info.getIsDisplayOwed() && displayedRow && displayedRow->getItemType() != ItemType::Key) {
        follow(cell.text("", {0.8f, 0.75f}, {.font = kTitleFont, .size = 25}), [displayed] {
            return getLanguageText(Tip::Owned) + " " + std::to_string(RZ::bag().countOf(displayed));
        });
    }
    // Only a positive number is a limit worth showing. With allowTimes at 3 the text appears and
    // the button works; at 0 there is no text and the button is disabled; a negative value shows
    // no text and doesn't block buying.
    follow(cell.text("", {0.3f, 0.05f}, {.font = kTitleFont, .color = kWarningRed, .anchor = {0, 0}}),
           [offer] { return offer->allowTimes > 0 ? fillFormat(getLanguageText(TimesLeft), offer->allowTimes) : ""; });

    auto* buy = createButton({.title = getLanguageText(Tip::Buy), .stretch = 3.5f, .functionId = Function::Shop},
                             [offer] { LoadingLayer::pushLayer(LoadingBuyItemData::create(offer), true); });
    cell.add(buy, {0.95f, 0.5f}, {1, 0.5f});
    disableWhileAsked(buy, kPurchase, [offer] { return offer->allowTimes != 0 && !offer->isUndercarriage; });
}

/// Adds the description of an offer. Text after a "#" is a remark, which stands below the description in another
/// colour.
void RZShopLayer::addDescription(const Layout& cell, const std::string& description, engine::Point corner) {
    constexpr engine::Color kRemark{150, 0, 250};
    constexpr engine::Size kRoom{0.46f, 0.48f};
    // Adds a text that wraps at the width of the room and grows downwards from its upper left
    // corner, then shrinks it if it is taller than `height`, a fraction of the cell. The label
    // must already be in the cell, since the limits are computed from its parent's size.
    const auto add = [&](const std::string& text, engine::Point at, float height) {
        auto* label = cell.text(text, at,
                                {.font = kBoldFont,
                                 .size = 25,
                                 .box = {kRoom.width, 0},
                                 .horizontal = engine::HorizontalAlignment::Left,
                                 .anchor = {0, 1}});
        const auto [width, all] = label->getParent()->getContentSize();
        shrinkToFit(label, {width * kRoom.width, all * height});
        return label;
    };
    // Only the first "#" divides the text. Later ones stay in the remark.
    const auto mark = description.find('#');
    if (mark == description.npos) return void(add(description, corner, kRoom.height));
    // The description gets at most 0.6 of the room, 0.288 of the cell's height, so that a long one
    // can't crowd out the remark.
    const engine::Point below{corner.x, cell.under(add(description.substr(0, mark), corner, kRoom.height * 0.6f)).y};
    // The remark gets what is left of the room. Since y grows upwards, the difference is negative:
    // from a corner at 0.8 and a remark starting at 0.6, it is -0.2 + 0.48 = 0.28.
    add(description.substr(mark + 1), below, below.y - corner.y + kRoom.height)->setColor(kRemark);
}
