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

// The window on the content, as parts of the panel, and the height of what is always there.
constexpr float kBottom = 0.17f, kTop = 0.785f;
constexpr float kValuesHeight = 0.595f;

constexpr Color kRed{200, 0, 0}, kGreen{0, 110, 20}, kGrey{64, 64, 64};
constexpr auto kLeft = engine::HorizontalAlignment::Left;
constexpr auto kMiddle = engine::VerticalAlignment::Center;

RZCPropSprite::Records allValuesOf(const RZCardUserData& card, bool showsIncrease) {
    RZCPropSprite::Records records = RZCPropSprite::attributesOf(card, showsIncrease);
    records.emplace_back("propico_cz.png", card.combatPower, showsIncrease ? card.addCombatPower : 0,
                         kCardPropertyCombatPower);
    records.emplace_back("propico_jz.png", card.cost, 0, kCardPropertyCost);
    return records;
}

RZCPropSprite::Records levelOf(const RZCardUserData& card) {
    return {{getLanguageText(CardLevel), card.level, 0, card.levelMax, kCardPropertyLevel},
            {"propico_xp.png", card.exp, 0, card.expMax, kCardPropertyExp}};
}

engine::BitmapLabel* numberOf(const std::string& text) {
    return engine::BitmapLabel::create(text, getMainNum24FontPath());
}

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
    return card_ && RZBaseLayer::init(card_->getName());
}

void RZCardLayer::build() {
    CardTitle(background_.get(), titleLabel_.get()).show(*card_);
    if (type_ == kCardViewCompact) return buildCompact();
    const Layout panel(background_.get());
    if (const std::string profession = card_->getSpriteFileName(); !profession.empty()) {
        panel.picture(profession, panel.on(titleLabel_.get(), {0, 0.5f}) - Point{0.02f, 0}, {1, 0.5f});
    }
    addContent();
    addButtons();
    if (type_ != kCardViewUpgraded) return;
    scheduleOnce(
        "seen", [this](float) { doLeave(kClosed); }, kUpgradeSeconds);
}

void RZCardLayer::buildCompact() {
    const Layout panel(background_.get());
    const engine::Size size = background_->getContentSize();
    panel.add(RZTeamCardSprite::create(card_.get(), 0.75f, true), {0.3f, 0.59f});
    panel.add(RZCPropSprite::createWithData("prop_border.png", {size.width * 0.4f, size.height * 0.06f},
                                            {levelOf(*card_).front()}),
              {0.695f, 0.735f});
    panel.add(RZCPropSprite::createWithData("prop7_border.png", {size.width * 0.4f, size.height * 0.24f},
                                            RZCPropSprite::attributesOf(*card_)),
              {0.695f, 0.57f});
    if (const auto& skill = card_->skill) {
        panel.text(skill->getName(), {0.5f, 0.36f}, {.size = 36});
        panel.text(skill->getDesc(), {0.5f, 0.28f}, {.box = {0.76f, 0.1f}, .vertical = kMiddle});
    }
    panel.text(getLanguageText(AreYouSure), {0.5f, 0.2f}, {.size = 36});
    panel.add(createCloseButton({.title = getLanguageText(Tip::Cancel), .stretch = 4.5f}), {0.3f, 0.12f});
    panel.add(createButton({.title = getLanguageText(Tip::Confirm), .stretch = 4.5f}, [this] { doLeave(kSeen); }),
              {0.7f, 0.12f});
}

void RZCardLayer::addContent() {
    const auto [width, height] = background_->getContentSize();
    auto* values = Node::create();
    values->setContentSize({width, height * kValuesHeight});
    addValues(Layout(values));
    addSkill(Layout(values));
    Node* unions = createUnions(width);

    const float below = unions ? unions->getContentSize().height : 0;
    auto* content = Node::create();
    content->setContentSize({width, values->getContentSize().height + below});
    values->setPosition(0, below);
    content->addChild(values);
    if (unions) content->addChild(unions);

    scrollView_ = engine::ScrollView::create({width, height * (kTop - kBottom)}, content);
    scrollView_->setDirection(engine::ScrollDirection::Vertical);
    scrollView_->setPosition(0, height * kBottom);
    scrollView_->setContentOffset(scrollView_->minContainerOffset());
    background_->addChild(scrollView_.get());
}

