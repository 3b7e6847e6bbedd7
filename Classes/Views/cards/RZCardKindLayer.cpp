#include "Component/Layout.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "UserData/RZSkillUserData.h"
#include "Views/cards/CardTitle.h"
#include "Views/cards/Openers.h"
#include "Views/framework/RZBaseLayer.h"

namespace {

/// A kind of card, as its row has it.
class RZCardKindLayer : public RZBaseLayer {
public:
    explicit RZCardKindLayer(engine::Ref<RZCardUserData> card) : card_(std::move(card)) {}
    bool init() override { return RZBaseLayer::init(card_->getName()); }

    void build() override {
        CardTitle(background_.get(), titleLabel_.get()).show(*card_);
        const Layout panel(background_.get());
        panel.add(RZTeamCardSprite::create(card_.get(), 1.1f, true), {0.5f, 0.53f});
        const RZSkillUserData& skill = *card_->skill;
        if (!skill.getCfgdata()->isBound()) return;
        const engine::Node* name = panel.text(skill.getName(), {0.53f, 0.235f}, {.size = 36});
        panel.picture("ico_skill.png", panel.on(name, {-0.05f, 0.5f}), {1, 0.5f});
        panel.text(skill.getDesc(), {0.5f, 0.15f},
                   {.size = 25, .box = {0.74f, 0.12f}, .vertical = engine::VerticalAlignment::Center});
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
