/*
 * Shows a kind of card by making a card from its table row, because the title and the picture take
 * a card to draw. `build` adds the names, the picture and, if one is bound, the skill.
 */
#include "Component/Layout.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "UserData/RZSkillUserData.h"
#include "Views/cards/CardTitle.h"
#include "Views/cards/Openers.h"
#include "Views/framework/RZBaseLayer.h"

namespace {

/// Shows the picture and the skill of a kind of card. The player may not own such a card.
class RZCardKindLayer : public RZBaseLayer {
public:
    explicit RZCardKindLayer(engine::Ref<RZCardUserData> card) : card_(std::move(card)) {}
    bool init() override { return RZBaseLayer::init(card_->getName()); }

    void build() override {
        // Only the labels on the panel outlast this temporary object.
        CardTitle(background_.get(), titleLabel_.get()).show(*card_);
        const Layout panel(background_.get());
        panel.add(RZTeamCardSprite::create(card_.get(), 1.2f, true), {0.5f, 0.5f});
        const RZSkillUserData& skill = *card_->skill;
        // An unbound skill ends the popup's content here, with the names and the picture only.
        if (!skill.getCfgdata()->isBound()) return;
        const engine::Node* icon = panel.picture("ico_skill.png", {0.1f, 0.18f}, {0, 0.5f});
        panel.text(skill.getName(), panel.on(icon, {1.1f, 0.5f}), {.size = 36, .anchor = {0, 0.5f}});
        panel.text(skill.getDesc(), {0.5f, 0.08f}, {.size = 25, .box = {0.82f, 0.1f}});
    }

private:
    engine::Ref<RZCardUserData> card_;
};

}  // namespace

LoadingData* LoadingCardData::create(const RZCardPropInfoData* kind) {
    return LoadingData::create(
        {.name = "LoadingCardData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay")},
         .view = makeScreen<RZCardKindLayer>(RZCardUserData::createFromRow(kind->getFID()))});
}
