/*
 * Lets the player turn over as many cards as he has turns, and then reveals the rest.
 * `layOutCards` sets `turnsLeft_` and creates one card per reward; a tap reaches `turn`, which
 * opens the card, tells the server its index and counts down. Once the last turn is used,
 * `openAllCard` runs after a short delay and shows the confirm button. The close button stays
 * hidden, so that button is the visible way out.
 */
#include "Component/Layout.h"
#include "Component/cards/RZTurnCardSprite.h"
#include "Data/Tips.h"
#include "Protocol/ContinueLoginAwardRecRequest.h"
#include "Protocol/ContinueLoginAwardRecResponse.h"
#include "UserData/Awards.h"
#include "Utils/Colors.h"
#include "Utils/Text.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/RZBaseLayer.h"

#include <algorithm>

using engine::Ref;

namespace {

enum Words { Title = 100031, Day = 100032, Explanation = 501333 };

constexpr int kInRow = 3;
constexpr float kLeft = 0.15f;
constexpr auto kBack = "unknow_item_bg.png";

/// The award for logging in on consecutive days: cards lie face down, and the player turns over one for each day.
class RZContinueAwardLayer : public RZBaseLayer {
public:
    bool init() override { return RZBaseLayer::init(getLanguageText(Title)); }

    void build() override {
        closeButton_->setVisible(false);
        const Layout panel(background_.get());
        layOutCards(panel);
        addDays(panel);
        panel.text(getLanguageText(Explanation), {0.5f, 0.25f},
                   {.size = 25, .color = kWarningRed, .box = {0.8f, 0.2f}, .anchor = {0.5f, 1}});
        confirmButton_ = createLeaveButton(Tip::Confirm, 5, Closing::Cancelled);
        panel.add(confirmButton_.get(), {0.5f, 0.13f});
        // `layOutCards` must have run by now, since it sets `turnsLeft_`. With no turns to use,
        // the player can leave at once; otherwise `openAllCard` shows the button later.
        confirmButton_->setVisible(turnsLeft_ <= 0);
    }

    void onTouchEnded(engine::Touch& touch) override {
        const auto card = std::ranges::find_if(
            cards_, [&](const Ref<RZTurnCardSprite>& each) { return each->containsPoint(touch.getStartLocation()); });
        // The comparison with `end()` has to stay first, because the last condition dereferences
        // `card`. A touch that moved is not a tap, and a card that is already open doesn't use up
        // a turn.
        if (card != cards_.end() && !touch.hasMoved() && turnsLeft_ > 0 && !isLeaving_ && !(*card)->getIsOpen()) {
            turn(static_cast<int>(card - cards_.begin()));
        }
        RZBaseLayer::onTouchEnded(touch);
    }

private:
    /// The distance from one card to the next.
    static engine::Size stepOf(const Layout& panel) { return panel.sizeOf(kBack, {1.1f, 1.1f}); }

    void layOutCards(const Layout& panel) {
        const RZ::Records<RZWareUserData>& rewards = RZ::awards().continueLoginAwardItems;
        // Without this limit, 4 turns with 3 rewards would leave one turn that can't be used, so
        // the confirm button would never appear.
        turnsLeft_ = std::min(RZ::awards().canTurnCardNumber, static_cast<int>(rewards.size()));
        const auto [across, down] = stepOf(panel);
        for (int i = 0; i < std::ssize(rewards); ++i) {
            // The card with index 4 goes to column 1 of row 1, which is the middle of the second
            // row.
            const auto column = static_cast<float>(i % kInRow), row = static_cast<float>(i / kInRow);
            cards_.emplace_back(panel.add(RZTurnCardSprite::createWithSpriteFileName(kBack, *rewards[i]),
                                          {kLeft + across * column, 0.8f - down * row}, {0, 1}));
        }
    }

    static void addDays(const Layout& panel) {
        for (int day = 1; day <= 3; ++day) {
            // The centre of a card in the column for this day: the left margin, half a card, and
            // one step for each earlier day.
            const float place =
                kLeft + panel.sizeOf(kBack).width / 2 + stepOf(panel).width * static_cast<float>(day - 1);
            const bool isReached = RZ::awards().continueLoginAwardDay >= day;
            panel.text(fillFormat(getLanguageText(Day), day), {place, 0.35f}, {.size = 25});
            panel.picture(isReached ? "day_star_light.png" : "day_star_unlight.png", {place, 0.3f});
        }
    }

    void turn(int index) {
        cards_[index]->openCard(true);
        // If the server refuses several cards, only the first refusal is shown. It is shown even if the popup has been
        // closed by then.
        const auto tell = [isTold = isTold_, leave = whileAlive(this, [this] { doLeave(Closing::Cancelled); })](
                              const RZ::ContinueLoginAwardRecResponse& answer) mutable {
            // A success returns before the flag is touched, so a refusal that arrives after it is
            // still shown.
            if (answer.isSuccess || std::exchange(*isTold, true)) return;
            leave();
            RZTipHelper::confirm(answer.errorUnit);
        };
        // The index counts from zero: turning the third card sends "2#".
        askServer(RZ::ContinueLoginAwardRecRequest{formatString("%d#", index)}, {.answers = {tell}});
        // The turn counts as used when the request is sent, without waiting for the answer.
        if (--turnsLeft_ > 0) return;
        scheduleOnce(
            "reveal", [this](float) { openAllCard(); }, 0.5f);
    }

    void openAllCard() {
        confirmButton_->setVisible(true);
        for (const auto& card : cards_) card->openCard(false);
    }

    // In the order of the rewards, so that a card's position here is also the index sent to the
    // server.
    std::vector<Ref<RZTurnCardSprite>> cards_;
    Ref<RZControlButton> confirmButton_;
    int turnsLeft_ = 0;
    /// whether a refusal has been shown; the answers' handlers share this value, since they may run after the popup is
    /// gone
    const std::shared_ptr<bool> isTold_ = std::make_shared<bool>(false);
};

}  // namespace

LoadingData* LoadingContinueAwardData::create() {
    return LoadingData::create({.name = "LoadingContinueAwardData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-main")},
                                .view = makeScreen<RZContinueAwardLayer>()});
}
