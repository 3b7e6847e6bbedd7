/*
 * Shows who won a fight between players, and what the player got for it. The script supplies the
 * outcome and the awards, while the battle supplies the strengths and the enemy's name. build()
 * places the parts from top to bottom and leaves out the two sides or the reward if there is
 * nothing to show for them. addSide() and addReward() draw on the same background, so their
 * heights have to fit those in build().
 */
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Data/Tips.h"
#include "Fight/script/RZFightUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/arena/Openers.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/actions/Actions.h"

namespace {

enum Words { Reward = 100028, Amount = 100029, Lost = 130020, Won = 130021 };
constexpr float kSidesHeight = 0.75f;  ///< y of the line between the names and the strengths

/// The result of a fight against another player. When this popup closes, the battle's page continues with what follows
/// a fight, such as the gained experience.
class RZPVPResultLayer : public RZBaseLayer {
public:
    RZPVPResultLayer(engine::Ref<RZFightReadyUserData> battle, engine::Ref<RZFightUserData> script)
        : battle_(std::move(battle)), script_(std::move(script)) {}
    bool init() override {
        // The lines below use the background, so they must not run if the base class fails.
        if (!RZBaseLayer::init("scardbg.png", "", false)) return false;
        leaveAnimation_ = Leaving::AtOnce;
        background_->setAnchorPoint(0.5f, 0.5f);
        background_->setPosition(getContentSize().width / 2, getContentSize().height / 2);
        return true;
    }
    void build() override;

private:
    void addSide(const std::string& name, int power, float x);
    void addReward(int amount, const char* icon);

    const engine::Ref<RZFightReadyUserData> battle_;
    const engine::Ref<RZFightUserData> script_;
};

void RZPVPResultLayer::build() {
    const bool isWon = !script_->isLost();
    const Layout panel(background_.get());
    if (isWon) {
        engine::Sprite* sunshine = panel.picture("win_sunshine.png", {0.5f, 1});
        // A negative order draws the rays behind the other pictures on the panel, although they
        // are added first anyway.
        sunshine->setZOrder(-1);
        // Half a turn takes 1.5 seconds, so the rays turn once in 3 seconds, for as long as the
        // popup is open.
        sunshine->runAction(engine::RepeatForever::create(engine::RotateBy::create(1.5f, 180)));
    }
    panel.picture(isWon ? "pvpfight_win.png" : "pvpfight_fail.png", {0.5f, 0.95f});

    // A replay has only the script, without the enemy's name and strength.
    if (battle_.get() != script_.get()) {
        panel.picture("vs.png", {0.5f, kSidesHeight});
        addSide(RZ::player().name, battle_->ownFightPower, 0.25f);
        addSide(battle_->enemyName, battle_->enemyFightPower, 0.75f);
    }

    // Shows experience rather than money if there are both.
    const bool isExperience = script_->awardEXP != 0;
    // With 0 experience and 200 money this is 200, shown with the money icon. If both are 0, there
    // is no reward.
    const int reward = isExperience ? script_->awardEXP : script_->awardMoney;
    if (reward != 0) addReward(reward, isExperience ? "propico_xp.png" : "ico_g.png");
    // Without a reward, the text moves up to the height where the reward's caption would be.
    const float top = reward != 0 ? 0.45f : 0.6f;
    // The text box hangs from `top` and is 0.3 high, so its middle is 0.15 lower. With a reward,
    // that is 0.45 - 0.15 = 0.3.
    panel.plate("award_des_bg.png", {0.75f, panel.fromWidth(0.35f)}, {0.5f, top - 0.15f});
    panel.text(getLanguageText(isWon ? Won : Lost), {0.5f, top},
               {.size = 25, .box = {0.7f, 0.3f}, .horizontal = engine::HorizontalAlignment::Left, .anchor = {0.5f, 1}});
    panel.add(createLeaveButton(Tip::Confirm, 4, Closing::Confirmed), {0.5f, 0.2f});
}

void RZPVPResultLayer::addSide(const std::string& name, int power, float x) {
    const Layout panel(background_.get());
    // The anchor is at the bottom, so the name stands on the line. A width of 0.3 lets the left
    // name reach 0.25 + 0.15 = 0.4 and the right one start at 0.6, which leaves the middle to the
    // "vs" picture.
    panel.text(name, {x, kSidesHeight}, {.width = 0.3f, .anchor = {0.5f, 0}});
    // The icon stands left of the middle, below the name.
    const auto* sign = panel.picture("combatpower_bg.png", {x, kSidesHeight}, {1.5f, 1});
    // The bar continues from the middle of the icon's right edge, so it moves along with the icon.
    const Layout bar(panel.plate("announcement_scale_bg.png", panel.sizeOf("combatpower_bg.png", {2, 0.5f}),
                                 panel.on(sign, {1, 0.5f}), {0, 0.5f}));
    bar.text(intToString(power), {0.95f, 0.5f}, {.color = engine::kWhite, .width = 0.9f, .anchor = {1, 0.5f}});
}

void RZPVPResultLayer::addReward(int amount, const char* icon) {
    const Layout panel(background_.get());
    auto* caption = RZLabelTTF::createWithStrokeSize(getLanguageText(Reward), kTextFont, scaledFontSize(25),
                                                     engine::kWhite, engine::kBlack, 1);
    panel.add(caption, {0.5f, 0.6f});
    // The caption's height, measured on the panel from its upper edge to the point below it. The
    // bar is 1.5 times as high, so it follows the font's size.
    const float height = panel.on(caption, {0, 1}).y - panel.under(caption).y;
    const Layout bar(panel.plate("announcement_scale_bg.png", {0.25f, 1.5f * height}, {0.5f, 0.5f}));
    // The text is the same for experience and money, only the icon differs.
    const auto* kind = bar.picture(icon, {0.98f, 0.5f}, {1, 0.5f});
    // The text may reach from 0.02 to the left edge of the icon. If that edge is at 0.8, the width
    // is 0.78.
    bar.text(fillFormat(getLanguageText(Amount), amount), {0.02f, 0.5f},
             {.size = 25, .color = engine::kWhite, .width = bar.on(kind, {0, 0}).x - 0.02f, .anchor = {0, 0.5f}});
}

}  // namespace

LoadingData* LoadingPVPResultData::create(engine::Ref<RZFightReadyUserData> battle,
                                          engine::Ref<RZFightUserData> script) {
    return LoadingData::create({.name = "LoadingPVPResultData",
                                .units = {spriteSheet("ui-common")},
                                .view = makeScreen<RZPVPResultLayer>(std::move(battle), std::move(script))});
}
