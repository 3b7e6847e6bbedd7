#include "Component/RowList.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Component/effects/EffectRow.h"
#include "Component/effects/RZElementCache.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Utils/Scales.h"
#include "Utils/Sounds.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/Openers.h"
#include "engine/base/Log.h"
#include "engine/drawing/Puppet.h"

namespace {

constexpr int kLeftCard = 12010002, kRightCard = 12011017;
constexpr engine::Color kChosen{255, 0, 0};
constexpr int kCardOrder = 10, kEffectOrder = 20, kListOrder = 30, kCreatureOrder = 50;

/// A row of the list, and what a tap on it plays.
struct Trial {
    std::string text, caption;
    std::string left, right;  ///< the effects on the two cards; empty for none
};

std::vector<Trial> listEffects() {
    std::vector<Trial> effects;
    for (const auto* row : RZDataCache::sharedRZDataCache()->rows<RZEffectInfoData>()) {
        const std::string title = row->getResName() + ": " + row->getName();
        effects.push_back({.text = title + " |" + std::to_string(row->getResParam().size()),
                           .caption = title + "\n" + row->getResPicture(),
                           .right = row->getResParam().empty() ? "" : "effect" + row->getIdKey()});
    }
    return effects;
}

/// The skills, except those that play only the usual hit on the target.
std::vector<Trial> listSkills() {
    std::vector<Trial> skills;
    for (const auto* row : RZDataCache::sharedRZDataCache()->rows<RZSkillInfoData>()) {
        const std::string name = row->getName(), left = row->getResName(), right = row->getResName2();
        if (right == "effect2001") continue;
        skills.push_back({.text = std::to_string(skills.size()) + ": " + name + ": [" + left + "|" + right + "]",
                          .caption = name + ": " + left + " " + right,
                          .left = left,
                          .right = right});
    }
    return skills;
}

/// Plays any effect or any skill of the tables on two cards. No button of the game leads here.
class RZTestEffectLayer : public RZBaseScene {
public:
    explicit RZTestEffectLayer(bool showsSkills) : showsSkills_(showsSkills) {}
    ~RZTestEffectLayer() override { RZElementCache::sharedInstance()->clear(); }
    bool init() override { return initNoneBottom("特效测试"); }
    void build() override;
    void onTouchEnded(engine::Touch& touch) override;

    // --- The skill as in a battle, but in the middle of the page. Nothing calls this yet: a tap on a skill plays both
    // of its effects at once, on the cards.
    /// Plays the attacker's effect, and then the target's.
    void playAttackEffect(const RZSkillInfoData& skill) {
        playInTheMiddle("playAttackEffect", skill.getResName(), 1,
                        whileAlive(this, [this, &skill] { playAttackedEffect(&skill); }));
    }
    /// Plays only the target's effect. Without a skill, that is the usual hit.
    void playAttackedEffect(const RZSkillInfoData* skill);

private:
    bool playInTheMiddle(const char* caller, const std::string& effect, int tag, const EffectEnd& end = {});
    void addCards();
    void fillRow(const Layout& row, int index) const;
    void choose(int index);
    void playChosen();

    const bool showsSkills_;
    const std::vector<Trial> trials_ = showsSkills_ ? listSkills() : listEffects();
    const Trial* chosen_ = nullptr;
    engine::Ref<RowList> list_;
    engine::Ref<engine::Label> caption_;
    engine::Ref<RZTeamCardSprite> leftCard_, rightCard_;
};

void RZTestEffectLayer::build() {
    const Layout page(background_.get());
    const auto [width, height] = background_->getContentSize();
    addCards();

    const auto [font, spacing] = showsSkills_ ? std::pair(25, 1.2f) : std::pair(40, 1.1f);
    list_ = RowList::create({width * 0.92f, height * 0.5f}, static_cast<float>(scaledFontSize(font)) * spacing,
                            [this](const Layout& row, int index) { fillRow(row, index); });
    list_->setRowTouched([this](int index) { choose(index); });
    list_->show(trials_.size());
    page.add(list_.get(), {0.04f, 0.1f}, {});
    list_->setZOrder(kListOrder);

    caption_ = page.text("选择技能", {0.04f, 0.07f},
                         {.size = 25,
                          .color = {0, 0, 255},
                          .box = {0.4f, 0},
                          .horizontal = engine::HorizontalAlignment::Left,
                          .anchor = {0, 0.5f}});
    page.add(
        createButton({.title = getLanguageText(Tip::Confirm), .stretch = 7.2f},
                     [this] { RZElementCache::sharedInstance()->playEffect("effect2402", 0.08f, background_.get()); }),
        {0.97f, 0.04f}, {1, 0.5f});
    if (showsSkills_) return;
    if (auto* creature = engine::Puppet::create("GuLu.json", getResourceScale())) {
        creature->play("Click1", true);
        page.add(creature, {0.5f, 0.2f})->setZOrder(kCreatureOrder);
    }
}

void RZTestEffectLayer::addCards() {
    const Layout page(background_.get());
    const auto add = [&](int card, float scale, engine::Point at) {
        auto* picture = RZTeamCardSprite::create(RZCardUserData::createFromRow(card).get(), scale, true);
        page.add(picture, at, {0.5f, 0});
        return picture;
    };
    leftCard_ = add(kLeftCard, 0.55f, {0.27f, 0.62f});
    rightCard_ = add(kRightCard, 0.62f, {0.7f, 0.6f});
    rightCard_->setZOrder(kCardOrder);
}

void RZTestEffectLayer::fillRow(const Layout& row, int index) const {
    const Trial& trial = trials_[index];
    row.text(
        trial.text, {0.13f, 0.5f},
        {.size = showsSkills_ ? 25 : 30, .color = &trial == chosen_ ? kChosen : engine::kBlack, .anchor = {0, 0.5f}});
}

void RZTestEffectLayer::choose(int index) {
    chosen_ = &trials_[index];
    list_->show(trials_.size());
    playChosen();
}

void RZTestEffectLayer::playChosen() {
    caption_->setString(chosen_->caption);
    for (const auto& [effect, card] : {std::pair(chosen_->left, leftCard_), {chosen_->right, rightCard_}}) {
        if (!effect.empty()) RZElementCache::sharedInstance()->playSkill(effect, card.get(), kEffectOrder);
    }
}

void RZTestEffectLayer::playAttackedEffect(const RZSkillInfoData* skill) {
    if (playInTheMiddle("playAttackedEffect", skill ? skill->getResName2() : "effect2001", 2)) {
        playEffect("audio/hit4.mp3");
    }
}

/// Returns false and writes a log line if the effect isn't in the table.
bool RZTestEffectLayer::playInTheMiddle(const char* caller, const std::string& effect, int tag, const EffectEnd& end) {
    if (!EffectRow(effect).hasParameters()) {
        engine::log("%s skill %s is NOT FIND!!!", caller, effect.c_str());
        return false;
    }
    RZElementCache::sharedInstance()->playSkill(effect, background_.get(), kEffectOrder, end, tag);
    return true;
}

/// A tap beside the list plays the chosen row again.
void RZTestEffectLayer::onTouchEnded(engine::Touch& touch) {
    RZBaseScene::onTouchEnded(touch);
    if (chosen_ && !list_->coversPoint(touch.getLocation())) playChosen();
}

}  // namespace

LoadingData* LoadingTestEffectData::create(bool showsSkills) {
    return LoadingData::create(
        {.name = "LoadingTestEffectData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-effect"), spriteSheet("ui-strongskill")},
         .view = makeScreen<RZTestEffectLayer>(showsSkills)});
}
