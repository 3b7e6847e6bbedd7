#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Fight/script/RZFightUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/arena/Openers.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/actions/Actions.h"

namespace {

enum Words { Reward = 100028, Amount = 100029, Lost = 130020, Won = 130021 };

/// How a fight against another player went. The battle goes on when the player has seen it.
class RZPVPResultLayer : public RZBaseLayer {
public:
    RZPVPResultLayer(engine::Ref<RZFightReadyUserData> battle, engine::Ref<RZFightUserData> script)
        : battle_(std::move(battle)), script_(std::move(script)) {}
    bool init() override {
        if (!RZBaseLayer::init("scardbg.png", "", false)) return false;
        leaveAnimation_ = Leaving::AtOnce;
        background_->setAnchorPoint(0.5f, 0.5f);
        background_->setPosition(getContentSize().width / 2, getContentSize().height / 2);
        return true;
    }
    void build() override;

private:
    void addSide(const std::string& name, int power, float x);
    void addReward(int amount);

    const engine::Ref<RZFightReadyUserData> battle_;
    const engine::Ref<RZFightUserData> script_;
};

void RZPVPResultLayer::build() {
    constexpr int kOwnTeam = 1;
    const bool isWon = script_->victoryTeam == kOwnTeam;
    const Layout panel(background_.get());
    if (isWon) {
        engine::Sprite* sunshine = panel.picture("win_sunshine.png", {0.5f, 1});
        sunshine->setZOrder(-1);
        sunshine->runAction(engine::RepeatForever::create(engine::RotateBy::create(1.5f, 180)));
    }
    panel.picture(isWon ? "pvpfight_win.png" : "pvpfight_fail.png", {0.5f, 0.87f});

    // Without an announcement, as of a battle of the past, the enemy has neither a name nor a strength.
    if (!battle_->enemyName.empty()) {
        panel.picture("vs.png", {0.5f, 0.73f});
        addSide(RZ::player().name, battle_->ownFightPower, 0.26f);
        addSide(battle_->enemyName, battle_->enemyFightPower, 0.74f);
    }

    // Experience counts more than money.
    const int reward = script_->awardEXP != 0 ? script_->awardEXP : script_->awardMoney;
    if (reward != 0) addReward(reward);
    const float top = reward != 0 ? 0.48f : 0.58f;
    panel.plate("award_des_bg.png", {0.82f, top - 0.23f}, {0.5f, top}, {0.5f, 1});
    panel.text(getLanguageText(isWon ? Won : Lost), {0.5f, top - 0.03f},
               {.size = 25, .box = {0.74f, 0}, .horizontal = engine::HorizontalAlignment::Left, .anchor = {0.5f, 1}});
    panel.add(createLeaveButton(Tip::Confirm, 4, Closing::Confirmed), {0.5f, 0.14f});
}

void RZPVPResultLayer::addSide(const std::string& name, int power, float x) {
    const Layout panel(background_.get());
    panel.text(name, {x, 0.76f}, {.size = 28, .width = 0.38f});
    const auto* sign = panel.picture("combatpower_bg.png", {x - 0.1f, 0.69f});
    const Layout bar(
        panel.plate("announcement_scale_bg.png", {0.19f, 0.07f}, panel.on(sign, {1.03f, 0.5f}), {0, 0.5f}));
    bar.text(intToString(power), {0.88f, 0.5f}, {.size = 23, .anchor = {1, 0.5f}});
}

void RZPVPResultLayer::addReward(int amount) {
    const Layout panel(background_.get());
    const auto* caption = panel.text(getLanguageText(Reward), {0.36f, 0.555f}, {.size = 27});
    const Layout bar(
        panel.plate("announcement_scale_bg.png", {0.25f, 0.075f}, panel.on(caption, {1.15f, 0.5f}), {0, 0.5f}));
    bar.text(fillFormat(getLanguageText(Amount), amount), {0.1f, 0.5f}, {.size = 27, .anchor = {0, 0.5f}});
}

}  // namespace

LoadingData* LoadingPVPResultData::create(engine::Ref<RZFightReadyUserData> battle,
                                          engine::Ref<RZFightUserData> script) {
    return LoadingData::create({.name = "LoadingPVPResultData",
                                .units = {spriteSheet("ui-common")},
                                .view = makeScreen<RZPVPResultLayer>(std::move(battle), std::move(script))});
}
