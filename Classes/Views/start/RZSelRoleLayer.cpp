#include "Component/Buttons.h"
#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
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
#include "engine/base/Log.h"
#include "engine/controls/EditBox.h"
#include "engine/drawing/NineSliceSprite.h"

using engine::Ref;

namespace {

constexpr int kTitle = 500026, kStart = 501201, kAreYouSure = 501202, kChoose = 501203, kSkill = 501204;
constexpr auto kNameLength = "昵称要有3到8个汉字，或9到24个字母";
constexpr int kHeroes = 4;
constexpr int kBeforeRing = 10;
constexpr engine::Color kRed{255, 0, 0};

}  // namespace

/// The page on which a new player chooses his hero and his name.
class RZSelRoleLayer : public RZBaseScene, public engine::EditBoxDelegate {
public:
    bool init() override { return RZBaseScene::init("bg1.png", getLanguageText(kTitle), "main_topbar.png", ""); }
    void build() override;
    void editBoxEditingDidBegin(engine::EditBox*) override { hint_->setString(""); }
    void editBoxEditingDidEnd(engine::EditBox*) override;
    void editBoxReturn(engine::EditBox*) override;

private:
    bool hasHome() const override { return false; }
    void addRing();
    void addDetails();
    void addFoot();
    void addName();
    void autoCreateNickName();
    /// Checks whether the name is valid. Not called while the player is still typing.
    void checkName() { isNameValid_ = isRoleNameValid(name_->getText()); }
    void onSelectedCard(RZSelCard* card);
    void createRole();

    Ref<RZEllipseSprite> ring_;
    Ref<RZCardUserData> hero_;  ///< the chosen hero, in the middle of the ring; null for none

    Ref<engine::Label> title_, skillName_, skillText_, hint_;
    // the hero's values, behind the ring; his skill, in front of it; the logo, which is visible while no hero is chosen
    Ref<engine::Node> details_, words_, logo_;
    Ref<RZCPropSprite> values_;
    Ref<engine::EditBox> name_;
    bool isNameValid_ = false;
};

LoadingData* LoadingSelRoleData::create() {
    return LoadingData::create({
        .name = "LoadingSelRoleData",
        .units = {spriteSheet("ui-cardmake"), spriteSheet("ui-common"), spriteSheet("ui-start")},
        .view = makeScreen<RZSelRoleLayer>(),
    });
}

