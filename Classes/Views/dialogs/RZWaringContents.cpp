// The layouts of the dialog, one for each kind.

#include "Component/Buttons.h"
#include "Component/ItemCells.h"
#include "Component/MoneyPanel.h"
#include "Component/RZLabelTTF.h"
#include "Data/Tips.h"
#include "Protocol/LoadAllianceRankResponse.h"
#include "Protocol/PayResultResponse.h"
#include "Protocol/UpdateContainerItemResponse.h"
#include "UserData/Arena.h"
#include "UserData/RZFormationUserData.h"
#include "UserData/RZInviteAwardUserData.h"
#include "UserData/RZItemUserData.h"
#include "Utils/Colors.h"
#include "Utils/Text.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/dialogs/ThingInfo.h"

using engine::Color;
using engine::Label;
using engine::Node;

namespace {

// A fraction of the panel's height. Layouts place their first text below it, at a distance taken
// from the panel's width.
constexpr float kTitleHeight = 0.85f;
/// width of a text that stands on a single line, as a fraction of the panel's width
constexpr float kLineWidth = 0.8f;
// The right edge of the coin in a currency row, as a fraction of the row's width, and the coin's
// scale. The place of the price is calculated from both, so it follows when they change.
constexpr float kCoinEnd = 0.96f, kCoinScale = 0.75f;
constexpr int kBalance = 502056, kSpends = 501303, kGains = 501304;
// Texts with a placeholder, which `initRewardItemFormation` fills with the dialog's message.
constexpr int kRank = 502057, kRankReward = 502058;
constexpr Color kBrown{41, 14, 0}, kDarkRed{180, 13, 13}, kKnightRed{183, 13, 13};
constexpr auto kLeft = engine::HorizontalAlignment::Left;
constexpr auto kMiddle = engine::VerticalAlignment::Center;

}  // namespace

void RZWaringLayer::initWaring() {
    const Layout panel(background_.get());
    panel.text(content_.message, {0.5f, 0.5f},
               {.font = kTitleFont, .box = {0.75f, 0.5f}, .horizontal = kLeft, .vertical = kMiddle});
    initButtonPanel(content_.okButton, 0.2f);
}

void RZWaringLayer::initNoEnergy() {
    const Layout panel(background_.get());
    // Null if the dialog has no data or data of another type. Then only the message and the
    // buttons appear.
    const auto* item = dynamic_cast<RZItemUserData*>(content_.data.get());
    panel.text(content_.message, {0.5f, 0.64f}, {.font = kBoldFont, .box = {0.75f, 0.27f}});
    if (item) {
        Node* cell = panel.add(createItemCellByType(*item, {.scale = 1.76f}), {0.5f, 0.5f});
        // Taken before `setScale`, so that the smaller scale of the cell doesn't change where the
        // count stands. Keep this order.
        const float countHeight = panel.under(cell).y;
        cell->setScale(0.8f);
        panel.picture("item_numico.png", {0.4f, countHeight});
        panel.picture("item_x.png", {0.5f, countHeight});
        panel.text(intToString(item->count), {0.6f, countHeight}, {.font = kBoldFont, .size = 40});
    }
    // With a count of 0 there is nothing to use, so the button offers to buy. Without an item, it
    // keeps the caller's title.
    initButtonPanel(item && item->count < 1 ? getLanguageText(Tip::Buy) : content_.okButton, 0.15f);
}

// Serves both kinds with a price. Only `kWarningCostWithBalance` adds the balance, in the row
// above the price and in the same currency.
void RZWaringLayer::initInformation() {
    const Layout panel(background_.get());
    const bool hasMessage = !content_.message.empty();
    const bool showsBalance = content_.kind == kWarningCostWithBalance;
    const char* coin = coinFrameOf(content_.payType);
    const Layout::TextLook amount{.font = kNumberFont, .color = engine::kWhite, .anchor = {1, 0.5f}};
    if (showsBalance) {
        const Layout row = addCurrencyRow(kBalance, kTitleFont, 0.75f);
        // The amount is anchored at its right end, so longer numbers grow to the left, away from
        // the coin. If the coin is 0.1 of the row wide, the balance ends at 0.88, and the price
        // below ends at 0.96 - 0.075 = 0.885.
        row.text(intToString(RZ::getBalance(content_.payType)), {1 - row.sizeOf(coin).width * 1.2f, 0.5f}, amount);
    }
    // A price of 0 leaves out the whole row, not just the number.
    if (content_.payCoin > 0) {
        const Layout row = addCurrencyRow(content_.isIncome ? kGains : kSpends, kNumberFont, 0.65f);
        row.text(intToString(content_.payCoin), {kCoinEnd - row.sizeOf(coin).width * kCoinScale, 0.5f}, amount);
    }
    panel.text(content_.message, {0.5f, 0.47f}, {.color = kWarningRed, .box = {0.75f, 0.19f}, .vertical = kMiddle});
    // Below a balance, the question makes room for the message, whose box reaches from 0.375 to
    // 0.565 of the height. At 0.42 the question would lie inside that box, so it moves down to
    // 0.34 if there is a message.
    panel.text(content_.question,
               {0.5f, !showsBalance ? 0.64f
                      : hasMessage  ? 0.34f
                                    : 0.42f},
               {.font = kTitleFont, .box = {kLineWidth, 0.08f}, .vertical = kMiddle});
    initButtonPanel(content_.okButton, 0.22f);
}

