/*
 * The popup after a lost fight, which `build` lays out by the kind of that fight. After a series
 * it only reports the wins and closes with the player's choice, without asking the server for
 * anything. After other kinds it shows `question` and two buttons that lead to `fight`, which
 * checks energy and team, sends the choice through `chooseRival` and closes the popup.
 */
#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/cards/RZRivalSprite.h"
#include "Data/Tips.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Numbers.h"
#include "Utils/Text.h"
#include "Views/arena/FightHosts.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/Openers.h"

namespace {

enum Words {
    Title = 500042,
    GoOn = 500105,
    Again = 501758,
    Revenge = 501759,
    FightHard = 501761,
    Wins = 501763,
    WinsLost = 501765,
    Outdone = 503002,
    BarelyOutdone = 503003,
    AskAgain = 503004
};

/// Opens after a lost fight against another player. Offers another fight, or only shows how many wins in a row the
/// player had before.
class RZFAResultLayer : public RZBaseLayer {
public:
    explicit RZFAResultLayer(engine::Ref<RZRivalResultUserData> result) : result_(std::move(result)) {}
    bool init() override { return RZBaseLayer::init(getLanguageText(Title)); }
    void build() override;

private:
    std::string question() const;
    template <class OnPressed>
    RZControlButton* addButton(int title, float x, OnPressed onPressed) {
        return Layout(background_.get())
            .add(createButton({.title = getLanguageText(title), .stretch = 4.5f}, std::move(onPressed)), {x, 0.15f});
    }
    // The button is disabled while a request with the key `kMeeting` is open, since only one fight
    // can be asked for at a time.
    void addFightButton(int title, float x, FightStrength strength) {
        disableWhileAsked(addButton(title, x, [this, strength] { fight(strength); }), kMeeting);
    }
    void fight(FightStrength strength);

    const engine::Ref<RZRivalResultUserData> result_;
};

void RZFAResultLayer::build() {
    titleLabel_->setColor(engine::kBlack);
    titleLabel_->setFontSize(scaledFontSize(46));
    const Layout panel(background_.get());
    addStrip(panel, 0.9f, {0.5f, 0.62f})->setScaleY(1.45f);
    panel.add(RZRivalSprite::create(*result_->rivalData, 1), {0.5f, 0.62f});
    if (result_->pvpType == PVPType::Series) {
        panel.picture("rivallevel_bg.png", {0.5f, 0.37f})->setScale(1.7f);
        panel.text(fillFormat(getLanguageText(Wins), result_->number), {0.5f, 0.28f}, {.size = 40, .width = 0.85f});
        panel.text(getLanguageText(WinsLost), {0.5f, 0.22f}, {.size = 40, .width = 0.85f});
        addButton(GoOn, 0.3f, [this] { doLeave(Closing::Confirmed); });
        addButton(Tip::Cancel, 0.7f, [this] { doLeave(30); });
        // Ends here so that a series gets neither the question nor the fight buttons.
        return;
    }
    panel.text(question(), {0.5f, 0.3f},
               {.size = 40, .box = {0.8f, 0.23f}, .horizontal = engine::HorizontalAlignment::Left});
    // The kind of the lost fight changes only this label; `fight` sends `PVPType::Revenge` in each
    // case.
    addFightButton(result_->pvpType == PVPType::Looter ? Revenge : Again, 0.3f, FightStrength::Fair);
    addFightButton(FightHard, 0.7f, FightStrength::Hard);
}

// Only a looted player is told numbers. With a `winAssessment` of 2 the loss is (2 + 1) * 200 =
// 600 and the text is `BarelyOutdone`; with 0 it is 200 and the text is `Outdone`. The sum is done
// in 64 bits so that a large value from the result can't overflow before it is bounded.
std::string RZFAResultLayer::question() const {
    constexpr int kPrize = 800, kLossPerStep = 200, kBarely = 2;
    if (result_->pvpType != PVPType::Looter) return getLanguageText(AskAgain);
    const int loss = boundedNumber((std::int64_t{result_->winAssessment} + 1) * kLossPerStep);
    return fillFormat(getLanguageText(result_->winAssessment == kBarely ? BarelyOutdone : Outdone),
                      result_->rivalData->name, kPrize, loss);
}

void RZFAResultLayer::fight(FightStrength strength) {
    // The comparison includes this number, so a fair fight needs at least 1 energy and a hard one
    // at least 3. With 2, the fair fight goes ahead and the hard one opens the item popup, while
    // this popup stays open for another try.
    const int energyLacking = strength == FightStrength::Hard ? 2 : 0;
    if (RZ::player().energy <= energyLacking) return LoadingLayer::showLayer(LoadingTwoItemData::create(), this);
    const RZQueueUserData* team = RZ::teams().getDefaultQueue();
    // Without a default team nothing is sent, and the popup closes as cancelled.
    if (!team) return doLeave(Closing::Cancelled);
    chooseRival(PVPType::Revenge, result_->rivalData->guid, *team, strength, result_->avengeId);
    // The popup needn't wait for the answer, because `chooseRival` ties its request to no page.
    doLeave(Closing::Confirmed);
}

}  // namespace

LoadingData* LoadingFAResultData::create(engine::Ref<RZRivalResultUserData> result) {
    return LoadingData::create({.name = "LoadingFAResultData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-rankpay")},
                                .view = makeScreen<RZFAResultLayer>(std::move(result))});
}
