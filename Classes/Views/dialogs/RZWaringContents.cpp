// What the dialog shows, kind by kind.

#include "Component/Buttons.h"
#include "Component/ItemCells.h"
#include "Component/RZLabelTTF.h"
#include "Component/Stack.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "UserData/RZFormationUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Colors.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/dialogs/ThingInfo.h"

using engine::Color;
using engine::Label;
using engine::Node;

namespace {

constexpr float kTitleHeight = 0.85f, kTitleWidth = 0.5f;
constexpr float kLineWidth = 0.8f;  ///< of the panel, for what stands on one line
constexpr int kBalance = 502056, kSpends = 501303, kGains = 501304;
constexpr int kRank = 502057, kRankReward = 502058;
constexpr Color kBrown{41, 14, 0}, kRed{255, 0, 0}, kDarkRed{180, 13, 13};
constexpr auto kLeft = engine::HorizontalAlignment::Left;
constexpr auto kMiddle = engine::VerticalAlignment::Center;

}  // namespace

void RZWaringLayer::initWaring() {
    const Layout panel = useSmallPanel(content_.title);
    panel.text(content_.message, {0.5f, 0.5f},
               {.font = kTitleFont, .box = {0.75f, 0.5f}, .horizontal = kLeft, .vertical = kMiddle});
    initButtonPanel(content_.okButton, 0.2f);
}

void RZWaringLayer::initNoEnergy() {
    const Layout panel = useLargePanel();
    const auto* item = dynamic_cast<RZItemUserData*>(content_.data.get());
    panel.text(content_.message, {0.5f, 0.775f},
               {.font = kBoldFont, .box = {0.75f, item ? 0.16f : 0.4f}, .anchor = {0.5f, 1}});
    if (item) {
        Node* cell = panel.add(createItemCellByType(*item, {.scale = 1.76f}), {0.5f, 0.5f});
        const float countHeight = panel.under(cell).y;
        cell->setScale(0.8f);
        panel.picture("item_numico.png", {0.4f, countHeight});
        panel.picture("item_x.png", {0.5f, countHeight});
        panel.text(intToString(item->count), {0.6f, countHeight}, {.font = kBoldFont, .size = 40});
    }
    initButtonPanel(item && item->count < 1 ? getLanguageText(Tip::Buy) : content_.okButton, 0.15f);
}

void RZWaringLayer::initInformation() {
    const Layout panel = useSmallPanel(content_.title);
    const bool hasMessage = !content_.message.empty();
    const bool showsBalance = content_.kind == kWarningCostWithBalance;
    if (showsBalance) {
        const int balance = paysUnionDollers() ? RZ::player().unionDoller : RZ::player().coin;
        addPrice(getLanguageText(kBalance), balance, 0.75f);
    }
    if (content_.payCoin > 0) {
        addPrice(getLanguageText(content_.isIncome ? kGains : kSpends), content_.payCoin, showsBalance ? 0.65f : 0.75f);
    }
    panel.text(content_.message, {0.5f, 0.47f}, {.color = kRed, .box = {0.75f, 0.19f}, .vertical = kMiddle});
    panel.text(content_.question,
               {0.5f, !showsBalance ? 0.64f
                      : hasMessage  ? 0.34f
                                    : 0.42f},
               {.font = kTitleFont, .box = {kLineWidth, 0.08f}, .vertical = kMiddle});
    initButtonPanel(content_.okButton, 0.22f);
}

void RZWaringLayer::addPrice(const std::string& caption, int price, float height) {
    const Layout row(Layout(background_.get()).picture("payval_panel.png", {0.5f, height}));
    row.text(caption, {0.06f, 0.5f}, {.font = kTitleFont, .color = getGoldColor(), .anchor = {0, 0.5f}});
    Node* coin = row.picture(paysUnionDollers() ? "ico_lmb.png" : "ico_g.png", {0.96f, 0.5f}, {1, 0.5f});
    coin->setScale(0.75f);
    row.text(intToString(price), {0.84f, 0.5f}, {.font = kNumberFont, .color = engine::kWhite, .anchor = {1, 0.5f}});
}

void RZWaringLayer::initFormation() {
    const Layout panel = useLargePanel();
    if (const auto* formation = dynamic_cast<RZFormationUserData*>(content_.data.get())) {
        panel.text(formation->getName(), {0.5f, 0.72f}, {.font = kBoldFont, .width = kLineWidth});
        panel.picture(formation->getCfgdata()->getResName(), {0.5f, 0.6f});
    }
    panel.text(content_.message, {0.5f, 0.3f}, {.font = kBoldFont, .box = {0.75f, 0.27f}});
    initButtonPanel(content_.okButton, 0.15f);
}

