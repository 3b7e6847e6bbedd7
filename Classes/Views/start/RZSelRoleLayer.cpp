#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/cards/RZCPropSprite.h"
#include "Component/cards/RZEllipseSprite.h"
#include "Component/effects/RZSkillSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "UserData/RZSkillUserData.h"
#include "Utils/Random.h"
#include "Utils/Text.h"
#include "Utils/Time.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/start/NewRole.h"
#include "Views/start/Openers.h"
#include "Views/start/RoleName.h"
#include "engine/controls/EditBox.h"
#include "engine/drawing/NineSliceSprite.h"

using engine::NineSliceSprite;
using engine::Ref;

namespace {

constexpr int kTitle = 500026, kStart = 501201, kAreYouSure = 501202, kChoose = 501203, kSkill = 501204;
constexpr auto kNameLength = "昵称要有3到8个汉字，\n或9到24个字母";
constexpr int kHeroes = 4;
constexpr int kLightOrder = 20;

NineSliceSprite* stretch(const std::string& frame, engine::Size size) {
    auto* plate = NineSliceSprite::createWithSpriteFrameName(frame);
    plate->setPreferredSize(size);
    return plate;
}

}  // namespace

/// A new player chooses his hero and a name. The server then lets him in like everybody else.
class RZSelRoleLayer : public RZBaseScene, public engine::EditBoxDelegate {
public:
    bool init() override { return RZBaseScene::init("bg1.png", getLanguageText(kTitle), "main_topbar.png", ""); }
    /// Nobody is at home yet.
    void setShowViewType(ShowViewTypeEnum type) override { RZBaseLayer::setShowViewType(type); }
    void build() override;
    void editBoxEditingDidBegin(engine::EditBox*) override { hint_->setString(""); }
    void editBoxEditingDidEnd(engine::EditBox*) override;

private:
    void addRing();
    void addDetails();
    void addFoot();
    void onSelectedCard(RZSelCard* card);
    void createRole();

    Ref<RZEllipseSprite> ring_;
    Ref<RZCardUserData> hero_;  ///< in the middle of the ring; null for none

    Ref<engine::Label> title_, skillName_, skillText_, hint_;
    Ref<engine::Node> details_, logo_;
    Ref<RZCPropSprite> values_;
    Ref<engine::EditBox> name_;
};

LoadingData* LoadingSelRoleData::create() {
    return LoadingData::create({
        .name = "LoadingSelRoleData",
        .units = {spriteSheet("ui-cardmake"), spriteSheet("ui-common"), spriteSheet("ui-start")},
        .view = makeScreen<RZSelRoleLayer>(),
    });
}

void RZSelRoleLayer::build() {
    seedRandom(static_cast<long>(getTimeSeconds()));
    const Layout page(background_.get());
    page.picture("starttitle_bg.png", {0.5f, 0.87f}, {0.5f, 0.5f});
    title_ = page.text("", {0.5f, 0.854f}, {.color = engine::kWhite});
    logo_ = page.picture("logo.png", {0.5f, 0.31f});
    logo_->setScale(0.8f);
    addDetails();
    addRing();
    addFoot();
}

void RZSelRoleLayer::addRing() {
    const auto [width, height] = background_->getContentSize();
    ring_ = RZEllipseSprite::create({{width * 0.5f, height * 0.54f}, width * 0.4f, width * 0.125f});
    background_->addChild(ring_.get());
    const Layout ring(ring_.get());
    auto* glow = ring.picture("road_circle_light.png", {0.5f, 0.5f});
    glow->setScale(1.1f * ring_->getContentSize().width / glow->getContentSize().width,
                   1.4f * ring_->getContentSize().height / glow->getContentSize().height);
    auto* light = RZSkillSprite::create("role", 1, 29, 0.05f, {.plays = 0});
    light->setScale(0.5f);
    ring.add(light, {0.5f, 1.15f});
    light->setZOrder(kLightOrder);

    for (int i = 0; i < kHeroes; ++i) ring_->addNewObject(Card::FirstHero + i, static_cast<float>(i) * 0.25f - 0.05f);
    ring_->getNoneCard()->setVisible(false);
    ring_->setSelectFunc([this](RZSelCard* card) { onSelectedCard(card); });
    follow(
        ring_.get(), [] { return !isAsked(kNewRole); }, &RZEllipseSprite::setIsCanselected);
    // The last hero comes up less often.
    const int drawn = static_cast<int>(randomInt(0, 10));
    const int hero = Card::FirstHero + (drawn < 9 ? drawn % 3 : 3);
    for (int i = 0; RZSelCard* card = ring_->getObject(i); ++i) {
        if (card->getDataSource() && card->getDataSource()->getResIDC() == hero) {
            onSelectedCard(card);
            break;
        }
    }
    schedule(
        "drift",
        [this](float) {
            const int calm = static_cast<int>(randomInt(1, 6));
            if (calm < 4) ring_->manualRolling(0.07f / static_cast<float>(calm));
        },
        3);
}