Layout RZWaringLayer::addCurrencyRow(int caption, const char* font, float y) {
    // The row's picture becomes a layout of its own: places within it are fractions of the row,
    // not of the panel. The caller gets this layout and can put its amount in the same
    // coordinates.
    const Layout row(Layout(background_.get()).picture("payval_panel.png", {0.5f, y}));
    row.text(getLanguageText(caption), {0.06f, 0.5f}, {.font = font, .color = getGoldColor(), .anchor = {0, 0.5f}});
    row.picture(coinFrameOf(content_.payType), {kCoinEnd, 0.5f}, {1, 0.5f})->setScale(kCoinScale);
    return row;
}

void RZWaringLayer::initFormation() {
    const Layout panel(background_.get());
    // Data of another type counts as missing: the name and the picture are left out, but the
    // message and the buttons still appear.
    if (const auto* formation = dynamic_cast<RZFormationUserData*>(content_.data.get())) {
        panel.text(formation->getName(), {0.5f, 0.72f}, {.font = kBoldFont, .width = kLineWidth});
        panel.picture(formation->getCfgdata()->getResName(), {0.5f, 0.6f});
    }
    panel.text(content_.message, {0.5f, 0.3f}, {.font = kBoldFont, .box = {0.75f, 0.27f}});
    initButtonPanel(content_.okButton, 0.15f);
}

// Serves both the use and the purchase of a knight's order. `isForSale` decides about the item's
// height, the price, the action of the button and the question that blocks it. The cross is there
// in both cases.
void RZWaringLayer::initUseKnightFormation() {
    const Layout panel(background_.get());
    const bool isForSale = content_.kind == kWarningBuyKnightCard;
    addCloseButton();
    panel.text(content_.message, {0.5f, kTitleHeight - panel.fromWidth(0.1f)},
               {.size = 25, .color = kKnightRed, .box = {kLineWidth, 0.08f}, .vertical = kMiddle});
    if (const auto* item = dynamic_cast<RZItemUserData*>(content_.data.get())) {
        const Label* name = addItem(*item, isForSale ? 0.6f : 0.5f);
        // The price comes from the configured shop data. Without a row for the offer, the item
        // appears without a price.
        const auto* offer = RZDataCache::sharedRZDataCache()->row<RZShopInfoData>(kKnightCardOffer);
        if (isForSale && offer) {
            panel.text(intToString(offer->getItemPrice()) + getLanguageText(Tip::UnionDollers), panel.under(name),
                       {.font = kTitleFont, .color = kBrown, .anchor = {0.5f, 1}});
        }
    }
    panel.text(content_.question, {0.5f, 0.3f}, {.color = kBrown, .box = {kLineWidth, 0.1f}, .vertical = kMiddle});
    // The title for refusing isn't shown here. It only decides whether there is a button to
    // confirm; if it is empty, the player can just close the dialog.
    if (!content_.cancelButton.empty()) {
        // The button bypasses `confirm`, so it neither runs `onConfirm_` nor closes the dialog.
        // That is left to the messages heard below.
        auto* confirm = createButton({.title = "确定", .stretch = 4}, [this, isForSale] {
            if (isForSale) {
                buyKnightCard();
            } else {
                useKnightCard();
            }
        });
        panel.add(confirm, {0.5f, 0.2f});
        // The key must be the one under which the button's action asks the server; otherwise a
        // second tap could ask again while the first question is open. The condition also blocks
        // the button while the ranking with the new challenges is awaited.
        disableWhileAsked(confirm, isForSale ? kPurchase : kItemUse, [] { return !isAsked(kNewChallenges); });
    }
    // When the bag changes, the player has used or bought the knight's order, so the dialog closes.
    hear([this](const RZ::UpdateContainerItemResponse&) { doLeave(Closing::Cancelled); });
    // On a new day, the player may have free challenges again. Then he doesn't need a knight's order.
    hear([this](const RZ::LoadAllianceRankResponse&) {
        // Reads the count from the arena's data, not from the response, so the arena must be up to
        // date before this runs. A ranking without challenges leaves the dialog open.
        if (RZ::arena().challengeTimes > 0) doLeave(Closing::Cancelled);
    });
}

