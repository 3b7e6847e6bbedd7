/*
 * Shows one card in a popup whose form depends on `type_` and `actions_`. `build` either lays out
 * the compact question, or fills a scrolling part with values, skill and unions and puts buttons
 * below it. The values are followed, so the panels change with the card while the popup is open.
 * `hiddenByTraining_` collects the nodes of skill, unions and some buttons as they are made.
 * Confirming, removing and replacing leave the popup with different numbers from `Result`.
 */
#include "Views/cards/RZCardLayer.h"

#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZPropNumber.h"
#include "Component/cards/RZCPropSprite.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Tips.h"
#include "UserData/RZCardUnitedUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZSkillUserData.h"
#include "Utils/Colors.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Views/cards/CardTitle.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/text/BitmapLabel.h"

#include <algorithm>
#include <array>

using engine::Color;
using engine::Label;
using engine::Node;
using engine::Point;
using engine::Ref;

namespace {

enum Words {
    AreYouSure = 501202,
    NoSkill = 501401,
    CardLevel = 501402,
    SkillRate = 501403,
    Remove = 501404,
    Replace = 501405,
    Train = 501408,
    TooLowForServants = 501828
};

enum Result { kClosed = 1, kSeen = 21, kRemoved = 24, kReplaced = 25 };

constexpr int kLevelForServants = 20;
constexpr float kUpgradeSeconds = 5;

/// Lower edge and height of the scrolling part, as fractions of the panel's height.
constexpr float kWindowBottom = 0.16f, kWindowHeight = 0.67f;
/// Height of the scrolled content without the unions.
constexpr float kContentHeight = 0.68f;

constexpr Point kFirstButton{0.3f, 0.12f}, kSecondButton{0.7f, 0.12f}, kOnlyButton{0.5f, 0.12f};

constexpr Color kRed{255, 0, 0}, kGreen{0, 255, 0}, kGrey{64, 64, 64};
constexpr auto kLeft = engine::HorizontalAlignment::Left;
constexpr auto kMiddle = engine::VerticalAlignment::Center;

/// The values that the popup lists. Combat power is among them only for the player's own cards, since the server sends
/// it only for those.
RZCPropSprite::Records allValuesOf(const RZCardUserData& card, bool showsIncrease) {
    RZCPropSprite::Records records = RZCPropSprite::attributesOf(card, showsIncrease);
    if (card.combatPower > 0) {
        records.emplace_back("propico_cz.png", card.combatPower, showsIncrease ? card.addCombatPower : 0,
                             kCardPropertyCombatPower);
    }
    records.emplace_back("propico_jz.png", card.cost, 0, kCardPropertyCost);
    return records;
}

// The level must stay first: the compact form takes only the front record.
RZCPropSprite::Records levelOf(const RZCardUserData& card) {
    return {{getLanguageText(CardLevel), card.level, 0, card.levelMax, kCardPropertyLevel},
            {"propico_xp.png", card.exp, 0, card.expMax, kCardPropertyExp}};
}

// Compares feeds, not card objects, over five main places and five replacer places. Empty places
// are skipped.
bool stands(const RZQueueUserData& team, int feed) {
    for (const auto type : {RZQueueTypeEnum::MainCard, RZQueueTypeEnum::Replacer}) {
        for (int place = 0; place < 5; ++place) {
            const RZCardUserData* card = team.getCardByIndex(type, place);
            if (card && card->getFeed() == feed) return true;
        }
    }
    return false;
}

bool isOwned(int feed) {
    return std::ranges::any_of(RZ::player().cardUserDatas, [&](const auto& card) { return card->getFeed() == feed; });
}

// Shared by the two openers below. `actions` is empty for the plain popup; the presence of the
// optional, not of the functions in it, decides which buttons appear.
LoadingData* openerOf(Ref<RZCardUserData> card, CardViewTypeEnum type, Ref<RZQueueUserData> team,
                      std::optional<LoadingCardData::PlaceActions> actions) {
    return LoadingData::create(
        {.name = "LoadingCardData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay")},
         .view = makeScreen<RZCardLayer>(std::move(card), type, std::move(team), std::move(actions))});
}

}  // namespace

LoadingData* LoadingCardData::create(Ref<RZCardUserData> card, CardViewTypeEnum type, Ref<RZQueueUserData> team) {
    return openerOf(std::move(card), type, std::move(team), {});
}

LoadingData* LoadingCardData::create(Ref<RZCardUserData> card, PlaceActions actions, Ref<RZQueueUserData> team) {
    return openerOf(std::move(card), kCardViewInfo, std::move(team), std::move(actions));
}

bool RZCardLayer::init() {
    // A null card fails here, before its name is read, so `build` can count on `card_`.
    return card_ && RZBaseLayer::init(card_->getName());
}

