#include "Views/shop/RZShopLayer.h"

#include "Component/Animations.h"
#include "Component/Follow.h"
#include "Component/MoneyPanel.h"
#include "Component/RecordList.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/LoadShopListResponse.h"
#include "Protocol/UpdateShopResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/Shop.h"
#include "Utils/Text.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/shop/GoodsRow.h"
#include "Views/shop/Openers.h"
#include "Views/shop/VipBadge.h"
#include "engine/actions/Actions.h"

namespace {

enum Words { Shop = 500027, TimesLeft = 501535, BlackMarket = 501804 };

constexpr int kSceneTag = 615;
constexpr int kButtonOrder = 130;
constexpr auto kLeft = engine::HorizontalAlignment::Left;

}  // namespace

LoadingData* LoadingShopData::create() {
    return LoadingData::create(
        {.name = "LoadingShopData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-main"), spriteSheet("ui-cardform"),
                   spriteSheet("ui-rankpay"), serverRequest<RZ::LoadShopListResponse>(RZ::LoadShopListRequest{})},
         .view = makeScreen<RZShopLayer>(),
         .sceneTag = kSceneTag,
         .isPlace = true});
}

bool RZShopLayer::init() {
    return initNoneBottom(getLanguageText(Shop));
}

void RZShopLayer::build() {
    shopButton_->setVisible(false);
    addRechargeButton();
    addFoot();
    offersTab_ = addTab(TabSide::Left, Shop, [this] { show(Tab::Offers); });
    mysteryTab_ = addTab(TabSide::Right, BlackMarket, [this] { show(Tab::Mystery); });
    top_ = Layout(background_.get()).under(offersTab_).y;
    show(Tab::Offers);
    listenToMysteryShop();
    // What comes on sale doesn't say how many the player may buy.
    hear([](const RZ::UpdateShopResponse& update) {
        if (!RZ::shop().getShopUserDataById(update.shopId)->isUndercarriage) RZ::sendMsg(RZ::LoadShopListRequest{});
    });
}

void RZShopLayer::addRechargeButton() {
    using namespace engine;
    const auto [width, height] = getContentSize();
    auto* button = createButton({.frame = "btn_pay.png"},
                                [this] { LoadingLayer::showSingleLayer(LoadingPayInfoData::create(), this); });
    button->setAnchorPoint(1, 1);
    button->setPosition((width + background_->getContentSize().width) / 2, height * 0.995f);
    addChild(button, kButtonOrder);
    button->runAction(RepeatForever::create(Sequence::create(
        JumpBy::create(0.5f, {}, button->getContentSize().height * 0.1f, 2), DelayTime::create(3.5f))));

    addTwinkle(button);
}

void RZShopLayer::addFoot() {
    const Layout page(background_.get());
    engine::Node* bar = page.picture("main_bottombar.png", {0.5f, 0}, {0.5f, 0});
    bar->setScaleY(0.75f);
    bottom_ = page.on(bar, {0.5f, 0.8f}).y;
    const engine::Size panel = page.sizeOf("g_panel.png", {1.5f, 1});
    engine::Node* dollers = page.plate("value_bg.png", panel, {1, page.fromWidth(panel.width * 0.05f)}, {1, 0});
    showMoney(Layout(dollers), Money::UnionDollers, {.coinAt = 0.02f, .amountEnd = 0.98f, .font = kBoldFont});
    const float middle = page.on(dollers, {0, 0.5f}).y;
    showMoney(Layout(page.plate("value_bg.png", panel, {0.02f, middle}, {0, 0.5f})), Money::Gold);
    auto* badge = createButton({.frame = vipFrame(1)}, [] { LoadingLayer::pushScene(LoadingVipShowData::create()); });
    followOwnVip(page.add(badge, {0.5f, middle}));
}

