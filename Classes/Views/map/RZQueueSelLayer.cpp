/*
 * Builds a popup with one button for each of three teams and hands the team that the player taps
 * to the caller's callback. The constructor settles which team counts as the one shown, build()
 * marks that team in red and disables the teams that are out, and choose() handles a tap: it
 * reports the team and removes the popup. Teams are known here by their numbers 1 to 3, and are
 * turned into user data only when one is chosen.
 */
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Data/Tips.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Colors.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/map/Openers.h"

using engine::Ref;

namespace {

// The names of the teams need consecutive ids, because build() adds the team's number to the
// first: team 3 gets 501506 + 3 - 1 = 501508.
enum Words { Title = 500007, FirstTeam = 501506, Default = 501510, Looting = 501514, Patroling = 501515 };

/// Lets the player choose one of his three teams. Teams that are out can't be chosen.
class RZQueueSelLayer : public RZBaseLayer {
public:
    using OnSelected = std::function<void(RZQueueUserData*)>;
    // Without a team to show, the default team counts as shown. Only the number is kept, not the
    // reference.
    RZQueueSelLayer(Ref<RZQueueUserData> shown, OnSelected onSelected)
        : shown_(shown ? shown->index : RZ::teams().getDefaultQueueIndex()), onSelected_(std::move(onSelected)) {}
    bool init() override { return RZBaseLayer::init(getLanguageText(Title)); }

    void build() override {
        const RZRoleUserData& role = RZ::player();
        const Layout panel(background_.get());
        const engine::Size frame = engine::Sprite::createWithSpriteFrameName("btn_bg.png")->getContentSize();
        for (int team = 1; team <= 3; ++team) {
            // Gives 0.7, 0.5 and 0.3 of the panel's height for teams 1, 2 and 3, which leaves room
            // for a reason below each button.
            const float height = 0.9f - 0.2f * static_cast<float>(team);
            RZControlButton* button = createButton({.title = getLanguageText(FirstTeam + team - 1),
                                                    .fontSize = 46,
                                                    .size = {frame.width * 11.4f, frame.height * 1.5f}},
                                                   [this, team] { choose(team); });
            panel.add(button, {0.5f, height});
            if (team == shown_) button->setTitleColorForState(kWarningRed, engine::ControlState::Normal);
            const auto keepOut = [&](int reason) {
                button->setEnabled(false);
                panel.text(getLanguageText(reason), panel.on(button, {0.5f, -0.15f}),
                           {.font = kTitleFont,
                            .box = {0.8f, panel.sizeOf("btn_bg.png", {1, 1.5f}).height},
                            .anchor = {0.5f, 1}});
            };
            // The timers come before the default team, so a button gets one reason at most: if
            // team 2 is the default and is looting, the text says Looting, even during a stage.
            if (team == 2 && role.PVPLootingTime > 0) {
                keepOut(Looting);
            } else if (team == 3 && role.PVPPatrolingTime > 0) {
                keepOut(Patroling);
            } else if (role.getIsAtWar() && team == RZ::teams().getDefaultQueueIndex()) {
                keepOut(Default);
            }
            // Red text needs a white outline on an enabled button. On a disabled one the text is white.
            if (team == shown_ && button->isEnabled()) {
                static_cast<RZLabelTTF*>(button->getTitleLabel())->setStrokeColor(engine::kWhite);
            }
        }
    }

private:
    void choose(int team) {
        // A tap on the team already shown changes nothing: the popup stays open and the callback
        // doesn't run.
        if (team == shown_) return;
        // The callback or removeFromParent() may drop the last other reference to the popup, so
        // this one keeps it until the method ends.
        const Ref<RZQueueSelLayer> alive(this);
        // `closeFunc` must only run if the player closes the popup without choosing a team.
        setCloseFunc({});
        if (onSelected_) onSelected_(RZ::teams().getQueue(team));
        removeFromParent();
    }

    const int shown_;
    const OnSelected onSelected_;
};

}  // namespace

LoadingData* LoadingQueueSelData::create(Ref<RZQueueUserData> shown, std::function<void(RZQueueUserData*)> onSelected) {
    return LoadingData::create({
        .name = "LoadingQueueSelData",
        .units = {spriteSheet("ui-common")},
        .view = makeScreen<RZQueueSelLayer>(std::move(shown), std::move(onSelected)),
    });
}