void RZCardLayer::build() {
    const Layout panel(background_.get());
    panel.move(titleLabel_.get(), {0.5f, 0.89f});
    CardTitle(background_.get(), titleLabel_.get()).show(*card_);
    if (type_ == kCardViewCompact) return buildCompact(panel);
    addProfession(panel, titleLabel_.get(), *card_);
    addContent();
    addButtons();
    if (type_ != kCardViewUpgraded) return;
    scheduleOnce(
        "seen", [this](float) { doLeave(kClosed); }, kUpgradeSeconds);
}

void RZCardLayer::buildCompact(const Layout& panel) {
    panel.add(RZTeamCardSprite::create(card_.get(), 0.85f, true), {0.34f, 0.57f});
    auto* values =
        panel.add(RZCPropSprite::createWithData("prop5_border.png", RZCPropSprite::attributesOf(*card_), {0.9f, 1}),
                  {0.76f, 0.51f});
    const engine::Size level{values->getContentSize().width,
                             panel.sizeOf("prop_border.png").height * background_->getContentSize().height};
    panel.add(RZCPropSprite::createWithData("prop_border.png", level, {levelOf(*card_).front()}), {0.76f, 0.71f});
    if (const auto& skill = card_->skill) {
        panel.text(skill->getName(), {0.5f, 0.355f}, {.size = 40});
        panel.text(skill->getDesc(), {0.5f, 0.26f}, {.size = 40, .box = {0.8f, 0.12f}, .vertical = kMiddle});
    }
    panel.text(getLanguageText(AreYouSure), {0.5f, 0.17f}, {.size = 36});
    // The buttons stand a little lower here, to leave room for the question.
    constexpr Point kLower{0, -0.01f};
    panel.add(createCloseButton({.title = getLanguageText(Tip::Cancel), .stretch = 4.5f}), kFirstButton + kLower);
    panel.add(createLeaveButton(Tip::Confirm, 4.5f, kSeen), kSecondButton + kLower);
}

void RZCardLayer::addContent() {
    const engine::Size page = background_->getContentSize();
    // The unions come first because their height decides how tall the content is. On a panel 1000
    // high with unions of 200, the content is 680 + 200 = 880 high.
    Node* unions = createUnions();
    const float below = unions ? unions->getContentSize().height : 0;
    auto* content = Node::create();
    content->setContentSize({page.width, page.height * kContentHeight + below});
    // This node has the panel's size, so that all positions on it are fractions of the panel.
    auto* values = Node::create();
    values->setContentSize(page);
    // Lifts the values above the space for the unions, so their fractions are the same with and
    // without unions. The empty upper part of this node sticks out of the content.
    values->setPosition(0, below);
    content->addChild(values);
    addValues(Layout(values));
    const Node* skill = addSkill(Layout(values));
    // Moves the panel of the unions down to the lower edge of the visible part, so the player sees it only after
    // scrolling.
    constexpr Point kLower{0, kWindowHeight - kContentHeight};
    // The skill's plate ends at 0.25 - 0.23 = 0.02. The shift of -0.01 puts the top of the unions
    // at 0.01, which is where the visible part begins before scrolling: 0.68 - 0.67.
    if (unions) Layout(values).add(unions, Layout(values).under(skill) + kLower, {0.5f, 1});

    scrollView_ = engine::ScrollView::create({page.width, page.height * kWindowHeight}, content);
    scrollView_->setDirection(engine::ScrollDirection::Vertical);
    scrollView_->setPosition(0, page.height * kWindowBottom);
    // Offsets count from the lower edge, so the top of the content shows at the smallest one: 670
    // - 880 = -210 for a panel 1000 high with unions of 200.
    scrollView_->setContentOffset(scrollView_->minContainerOffset());
    scrollView_->setTouchEnabled(unions != nullptr);
    background_->addChild(scrollView_.get());
}