void RZSelRoleLayer::build() {
    seedRandom(static_cast<long>(currentTimeMillis() / 1000));
    const Layout page(background_.get());
    page.picture("starttitle_bg.png", {0.5f, 0.93f}, {0.5f, 1});
    title_ = page.text("", {0.5f, 0.86f}, {.color = engine::kWhite});
    title_->setZOrder(kBeforeRing);
    logo_ = page.picture("logo.png", {0.5f, 0.31f});
    logo_->setScale(0.8f);
    logo_->setZOrder(kBeforeRing);
    addDetails();
    addFoot();
    addName();
    addRing();
    autoCreateNickName();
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
    light->setScaleY(0.8f);
    ring.add(light, {0.5f, 0.9f});
    // The light and the heroes get their z-order in the same way: what stands lower on the page is drawn in front.
    light->setZOrder(static_cast<int>(900 - light->getPosition().y));

    for (int i = 0; i < kHeroes; ++i) ring_->addNewObject(Card::FirstHero + i, static_cast<float>(i) * 0.25f - 0.05f);
    ring_->getNoneCard()->setVisible(false);
    ring_->setSelectFunc([this](RZSelCard* card) { onSelectedCard(card); });
    follow(
        ring_.get(), [] { return !isAsked(kNewRole); }, &RZEllipseSprite::setIsCanselected);
    // The fourth hero is chosen at random less often than the others.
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

/// Adds the values and the skill of the hero in the middle.
void RZSelRoleLayer::addDetails() {
    const auto addSheet = [this](int order) {
        auto* sheet = engine::Node::create();
        sheet->setContentSize(background_->getContentSize());
        background_->addChild(sheet, order);
        return sheet;
    };
    details_ = addSheet(0);
    const Layout page(details_.get());
    const float middle = page.fromWidth(0.45f);
    auto* ground = page.plate("cardmake_log.png", {1, 0.27f}, {0.5f, middle});
    const engine::Size frame = ground->getOriginalSize();
    ground->setCapInsets({{frame.width / 2, frame.height / 2}, {1, 1}});
    values_ = page.add(RZCPropSprite::createWithData("prop5_border.png",
                                                     RZCPropSprite::attributesOf(*RZCardUserData::create()), {0.9f, 1}),
                       {0.8f, middle});

    words_ = addSheet(kBeforeRing);
    const Layout words(words_.get());
    const auto* icon = words.picture("ico_skill.png", {0.08f, 0.37f}, {0, 0.5f});
    // Red text is unreadable on dark wood without a light outline.
    constexpr engine::Color kIvory{255, 240, 220};
    skillName_ = words.add(RZLabelTTF::createWithStrokeSize("", kTextFont, scaledFontSize(30), kRed, kIvory, 1),
                           {words.on(icon, {1.1f, 0}).x, 0.38f}, {0, 0.5f});
    skillText_ = words.text("", {0.08f, 0.29f},
                            {.color = engine::kWhite,
                             .box = {0.55f, 0.095f},  // between the skill's name and the question
                             .horizontal = engine::HorizontalAlignment::Left,
                             .vertical = engine::VerticalAlignment::Center,
                             .anchor = {0, 0.5f}});
    words.text(getLanguageText(kAreYouSure), {0.3f, 0.22f}, {.size = 36, .color = {255, 127, 0}});
}

void RZSelRoleLayer::addFoot() {
    const Layout page(background_.get());
    auto* strip = page.picture("create_bottom.png", {0.5f, 0}, {0.5f, 0});
    strip->setScale(1 / page.widthOf(strip), 2);
    const float top = page.on(strip, {0.5f, 1}).y;
    page.picture("createbutton_bg.png", {0.5f, top}, {0.5f, 0.3f});
    auto* start = createButton({.frame = "btn_start.png", .title = getLanguageText(kStart), .fontSize = 30},
                               [this] { createRole(); });
    page.add(start, {0.5f, top}, {0.5f, 0});
    disableWhileAsked(start, kNewRole, [this] { return hero_ && isNameValid_; });
    hint_ = page.text("", {0.5f, top - page.sizeOf("btn_start.png").height / 2},
                      {.font = kBoldFont, .size = 25, .color = kRed, .width = 0.96f});
    hint_->setZOrder(2);
}

void RZSelRoleLayer::addName() {
    const auto [width, height] = background_->getContentSize();
    const Layout row(Layout(background_.get()).plate("nickname_scale_bg.png", {0.6f, 0.05f}, {0.5f, 0.15f}));
    name_ = engine::EditBox::create({width * 0.35f, height / 25},
                                    engine::NineSliceSprite::createWithSpriteFrameName("value_bg.png"));
    name_->setPlaceHolder("点击输入玩家姓名");
    name_->setMaxLength(24);
    name_->setDelegate(this);
    row.add(name_.get(), {0.5f, 0.5f});

    // If the finger moves a little, the button doesn't report a press. So the die also reacts to the movement.
    auto* die = createStrokeButton({.frame = "griddle.png"}, {this, &RZSelRoleLayer::autoCreateNickName});
    die->addTarget(whileAlive(this, [this](auto...) { autoCreateNickName(); }), engine::ControlEvent::DragInside);
    row.add(die, {0.95f, 0.5f}, {1, 0.5f});
}

void RZSelRoleLayer::autoCreateNickName() {
    seedRandom(static_cast<long>(currentTimeMillis() / 1000));
    const std::string name = makeRoleName();
    if (name.empty()) return;
    engine::log("随机名字:%s", name.c_str());
    name_->setText(name);
    hint_->setString("");
    checkName();
}

void RZSelRoleLayer::onSelectedCard(RZSelCard* card) {
    if (isAsked(kNewRole)) return;  // the server is creating a role with the previous hero
    RZCardUserData* record = card ? card->getDataSource() : nullptr;
    hero_ = record ? RZCardUserData::createFromRow(record->getResIDC()) : nullptr;
    details_->setVisible(record);
    words_->setVisible(record);
    logo_->setVisible(!record);
    title_->setString(hero_ ? hero_->getName() : getLanguageText(kChoose));
    if (!hero_) return;
    ring_->centerObject(card);
    values_->updateDatas(RZCPropSprite::attributesOf(*hero_));
    skillName_->setString(hero_->skill ? fillFormat(getLanguageText(kSkill), hero_->skill->getName()) : "");
    skillText_->setString(hero_->skill ? hero_->skill->getDesc() : "");
    checkName();
}

/// Also accepts a valid name if the player taps elsewhere instead of pressing return. In that case, the hint appears
/// only for a blank name.
void RZSelRoleLayer::editBoxEditingDidEnd(engine::EditBox* name) {
    if (isBlankName(name->getText())) return editBoxReturn(name);
    isNameValid_ = isNameValid_ || isRoleNameValid(name_->getText());
}

void RZSelRoleLayer::editBoxReturn(engine::EditBox*) {
    checkName();
    if (!isNameValid_) hint_->setString(kNameLength);
}

void RZSelRoleLayer::createRole() {
    // Another finger may just have deselected the hero.
    if (!hero_) return;
    hint_->setString("");
    ::createRole({.cardId = hero_->getResIDC(), .name = name_->getText()}, this,
                 [this](const std::string& reason) { hint_->setString(reason); });
}
