#include "Component/RowList.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Component/effects/RZElementCache.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Utils/Scales.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/Openers.h"
#include "engine/drawing/Puppet.h"

namespace {

constexpr int kLeftCard = 12010002, kRightCard = 12011017;
constexpr engine::Color kChosen{255, 0, 0};
constexpr int kCardOrder = 10, kEffectOrder = 20, kListOrder = 30, kCreatureOrder = 50;

/// Plays any effect of the table on a card. No button of the game leads here.
class RZTestEffectLayer : public RZBaseScene {
public:
    ~RZTestEffectLayer() override { RZElementCache::sharedInstance()->clear(); }
    bool init() override { return initNoneBottom("特效测试"); }
    void build() override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    void addCards();
    void fillRow(const Layout& row, int index) const;
    void choose(int index);
    void playChosen();

    const std::vector<RZEffectInfoData*> effects_ = RZDataCache::sharedRZDataCache()->rows<RZEffectInfoData>();
    const RZEffectInfoData* chosen_ = nullptr;
    engine::Ref<RowList> list_;
    engine::Ref<engine::Label> caption_;
    engine::Ref<RZTeamCardSprite> rightCard_;
};

void RZTestEffectLayer::build() {
    const Layout page(background_.get());
    const auto [width, height] = background_->getContentSize();
    addCards();

    list_ = RowList::create({width * 0.92f, height * 0.5f}, static_cast<float>(scaledFontSize(40)) * 1.1f,
                            [this](const Layout& row, int index) { fillRow(row, index); });
    list_->setRowTouched([this](int index) { choose(index); });
    list_->show(effects_.size());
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
    add(kLeftCard, 0.55f, {0.27f, 0.62f});
    rightCard_ = add(kRightCard, 0.62f, {0.7f, 0.6f});
    rightCard_->setZOrder(kCardOrder);
}

void RZTestEffectLayer::fillRow(const Layout& row, int index) const {
    const RZEffectInfoData* effect = effects_[index];
    const std::string text =
        effect->getResName() + ": " + effect->getName() + " |" + std::to_string(effect->getResParam().size());
    row.text(text, {0.13f, 0.5f}, {.color = effect == chosen_ ? kChosen : engine::kBlack, .anchor = {0, 0.5f}});
}

void RZTestEffectLayer::choose(int index) {
    chosen_ = effects_[index];
    list_->show(effects_.size());
    playChosen();
}

void RZTestEffectLayer::playChosen() {
    caption_->setString(chosen_->getResName() + ": " + chosen_->getName() + "\n" + chosen_->getResPicture());
    if (chosen_->getResParam().empty()) return;
    RZElementCache::sharedInstance()->playSkill("effect" + chosen_->getIdKey(), rightCard_.get(), kEffectOrder);
}

/// A tap beside the list plays the chosen effect again.
void RZTestEffectLayer::onTouchEnded(engine::Touch& touch) {
    RZBaseScene::onTouchEnded(touch);
    if (chosen_ && !list_->coversPoint(touch.getLocation())) playChosen();
}

}  // namespace

LoadingData* LoadingTestEffectData::create() {
    return LoadingData::create(
        {.name = "LoadingTestEffectData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-effect"), spriteSheet("ui-strongskill")},
         .view = makeScreen<RZTestEffectLayer>()});
}