void RZCardLayer::addValues(const Layout& values) {
    const bool showsIncrease = type_ == kCardViewUpgraded;
    auto* all = values.add(RZCPropSprite::createWithData("prop7_border.png", allValuesOf(*card_, showsIncrease)),
                           {0.735f, 0.27f}, {0.5f, 0});
    // The first lambda reads the values to follow, the second fills the panel anew. They hold the
    // card itself instead of `this`, so they don't depend on the layer.
    follow(
        all,
        [card = card_] {
            return std::array{card->HP,           card->attack, card->defense,
                              card->intelligence, card->agile,  card->combatPower};
        },
        [card = card_, showsIncrease](RZCPropSprite* panel, const auto&) {
            panel->updateDatas(allValuesOf(*card, showsIncrease));
        });

    const auto [width, height] = all->getContentSize();
    auto* level = values.add(RZCPropSprite::createWithData("prop_box.png", {width, height * 0.3f}, levelOf(*card_)),
                             {0.735f, 0.63f});
    follow(
        level,
        [card = card_] {
            return std::array{card->level, card->levelMax, card->exp, card->expMax};
        },
        [card = card_](RZCPropSprite* panel, const auto&) { panel->updateDatas(levelOf(*card)); });

    // A popup with place actions also has the type `kCardViewInfo`, so `actions_` must be asked as
    // well. With the health bar at 0.26, the picture moves up to 0.302.
    const bool showsHealth = type_ != kCardViewInfo || actions_;
    values.add(RZTeamCardSprite::create(card_.get(), 0.73f, true), {0.29f, showsHealth ? 0.302f : 0.26f}, {0.5f, 0});
    if (!showsHealth) return;
    auto* health = RZPropNumber::create("hp_bg.png", "hp_bar2.png", "", kPropNumberBar, card_->HP);
    health->setLabelType(kPropNumberValue);
    values.add(health, {0.29f, 0.26f}, {0.5f, 0});
    follow(
        health, [card = card_] { return std::pair(card->currentHP, card->HP); },
        [](RZPropNumber* bar, const auto& now) { bar->setValue(now.first, now.second); });
}

Node* RZCardLayer::addSkill(const Layout& values) {
    Node* plate = values.plate("prop_box.png", {0.86f, 0.23f}, {0.5f, 0.25f}, {0.5f, 1});
    hiddenByTraining_.emplace_back(plate);
    const Layout box(plate);
    const RZSkillUserData* skill = card_->skill.get();
    // A card without a skill and one with an unbound skill look the same. The plate is returned in
    // every case, because the unions are hung below it.
    if (!skill || !skill->getCfgdata()->isBound()) {
        box.add(RZLabelTTF::createCaption(getLanguageText(NoSkill), 30), {0.5f, 0.565f});
        return plate;
    }
    const Node* icon = box.picture("ico_skill.png", {0.02f, 0.98f}, {0, 1});
    box.add(RZLabelTTF::createCaption(skill->getName(), 30, getGoldColor()), box.on(icon, {1.1f, 0.5f}), {0, 0.5f});

    const auto addRow = [&](float height, int caption, const std::string& value) {
        // Turns a width on the panel into one on the box, which takes 0.86 of the panel: 0.76 /
        // 0.86 of the box is 0.76 of the panel.
        const Layout row(box.plate("prop_border.png", {0.76f / 0.86f, 0}, {0.5f, height}));
        row.add(RZLabelTTF::createCaption(getLanguageText(caption), 25), {0.03f, 0.5f}, {0, 0.5f});
        row.add(engine::BitmapLabel::create(value, getMainNum24FontPath()), {0.28f, 0.5f}, {0, 0.5f})
            ->setColor(engine::kBlack);
        return row;
    };
    // The server sends the skill's level only for the player's own cards.
    const bool isLearned = skill->levelMax > 0;
    constexpr Color kReadableGreen{0, 128, 0};
    // Without a level the text gets the room of the two rows too: 0.7 of the box's height instead
    // of 0.27.
    box.text(skill->getDesc(), {0.5f, isLearned ? 0.15f : 0.4f},
             {.size = 25,
              .color = kReadableGreen,
              .box = {0.8f / 0.86f, isLearned ? 0.27f : 0.7f},
              .horizontal = kLeft,
              .vertical = kMiddle});
    if (!isLearned) return plate;
    const Layout level = addRow(0.6f, CardLevel, intToString(skill->level) + "/" + intToString(skill->levelMax));
    // One more than `expMax` keeps the bar's end above 0 when `expMax` is 0, and keeps the bar
    // short of full: 99 of 99 shows as 99 of 100.
    auto* exp = RZPropNumber::create("xp_bg.png", "xp_bar.png", "", kPropNumberBar, skill->expMax + 1);
    exp->setValue(skill->exp);
    level.add(exp, {0.97f, 0.5f}, {1, 0.5f});
    level.picture("propico_xp.png", level.on(exp, {-0.02f, 0.5f}), {1, 0.5f});
    addRow(0.38f, SkillRate, intToString(skill->stuntRate) + "%");
    return plate;
}