void RZCardLayer::addValues(const Layout& values) {
    const engine::Size size = background_->getContentSize();
    const bool showsIncrease = type_ == kCardViewUpgraded;
    auto* level = values.add(
        RZCPropSprite::createWithData("prop_box.png", {size.width * 0.43f, size.height * 0.09f}, levelOf(*card_)),
        {0.685f, 1}, {0.5f, 1});
    follow(
        level,
        [card = card_] {
            return std::array{card->level, card->levelMax, card->exp, card->expMax};
        },
        [card = card_](RZCPropSprite* panel, const auto&) { panel->updateDatas(levelOf(*card)); });

    auto* all = values.add(RZCPropSprite::createWithData("prop7_border.png", {size.width * 0.43f, size.height * 0.295f},
                                                         allValuesOf(*card_, showsIncrease)),
                           {0.685f, 0.845f}, {0.5f, 1});
    follow(
        all,
        [card = card_] {
            return std::array{card->HP,           card->attack, card->defense,
                              card->intelligence, card->agile,  card->combatPower};
        },
        [card = card_, showsIncrease](RZCPropSprite* panel, const auto&) {
            panel->updateDatas(allValuesOf(*card, showsIncrease));
        });

    const Node* picture = values.add(RZTeamCardSprite::create(card_.get(), 0.73f, true), {0.275f, 1}, {0.5f, 1});
    if (type_ == kCardViewInfo && !actions_) return;
    auto* health = RZPropNumber::create("hp_bg.png", "hp_bar2.png", "", kPropNumberBar, card_->HP);
    health->setLabelType(kPropNumberValue);
    health->scaleLabel(0.75f);
    values.add(health, values.under(picture) - Point{0, 0.02f}, {0.5f, 1});
    follow(
        health, [card = card_] { return std::pair(card->currentHP, card->HP); },
        [](RZPropNumber* bar, const auto& now) { bar->setValue(now.first, now.second); });
}

void RZCardLayer::addSkill(const Layout& values) {
    Node* plate = values.plate("prop_box.png", {0.8f, 0.35f}, {0.5f, 0}, {0.5f, 0});
    const Layout box(plate);
    hiddenByTraining_.emplace_back(plate);
    const RZSkillUserData* skill = card_->skill.get();
    if (!skill || !skill->getCfgdata()->isBound()) {
        box.add(RZLabelTTF::createCaption(getLanguageText(NoSkill), 30, engine::kWhite), {0.5f, 0.5f});
        return;
    }
    const Node* icon = box.picture("ico_skill.png", {0.07f, 0.85f});
    box.add(RZLabelTTF::createCaption(skill->getName(), 30, getGoldColor()), box.on(icon, {1.3f, 0.5f}), {0, 0.5f});
    box.text(skill->getDesc(), {0.5f, 0.61f},
             {.size = 25, .color = kGreen, .box = {0.9f, 0.3f}, .horizontal = kLeft, .vertical = kMiddle});

    const auto addRow = [&](float height, int caption, const std::string& value) {
        const Layout row(box.plate("prop_border.png", {0.93f, 0.2f}, {0.5f, height}));
        row.add(RZLabelTTF::createCaption(getLanguageText(caption), 25, engine::kWhite), {0.03f, 0.5f}, {0, 0.5f});
        row.add(numberOf(value), {0.28f, 0.5f}, {0, 0.5f});
        return row;
    };
    const Layout level = addRow(0.34f, CardLevel, intToString(skill->level) + "/" + intToString(skill->levelMax));
    auto* exp = RZPropNumber::create("xp_bg.png", "xp_bar.png", "", kPropNumberBar, skill->expMax + 1);
    exp->setValue(skill->exp);
    level.add(exp, {0.97f, 0.5f}, {1, 0.5f});
    level.picture("propico_xp.png", level.on(exp, {-0.02f, 0.5f}), {1, 0.5f})->setScale(0.9f);
    addRow(0.13f, SkillRate, intToString(skill->stuntRate) + "%");
}