/// Of the hero in the middle.
void RZSelRoleLayer::addDetails() {
    const auto [width, height] = background_->getContentSize();
    details_ = engine::Node::create();
    details_->setContentSize({width, height});
    background_->addChild(details_.get());
    const Layout page(details_.get());
    page.add(stretch("cardmake_log.png", {width, height * 0.25f}), {0.5f, 0.31f});
    values_ = page.add(RZCPropSprite::createWithData("prop5_border.png",
                                                     RZCPropSprite::attributesOf(*RZCardUserData::create()), {0.9f, 1}),
                       {0.79f, 0.31f});
    const auto* icon = page.picture("ico_skill.png", {0.04f, 0.39f}, {0, 0.5f});
    skillName_ = page.text("", {page.on(icon, {1.1f, 0}).x, 0.39f}, {.color = {255, 90, 70}, .anchor = {0, 0.5f}});
    skillText_ = page.text("", {0.04f, 0.305f},
                           {.size = 26,
                            .color = engine::kWhite,
                            .box = {0.52f, 0.13f},
                            .horizontal = engine::HorizontalAlignment::Left,
                            .vertical = engine::VerticalAlignment::Center,
                            .anchor = {0, 0.5f}});
    page.text(getLanguageText(kAreYouSure), {0.3f, 0.215f}, {.color = {255, 127, 0}});
}

void RZSelRoleLayer::addFoot() {
    const auto [width, height] = background_->getContentSize();
    const Layout page(background_.get());
    auto* strip = page.picture("create_bottom.png", {0.5f, 0}, {0.5f, 0});
    strip->setScale(width / strip->getContentSize().width, 2);
    auto* plate = page.add(stretch("nickname_scale_bg.png", {width * 0.6f, height * 0.05f}), {0.5f, 0.155f});
    const Layout row(plate);
    name_ = engine::EditBox::create({width * 0.42f, height * 0.04f},
                                    NineSliceSprite::createWithSpriteFrameName("value_bg.png"));
    name_->setPlaceHolder("点击输入玩家姓名");
    name_->setMaxLength(24);
    name_->setDelegate(this);
    name_->setText(makeRoleName());
    row.add(name_.get(), {0.42f, 0.5f});
    row.add(createButton({.frame = "griddle.png"},
                         [this] {
                             if (const std::string name = makeRoleName(); !name.empty()) name_->setText(name);
                             hint_->setString("");
                         }),
            {0.9f, 0.5f});
    page.picture("createbutton_bg.png", {0.5f, 0.066f});
    auto* start = createButton({.frame = "btn_start.png", .title = getLanguageText(kStart), .fontSize = 30},
                               [this] { createRole(); });
    page.add(start, {0.5f, 0.066f});
    closeWhileAsked(start, kNewRole, [this] { return hero_ && isRoleNameValid(name_->getText()); });

    auto* ground = page.add(createColorRect({width * 0.57f, height * 0.065f}, {40, 10, 10}, 255), {0.305f, 0.228f});
    hint_ = Layout(ground).text("", {0.5f, 0.5f},
                                {.font = kBoldFont,
                                 .size = 26,
                                 .color = {255, 210, 120},
                                 .box = {0.96f, 0.96f},
                                 .vertical = engine::VerticalAlignment::Center});
    follow(
        ground, [hint = hint_] { return !hint->getString().empty(); }, &engine::Node::setVisible);
}

void RZSelRoleLayer::onSelectedCard(RZSelCard* card) {
    if (isAsked(kNewRole)) return;  // it's another one that he will be
    RZCardUserData* record = card ? card->getDataSource() : nullptr;
    hero_ = record ? RZCardUserData::createFromRow(record->getResIDC()) : nullptr;
    details_->setVisible(record);
    logo_->setVisible(!record);
    title_->setString(hero_ ? hero_->getName() : getLanguageText(kChoose));
    if (!hero_) return;
    ring_->centerObject(card);
    values_->updateDatas(RZCPropSprite::attributesOf(*hero_));
    skillName_->setString(hero_->skill ? fillFormat(getLanguageText(kSkill), hero_->skill->getName()) : "");
    skillText_->setString(hero_->skill ? hero_->skill->getDesc() : "");
}

void RZSelRoleLayer::editBoxEditingDidEnd(engine::EditBox*) {
    if (!isRoleNameValid(name_->getText())) hint_->setString(kNameLength);
}

void RZSelRoleLayer::createRole() {
    hint_->setString("");
    ::createRole({.cardId = hero_->getResIDC(), .name = name_->getText()}, this,
                 [this](const std::string& reason) { hint_->setString(reason); });
}