void RZWaringLayer::initUseKnightFormation() {
    const Layout panel = useSmallPanel(content_.title);
    addCloseButton();
    panel.text(content_.message, {0.5f, kTitleHeight - panel.fromWidth(0.1f)},
               {.size = 25, .color = kDarkRed, .box = {kLineWidth, 0.08f}, .vertical = kMiddle});
    if (const auto* item = dynamic_cast<RZItemUserData*>(content_.data.get())) {
        const bool isForSale = content_.kind == kWarningBuyKnightCard;
        const Label* name = addItem(*item, isForSale ? 0.615f : 0.58f);
        if (isForSale) {
            panel.text(intToString(item->getCfgdata()->getItemPrice()) + getLanguageText(Tip::UnionDollers),
                       panel.under(name), {.font = kTitleFont, .color = kBrown, .anchor = {0.5f, 1}});
        }
    }
    panel.text(content_.question, {0.5f, 0.33f}, {.color = kBrown, .box = {kLineWidth, 0.1f}, .vertical = kMiddle});
    if (!content_.cancelButton.empty()) {
        const bool buys = content_.kind == kWarningBuyKnightCard;
        auto* confirm = createButton({.title = getLanguageText(Tip::Confirm), .stretch = 4},
                                     [this, buys] { buys ? buyKnightCard() : useKnightCard(); });
        panel.add(confirm, {0.5f, 0.2f});
        closeWhileAsked(confirm, buys ? kPurchase : kItemUse);
    }
    // Also when the answer was lost, and the bag tells later: nobody shall pay a second time.
    const auto orders = [] { return RZ::bag().getItemUserDataById(Item::KnightOrder)->count; };
    follow(
        this, [orders, before = orders()] { return orders() != before; },
        [](RZWaringLayer* dialog, bool hasChanged) {
            if (hasChanged) dialog->doLeave(Closing::Cancelled);
        });
}

void RZWaringLayer::initRewardItemFormation() {
    const Layout panel = useSmallPanel(content_.title);
    const auto fill = [this](int tip) { return fillFormat(getLanguageText(tip), content_.message); };
    const Node* rank = panel.add(
        RZLabelTTF::createWithStrokeSize(fill(kRank), kTextFont, scaledFontSize(25), getGoldColor(), kDarkRed, 1),
        {0.5f, kTitleHeight - panel.fromWidth(0.1f)});
    panel.text(fill(kRankReward), panel.under(rank),
               {.size = 25, .color = kBrown, .box = {0.8f, 0}, .anchor = {0.5f, 1}});
    if (const auto* item = dynamic_cast<RZItemUserData*>(content_.data.get())) addItem(*item, 0.55f);
    panel.text(content_.question, {0.5f, 0.345f}, {.color = kBrown, .box = {kLineWidth, 0.1f}, .vertical = kMiddle});
    initButtonPanel(content_.okButton, 0.22f);
}

Label* RZWaringLayer::addItem(const RZItemUserData& item, float height) {
    const Layout panel(background_.get());
    const Node* cell = panel.add(createItemCellByType(item), {0.5f, height});
    return panel.text(item.name, panel.under(cell), {.color = kBrown, .width = kLineWidth, .anchor = {0.5f, 1}});
}

void RZWaringLayer::initNoUnionDoller() {
    const Layout panel = useSmallPanel(content_.title);
    panel.text(content_.message, {0.5f, 0.5f}, {.color = kDarkRed, .box = {0.8f, 0.3f}, .horizontal = kLeft});
    initButtonPanel(content_.okButton, 0.22f);
}

void RZWaringLayer::initWithInviteData(const RZInviteAwardUserData& award) {
    const Layout panel = useSmallPanel("邀请码活动奖励");
    panel.picture("yellow_title_bg.png", {0.25f, 0.77f});
    panel.picture("yellow_title_bg.png", {0.75f, 0.77f})->setRotation(180);
    std::vector<Node*> cells;
    for (const auto& reward : award.encorageItemData) {
        cells.push_back(createItemCell(*reward, {.border = CellBorder::None, .scale = 1.2f, .count = reward->count},
                                       whenPressed(tellOf(*reward, this))));
    }
    panel.add(createLine(background_->getContentSize().width * kLineWidth, cells), {0.5f, 0.5f});
    addConfirmButton({.title = "领取", .stretch = 7.2f}, {0.5f, 0.2f});
    addCloseButton();
}

// --- What they share

Layout RZWaringLayer::useLargePanel() {
    titleLabel_->setString(content_.title);
    titleLabel_->setColor(engine::kBlack);
    return Layout(background_.get());
}

Layout RZWaringLayer::useSmallPanel(const std::string& title) {
    background_->removeFromParent();
    closeButton_ = nullptr;
    background_ = engine::Sprite::create(getResourcePath("scardbg.png"));
    Layout(this).add(background_.get(), {0.5f, 0.5f});
    const Layout panel(background_.get());
    titleLabel_ = panel.text(title, {0.5f, kTitleHeight}, {.font = kTitleFont, .size = 40, .width = kTitleWidth});
    return panel;
}

void RZWaringLayer::initButtonPanel(const std::string& confirmTitle, float height) {
    const std::string& refuseTitle = content_.cancelButton;
    if (refuseTitle.empty()) {
        if (confirmTitle.empty() && !closeButton_) addCloseButton();
        if (!confirmTitle.empty()) addConfirmButton({.title = confirmTitle, .stretch = 6}, {0.5f, height});
        return;
    }
    addRefuseButton({.title = refuseTitle, .stretch = 4}, {0.28f, height});
    if (!confirmTitle.empty()) addConfirmButton({.title = confirmTitle, .stretch = 4}, {0.72f, height});
}

void RZWaringLayer::addRefuseButton(const ButtonStyle& style, engine::Point at) {
    Layout(background_.get()).add(createCloseButton(style), at);
}

void RZWaringLayer::addConfirmButton(const ButtonStyle& style, engine::Point at) {
    Layout(background_.get()).add(createButton(style, [this] { confirm(); }), at);
}

void RZWaringLayer::addCloseButton() {
    closeButton_ = Layout(background_.get()).add(createCloseButton({.frame = "btn_close.png"}), {0.87f, 0.9f});
}
