#include "Views/shop/RZShopLayer.h"

#include "Component/Follow.h"
#include "Component/RecordList.h"
#include "Data/Tips.h"
#include "Protocol/LoadShopListRequest.h"
#include "Protocol/LoadShopListResponse.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Shop.h"
#include "Utils/Text.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/shop/GoodsRow.h"
#include "Views/shop/Openers.h"
#include "Views/shop/Outcomes.h"
#include "Views/shop/VipBadge.h"
#include "engine/actions/Actions.h"

namespace {

constexpr int kSceneTag = 615;
constexpr int kButtonOrder = 130;
constexpr auto kLeft = engine::HorizontalAlignment::Left;

/// How much of a currency the player has.
void addBalance(const Layout& page, const std::string& icon, engine::Point at, engine::Point anchor,
                int RZRoleUserData::*balance) {
    const Layout panel(page.plate("value_bg.png", {0.3f, 0.045f}, at, anchor));
    panel.picture(icon, {0.02f, 0.5f}, {0, 0.5f})->setScale(0.75f);
    follow(panel.text("", {0.94f, 0.5f}, {.font = kBoldFont, .size = 25, .color = engine::kWhite, .anchor = {1, 0.5f}}),
           [balance] { return RZ::player().*balance; });
}

}  // namespace

LoadingData* LoadingShopData::create() {
    return LoadingData::create(
        {.name = "LoadingShopData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-main"), spriteSheet("ui-cardform"),
                   spriteSheet("ui-rankpay"), serverRequest<RZ::LoadShopListResponse>(RZ::LoadShopListRequest{})},
         .view = makeScreen<RZShopLayer>(),
         .sceneTag = kSceneTag});
}

bool RZShopLayer::init() {
    return initNoneBottom(getLanguageText(500027));
}

void RZShopLayer::build() {
    shopButton_->setVisible(false);
    addRechargeButton();
    addFoot();
    offersTab_ = addTab(Tab::Offers, 500027, {1.01f, 1});
    mysteryTab_ = addTab(Tab::Mystery, 501804, {-0.01f, 1});
    top_ = Layout(background_.get()).under(offersTab_).y;
    hearOfMysteryShop();
    show(Tab::Offers);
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

    Sprite* star = Layout(button).picture("btn_pay_star.png", {0.22f, 0.77f});
    star->runAction(RepeatForever::create(
        Sequence::create(ScaleTo::create(0.1f, 1), FadeIn::create(0.1f),
                         Spawn::create(RotateBy::create(0.5f, 180), ScaleTo::create(0.5f, 2), FadeOut::create(0.5f)),
                         DelayTime::create(1))));
}

void RZShopLayer::addFoot() {
    const Layout page(background_.get());
    engine::Node* bar = page.picture("main_bottombar.png", {0.5f, 0}, {0.5f, 0});
    bar->setScaleY(0.75f);
    bottom_ = page.on(bar, {0.5f, 0.8f}).y;
    const float middle = bottom_ * 0.45f;
    addBalance(page, "ico_g.png", {0.02f, middle}, {0, 0.5f}, &RZRoleUserData::coin);
    addBalance(page, "ico_lmb.png", {0.98f, middle}, {1, 0.5f}, &RZRoleUserData::unionDoller);
    auto* badge = createButton({.frame = vipFrame(1)}, [] { LoadingLayer::pushScene(LoadingVipShowData::create()); });
    followVipLevel(page.add(badge, {0.5f, middle}), [] { return RZ::player().VIP; });
    follow(
        badge, [] { return RZ::player().VIP > 0; }, &RZControlButton::setVisible);
}

RZControlButton* RZShopLayer::addTab(Tab tab, int titleTip, engine::Point anchor) {
    const Layout page(background_.get());
    const float top = 1 - topBar_->getContentSize().height * 0.9f / background_->getContentSize().height;
    return page.add(createButton({.frame = "tab_btn.png",
                                  .disabledFrame = "tab_btn_sel.png",
                                  .title = getLanguageText(titleTip),
                                  .stretch = 3.3f},
                                 [this, tab] { show(tab); }),
                    {0.5f, top}, anchor);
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
    const auto read = [] { return RZ::shop().shopItems; };
    auto* list =
        createRecordList<RZShopUserData>({width * 0.96f, height * (top_ - bottom_ - 0.01f)}, height * 0.205f, read,
                                         [this](const Layout& row, RZShopUserData* offer) { fillRow(row, offer); });
    page.add(list, {0.02f, bottom_}, {0, 0});
    addDownArrow(list, page);
    follow(
        page.text(getLanguageText(501703), {0.5f, 0.5f}, {.color = engine::kWhite}), [read] { return read().empty(); },
        &engine::Node::setVisible);
}

void RZShopLayer::fillRow(const Layout& row, RZShopUserData* offer) {
    const GoodsRow plate(row, *offer);
    const RZShopInfoData& info = *offer->getCfgdata();
    addDescription(plate, offer->description);

    const Layout price(plate.plate("value_bg.png", {0.2f, 0.17f}, {0.13f, 0.16f}));
    price.picture("ico_lmb.png", {0.84f, 0.5f})->setScale(0.4f);
    price.text(std::to_string(info.getItemPrice()), {0.68f, 0.5f},
               {.font = kBoldFont, .size = 25, .color = engine::kWhite, .anchor = {1, 0.5f}});

    constexpr int kKey = 7;
    const int displayed = info.getDisplayItemID();
    if (info.getIsDisplayOwed() && RZ::bag().getItemUserDataById(displayed)->getItemType() != kKey) {
        const engine::Ref<RZItemUserData> item = RZ::bag().getItemUserDataById(displayed);
        follow(plate.text("", {0.83f, 0.8f}, {.font = kTitleFont, .size = 25}),
               [item] { return getLanguageText(502055) + " " + std::to_string(item->count); });
    }
    follow(plate.text("", {GoodsRow::kTextStart, 0.08f},
                      {.font = kTitleFont, .size = 25, .color = {200, 20, 10}, .anchor = {0, 0}}),
           [offer] { return offer->allowTimes > 0 ? fillFormat(getLanguageText(501535), offer->allowTimes) : ""; });

    constexpr int kShopFunction = 70013002;
    auto* buy = createButton({.title = getLanguageText(500102), .stretch = 3.2f, .functionId = kShopFunction}, [offer] {
        LoadingLayer::pushLayer(LoadingBuyItemData::create(offer, reportPurchase), true);
    });
    plate.add(buy, {0.965f, 0.42f}, {1, 0.5f});
    follow(
        buy, [offer] { return offer->allowTimes != 0; }, &RZControlButton::setEnabled);
}

/// What stands behind a "#" is a remark.
void RZShopLayer::addDescription(const Layout& plate, const std::string& description) {
    constexpr engine::Color kRemark{150, 0, 250};
    const auto mark = description.find('#');
    const Layout::TextLook look{.size = 25, .box = {0.43f, 0}, .horizontal = kLeft, .anchor = {0, 1}};
    const engine::Node* text = plate.text(description.substr(0, mark), {GoodsRow::kTextStart, 0.71f}, look);
    if (mark == description.npos) return;
    plate.text(description.substr(mark + 1), {GoodsRow::kTextStart, plate.under(text).y}, look)->setColor(kRemark);
}