/// The panel is as high as its texts. Null without unions.
Node* RZCardLayer::createUnions() {
    if (card_->cardUniteds.empty()) return nullptr;
    const float width = background_->getContentSize().width;
    auto* caption = RZLabelTTF::createCaption("组合加成", 30, getGoldColor());
    const float margin = caption->getContentSize().height / 4;
    auto* unions = engine::NineSliceSprite::createWithSpriteFrameName("prop_box.png");
    float height = margin;
    // Stacks the texts from the lower edge upwards, so the first union ends up lowest. `height` is
    // where the next text starts.
    for (const auto& each : card_->cardUniteds) {
        const RZCardUnitedData& row = *each->getCfgdata();
        const Color color = colorOf(row);
        // Bright green is unreadable on light ground without an outline.
        const float outline = color == kGreen ? 1 : 0;
        auto* text = RZLabelTTF::createWithStrokeSize(row.getDescription(), kTextFont, scaledFontSize(25), color,
                                                      engine::kBlack, outline);
        text->setAlignment(kLeft, engine::VerticalAlignment::Top);
        // Height 0 lets the label grow with its wrapped lines. The width must be set before the
        // height is read below, or the text would count as unwrapped.
        text->setDimensions({width * 0.82f, 0});
        text->setAnchorPoint(0, 0);
        text->setPosition(width * 0.02f, height);
        unions->addChild(text);
        height += text->getContentSize().height;
    }
    // The margin is a quarter of the caption's height, so 7 margins are the caption and three
    // gaps. The size must be set before the head is placed, since the head's position is a
    // fraction of it.
    unions->setPreferredSize({width * 0.86f, height + 7 * margin});
    const Layout box(unions);
    const Layout head(box.plate("prop_border.png", {0.76f / 0.86f, 0},
                                {0.5f, 1 - margin / unions->getContentSize().height}, {0.5f, 1}));
    const Node* icon = head.picture("ico_united.png", {0.02f, 0.5f}, {0, 0.5f});
    head.add(caption, head.on(icon, {1.1f, 0.5f}), {0, 0.5f});
    hiddenByTraining_.emplace_back(unions);
    return unions;
}

Color RZCardLayer::colorOf(const RZCardUnitedData& united) const {
    const std::vector<int> feeds = splitToNumbers(united.getUnitID(), ',');
    // `all_of` is true for an empty list, so that case is caught first. Grey means an empty list
    // or a card that isn't owned, green that all are owned, and red that all also stand in
    // `team_`; without a team nothing turns red.
    if (feeds.empty() || !std::ranges::all_of(feeds, isOwned)) return kGrey;
    const bool isComplete = team_ && std::ranges::all_of(feeds, [&](int feed) { return stands(*team_, feed); });
    return isComplete ? kRed : kGreen;
}

void RZCardLayer::addButtons() {
    const Layout panel(background_.get());
    const auto add = [&](int title, Point at, auto pressed) {
        const float stretch = at == kOnlyButton ? 6 : 4.5f;
        return panel.add(createButton({.title = getLanguageText(title), .stretch = stretch}, pressed), at);
    };
    // The buttons of the place actions stand in for all others, so this popup has neither a
    // confirm button nor training.
    if (actions_) {
        // Here the callback runs before the popup leaves, unlike in `replaceCard`. An empty
        // function is allowed; the popup then only leaves.
        add(Remove, kFirstButton, [this] {
            if (actions_->remove) actions_->remove(card_.get());
            doLeave(kRemoved);
        });
        add(Replace, kSecondButton, [this] { replaceCard(); })->setEnabled(!card_->isMainCard);
        return;
    }
    const bool isTrained = type_ == kCardViewOwn && !card_->isDrillMaster();
    hiddenByTraining_.emplace_back(
        add(Tip::Confirm, isTrained ? kSecondButton : kOnlyButton, [this] { doLeave(kSeen); }));
    if (!isTrained) return;
    hiddenByTraining_.emplace_back(add(Train, kFirstButton, [this] { showTraining(); }));
    addServantsButton();
}

/// Closes the popup before `replace` runs, since `replace` may open another page.
void RZCardLayer::replaceCard() {
    // `doLeave` may release the layer, but `actions_` and `card_` are read after it. `keeper`
    // keeps them alive until the end.
    const Ref<RZCardLayer> keeper(this);
    leaveAnimation_ = Leaving::AtOnce;
    doLeave(kReplaced);
    if (actions_->replace) actions_->replace(card_.get());
}

void RZCardLayer::addServantsButton() {
    // Cards of quality 1 get no button at all; a card that is a servant itself shows the button
    // disabled.
    if (card_->quality <= 1) return;
    auto* button = createButton({.frame = "red_circle.png"}, [this] { showServants(); });
    Layout(button).picture("servant.png", {0.5f, 0.5f});
    button->setEnabled(!card_->isServant);
    Layout(background_.get()).add(button, {0.1f, 0.83f});
}

void RZCardLayer::showServants() {
    // The button stays active for low cards, so that a press can tell the reason. Level 19 gets
    // the text, level 20 opens the popup.
    if (card_->level < kLevelForServants)
        return showFloatingText(getLanguageText(TooLowForServants), background_.get());
    LoadingLayer::showSingleLayer(LoadingRetinueLayerData::create(card_), this);
}
