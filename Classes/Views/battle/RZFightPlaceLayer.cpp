/*
 * Lets the player pick one of two fighters in a popup and hands the choice to a callback. The
 * opener packs both fighters and the callback into the screen; `build` then places one row for
 * each fighter, with the card, name, level, experience and a button. Pressing a button leads to
 * `choose`, which takes the popup away and reports the fighter. The second fighter may be null,
 * and then there is only one row.
 */
#include "Data/Ids.h"
#include "Views/battle/Openers.h"

#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZPropNumber.h"
#include "Data/Tips.h"
#include "Fight/scene/FighterCard.h"
#include "Utils/Text.h"
#include "Views/framework/RZBaseLayer.h"

using engine::Ref;

namespace {
constexpr int kTitle = 500005, kChoose = 500108, kLevel = 501407;  // tips
class RZFightPlaceLayer : public RZBaseLayer {
public:
    RZFightPlaceLayer(engine::Ref<RZFightUnitData> fighter, engine::Ref<RZFightUnitData> partner,
                      LoadingFightPlaceData::OnChosen onChosen)
        : fighter_(std::move(fighter)), partner_(std::move(partner)), onChosen_(std::move(onChosen)) {}
    bool init() override;
    void build() override;

private:
    void addFightUnit(const engine::Ref<RZFightUnitData>& fighter, float height);
    void choose(const RZFightUnitData& fighter);

    engine::Ref<RZFightUnitData> fighter_;
    engine::Ref<RZFightUnitData> partner_;
    LoadingFightPlaceData::OnChosen onChosen_;
};

}  // namespace

LoadingData* LoadingFightPlaceData::create(Ref<RZFightUnitData> fighter, Ref<RZFightUnitData> partner,
                                           OnChosen onChosen) {
    return LoadingData::create(
        {.name = "LoadingFightPlaceData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
         .view = makeScreen<RZFightPlaceLayer>(std::move(fighter), std::move(partner), std::move(onChosen))});
}

bool RZFightPlaceLayer::init() {
    return RZBaseLayer::init(getLanguageText(kTitle));
}

void RZFightPlaceLayer::build() {
    titleLabel_->setColor(engine::kWhite);
    // The reserve stands below the other fighter. If `isReplace` is false for both, that is the partner.
    const bool isReserve = fighter_->isReplace;
    // Heights are fractions of the panel. With `fighter_->isReplace` set, `fighter_` goes to 0.2
    // and the partner to 0.55; otherwise the two heights swap.
    addFightUnit(fighter_, isReserve ? 0.2f : 0.55f);
    if (partner_) addFightUnit(partner_, isReserve ? 0.55f : 0.2f);
}

void RZFightPlaceLayer::addFightUnit(const Ref<RZFightUnitData>& fighter, float height) {
    const Layout panel(background_.get());
    const auto* card =
        panel.add(createFighterCard(*fighter, 0.55f, FighterSigns::RarityAndHitPoints), {0.1f, height}, {0, 0});
    const auto beside = [&](float y) { return panel.on(card, {1.1f, y}); };
    const auto addLine = [&](const std::string& text, float y) {
        panel.add(RZLabelTTF::createCaption(text, 30), beside(y), {0, 1});
    };
    addLine(fighter->getName(), 0.75f);
    addLine(fillFormat(getLanguageText(kLevel), fighter->level, fighter->getCfgdata()->getLevelLimit()), 0.6f);
    const auto* icon = panel.picture("ico_exp.png", beside(0.35f), {0, 0.5f});
    auto* exp = RZPropNumber::create("hp_bg.png", "xp_bar2.png", "", kPropNumberBar, fighter->expMax);
    exp->setLabelType(kPropNumberValue);
    exp->setValue(fighter->exp);
    exp->setScale(0.9f);
    panel.add(exp, panel.on(icon, {1.1f, 0.5f}), {0, 0.5f});

    // The lambdas copy the `Ref`, so the fighter's data lives as long as the button can call them.
    auto* button = createButton({.title = getLanguageText(kChoose), .stretch = 5, .functionId = Function::FighterSwap},
                                [this, fighter] { choose(*fighter); });
    // A fighter who already stands in the formation can't be chosen.
    disableWhileAsked(button, kFighterSwap, [fighter] { return !fighter->isIntoFormation; });
    panel.add(button, {0.9f, height}, {1, 0});
}

void RZFightPlaceLayer::choose(const RZFightUnitData& fighter) {
    // Removal from the parent may drop the last reference to this layer, but `onChosen_` is a
    // member and is still needed. `keeper` holds the layer until the callback has returned.
    const Ref<RZFightPlaceLayer> keeper(this);
    removeFromParent();
    onChosen_(fighter);
}