/// As high as its texts.
Node* RZCardLayer::createUnions(float width) {
    if (card_->cardUniteds.empty()) return nullptr;
    auto* caption = RZLabelTTF::createCaption("组合加成", 30, getGoldColor());
    const float margin = caption->getContentSize().height / 2;
    auto* unions = Node::create();
    float height = margin;
    for (const auto& each : card_->cardUniteds) {
        const RZCardUnitedData& row = *each->getCfgdata();
        auto* text = Label::create(row.getDescription(), kTextFont, scaledFontSize(25), {width * 0.73f, 0}, kLeft);
        text->setColor(colorOf(row));
        text->setAnchorPoint(0.5f, 0);
        text->setPosition(width / 2, height);
        unions->addChild(text, 1);
        height += text->getContentSize().height;
    }
    height += 3 * margin;
    unions->setContentSize({width, height});
    const Layout panel(unions);
    panel.plate("prop_box.png", {0.8f, 0.98f}, {0.5f, 0}, {0.5f, 0});
    const Node* icon = panel.picture("ico_united.png", {0.156f, 1 - 1.7f * margin / height});
    panel.add(caption, panel.on(icon, {1.3f, 0.5f}), {0, 0.5f});
    hiddenByTraining_.emplace_back(unions);
    return unions;
}

Color RZCardLayer::colorOf(const RZCardUnitedData& united) const {
    const std::vector<int> feeds = splitToNumbers(united.getUnitID(), ',');
    if (feeds.empty() || !std::ranges::all_of(feeds, isOwned)) return kGrey;
    const bool isComplete = team_ && std::ranges::all_of(feeds, [&](int feed) { return stands(*team_, feed); });
    return isComplete ? kRed : kGreen;
}

void RZCardLayer::addButtons() {
    const Layout panel(background_.get());
    constexpr Point kFirst{0.3f, 0.115f}, kSecond{0.7f, 0.115f}, kOnly{0.5f, 0.115f};
    const auto add = [&](int title, Point at, auto pressed) {
        const float stretch = at == kOnly ? 6 : 4.5f;
        return panel.add(createButton({.title = getLanguageText(title), .stretch = stretch}, pressed), at);
    };
    if (actions_) {
        add(Remove, kFirst, [this] {
            if (actions_->remove) actions_->remove(card_.get());
            doLeave(kRemoved);
        });
        add(Replace, kSecond, [this] { replaceCard(); })->setEnabled(!card_->isMainCard);
        return;
    }
    const bool isTrained = type_ == kCardViewOwn && !card_->isDrillMaster();
    hiddenByTraining_.emplace_back(add(Tip::Confirm, isTrained ? kSecond : kOnly, [this] { doLeave(kSeen); }));
    if (!isTrained) return;
    hiddenByTraining_.emplace_back(add(Train, kFirst, [this] { showPotentialityPanel(); }));
    addServantsButton();
}

/// Another page may open for the choice, so the popup has to be gone by then.
void RZCardLayer::replaceCard() {
    const Ref<RZCardLayer> keeper(this);
    leaveAnimation_ = Leaving::AtOnce;
    doLeave(kReplaced);
    if (actions_->replace) actions_->replace(card_.get());
}

void RZCardLayer::addServantsButton() {
    if (card_->quality <= 1) return;
    auto* button = createButton({.frame = "servant.png"}, [this] { showServants(); });
    button->setEnabled(!card_->isServant);
    Layout(background_.get()).add(button, {0.14f, 0.775f});
}

void RZCardLayer::showServants() {
    if (card_->level < kLevelForServants)
        return showFloatingText(getLanguageText(TooLowForServants), background_.get());
    LoadingLayer::showSingleLayer(LoadingRetinueLayerData::create(card_), this);
}