void RZShopLayer::show(Tab tab) {
    offersTab_->setEnabled(tab != Tab::Offers);
    mysteryTab_->setEnabled(tab != Tab::Mystery);
    if (content_) content_->removeFromParent();
    content_ = engine::ColorLayer::create({100, 100, 100}, 100, background_->getContentSize());
    background_->addChild(content_.get(), -1);
    tab == Tab::Offers ? showOffers() : showMysteryShop();
}

// --- The offers that are always there

void RZShopLayer::showOffers() {
    const Layout page(content_.get());
    const auto [width, height] = content_->getContentSize();
    const auto read = [] {
        RZ::Records<RZShopUserData> offers = RZ::shop().shopItems;
        std::erase_if(offers, [](const auto& offer) { return offer->isUndercarriage; });
        return offers;
    };
    auto* list =
        createRecordList<RZShopUserData>({width * 0.96f, height * (top_ - bottom_ - 0.01f)}, height * 0.205f, read,
                                         [this](const Layout& row, RZShopUserData* offer) { fillRow(row, offer); });
    list->setEmptyText(nothingText(Tip::Nothing));
    page.add(list, {0.02f, bottom_}, {0, 0});
    addDownArrow(list, page);
}

void RZShopLayer::fillRow(const Layout& row, RZShopUserData* offer) {
    const GoodsRow plate(row, *offer);
    const RZShopInfoData& info = *offer->getCfgdata();
    addDescription(plate, offer->description);

    const Layout price(plate.plate("value_bg.png", {0.2f, 0.17f}, {0.13f, 0.16f}));
    price.picture("ico_lmb.png", {0.84f, 0.5f})->setScale(0.4f);
    price.text(std::to_string(info.getItemPrice()), {0.68f, 0.5f},
               {.font = kBoldFont, .size = 25, .color = engine::kWhite, .anchor = {1, 0.5f}});

    const int displayed = info.getDisplayItemID();
    if (info.getIsDisplayOwed() && RZ::bag().getItemUserDataById(displayed)->getItemType() != ItemType::Key) {
        const engine::Ref<RZItemUserData> item = RZ::bag().getItemUserDataById(displayed);
        follow(plate.text("", {0.83f, 0.8f}, {.font = kTitleFont, .size = 25}),
               [item] { return getLanguageText(Tip::Owned) + " " + std::to_string(RZ::Bag::countOf(*item)); });
    }
    follow(plate.text("", {GoodsRow::kTextStart, 0.08f},
                      {.font = kTitleFont, .size = 25, .color = {200, 20, 10}, .anchor = {0, 0}}),
           [offer] { return offer->allowTimes > 0 ? fillFormat(getLanguageText(TimesLeft), offer->allowTimes) : ""; });

    auto* buy = createButton({.title = getLanguageText(Tip::Buy), .stretch = 3.2f, .functionId = Function::Shop},
                             [offer] { LoadingLayer::pushLayer(LoadingBuyItemData::create(offer), true); });
    plate.add(buy, {0.965f, 0.42f}, {1, 0.5f});
    closeWhileAsked(buy, kPurchase, [offer] { return offer->allowTimes != 0; });
}

/// What stands behind a "#" is a remark.
void RZShopLayer::addDescription(const Layout& plate, const std::string& description) {
    constexpr engine::Color kRemark{150, 0, 250};
    const auto mark = description.find('#');
    constexpr float kTop = 0.71f, kBottom = 0.25f, kWidth = 0.43f;  // below stands how often it can be bought
    const auto add = [&](const std::string& text, float top, float height) {
        auto* label = plate.text(text, {GoodsRow::kTextStart, top},
                                 {.size = 25, .box = {kWidth, 0}, .horizontal = kLeft, .anchor = {0, 1}});
        const auto [width, all] = label->getParent()->getContentSize();
        keepReadable(label, {width * kWidth, all * height});
        return label;
    };
    if (mark == description.npos) return void(add(description, kTop, kTop - kBottom));
    const float middle = plate.under(add(description.substr(0, mark), kTop, (kTop - kBottom) * 0.6f)).y;
    add(description.substr(mark + 1), middle, middle - kBottom)->setColor(kRemark);
}