void RZWaringLayer::initRewardItemFormation() {
    const Layout panel(background_.get());
    // The message isn't a sentence here, but the value that goes into both texts, the rank's line
    // and the reward's.
    const auto fill = [this](int tip) { return fillFormat(getLanguageText(tip), content_.message); };
    const Node* rank = panel.add(
        RZLabelTTF::createWithStrokeSize(fill(kRank), kTextFont, scaledFontSize(25), getGoldColor(), kDarkRed, 1),
        {0.5f, kTitleHeight - panel.fromWidth(0.1f)});
    // White text needs an outline to be readable on the bright panel.
    auto* reward = RZLabelTTF::createWithStrokeSize(fill(kRankReward), kTextFont, scaledFontSize(25), engine::kWhite,
                                                    engine::kBlack, 1);
    reward->setDimensions({background_->getContentSize().width * 0.8f, 0});
    reward->setAlignment(kLeft, engine::VerticalAlignment::Top);
    // Hangs from the line above by its top edge, so a reward text of several lines grows
    // downwards.
    panel.add(reward, panel.under(rank), {0.5f, 1});
    if (const auto* item = dynamic_cast<RZItemUserData*>(content_.data.get())) addItem(*item, 0.55f);
    panel.text(content_.question, {0.5f, 0.35f}, {.color = kBrown, .box = {kLineWidth, 0.1f}, .vertical = kMiddle});
    initButtonPanel(content_.okButton, 0.22f);
}

Label* RZWaringLayer::addItem(const RZItemUserData& item, float y) {
    const Layout panel(background_.get());
    const Node* cell = panel.add(createItemCellByType(item), {0.5f, y});
    // The name hangs from the cell by its top edge, so it follows the cell's size. The label is
    // returned so that a caller can hang more below it, as the price of a knight's order does.
    return panel.text(item.name, panel.under(cell), {.color = kBrown, .width = kLineWidth, .anchor = {0.5f, 1}});
}

void RZWaringLayer::initNoUnionDoller() {
    // The handler below keeps this plain pointer, so the label must stay in the panel as long as
    // the dialog hears messages.
    auto* message =
        Layout(background_.get())
            .text(content_.message, {0.5f, 0.5f}, {.color = kDarkRed, .box = {0.8f, 0.3f}, .horizontal = kLeft});
    // The message may say that the player lacks union dollars, which is no longer true when he has recharged.
    hear([message](const RZ::PayResultResponse& payment) {
        // A failed payment leaves the old message, which still holds. The dialog stays open in
        // both cases.
        if (payment.isSuccess) message->setString("充值成功");
    });
    initButtonPanel(content_.okButton, 0.22f);
}

void RZWaringLayer::initWithInviteData() {
    constexpr float kHead = 0.8f;
    const Layout panel(background_.get());
    // Moves the title that `init` has created down between the two ribbons. The right ribbon is
    // the left one's picture, turned by 180 degrees.
    panel.move(titleLabel_.get(), {0.5f, kHead});
    panel.picture("yellow_title_bg.png", {0.25f, kHead});
    panel.picture("yellow_title_bg.png", {0.75f, kHead})->setRotation(180);
    if (const auto* award = dynamic_cast<RZInviteAwardUserData*>(content_.data.get())) {
        // The left edge of the next cell, as a fraction of the panel's width. Cells are anchored
        // at their left edge and stand side by side: with a width of 0.2 each, they start at 0.05,
        // 0.25 and 0.45.
        float left = 0.05f;
        for (const auto& reward : award->encorageItemData) {
            const Node* cell = panel.add(
                createItemCell(*reward, {.border = CellBorder::None, .scale = 1.2f}, {this, infoAction(*reward, this)}),
                {left, 0.5f}, {0, 0.5f});
            left += panel.widthOf(cell);
        }
    }
    // Taking the reward runs `onConfirm_`; the cross closes the dialog without it.
    addConfirmButton({.title = "领取", .stretch = 7.2f}, {0.5f, 0.2f});
    addCloseButton({0.87f, kHead});
}

// --- Shared by several kinds

void RZWaringLayer::initButtonPanel(const std::string& confirmTitle, float y) {
    // The two titles choose the layout. One button to confirm stands wide in the middle; two
    // buttons stand at 0.28 and 0.72, with the refusal on the left. A refusal alone keeps its
    // place on the left.
    const std::string& refuseTitle = content_.cancelButton;
    if (refuseTitle.empty()) {
        // Without any button, the player needs a way out. A cross that is already there isn't
        // added twice.
        if (confirmTitle.empty() && !closeButton_) addCloseButton();
        if (!confirmTitle.empty()) addConfirmButton({.title = confirmTitle, .stretch = 6}, {0.5f, y});
        return;
    }
    addRefuseButton({.title = refuseTitle, .stretch = 4}, {0.28f, y});
    if (!confirmTitle.empty()) addConfirmButton({.title = confirmTitle, .stretch = 4}, {0.72f, y});
}

void RZWaringLayer::addRefuseButton(const ButtonStyle& style, engine::Point at) {
    Layout(background_.get()).add(createCloseButton(style), at);
}

void RZWaringLayer::addConfirmButton(const ButtonStyle& style, engine::Point at) {
    auto* button = createButton(style, [this] { confirm(); });
    button->setCosts();
    Layout(background_.get()).add(button, at);
}
