#include "Component/Layout.h"
#include "Component/cards/RZTurnCardSprite.h"
#include "Data/Tips.h"
#include "Protocol/ContinueLoginAwardRecRequest.h"
#include "Protocol/ContinueLoginAwardRecResponse.h"
#include "UserData/Awards.h"
#include "Utils/Sounds.h"
#include "Utils/Text.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/actions/Actions.h"

#include <algorithm>
#include <cmath>

using engine::Ref;

namespace {

enum Words { Title = 100031, Day = 100032, Explanation = 501333 };

constexpr engine::Color kRed{190, 20, 10};
constexpr int kInRow = 3;
constexpr float kCardsTop = 0.79f, kCardsBottom = 0.38f;

/// For some days in a row: rewards face down, of which the player turns as many over as he has come days.
class RZContinueAwardLayer : public RZBaseLayer {
public:
    bool init() override { return RZBaseLayer::init(getLanguageText(Title)); }

    void build() override {
        closeButton_->setVisible(false);
        const Layout panel(background_.get());
        layOutCards(panel);
        addDays(panel);
        panel.text(getLanguageText(Explanation), {0.5f, 0.235f},
                   {.size = 25, .color = kRed, .box = {0.8f, 0}, .anchor = {0.5f, 1}});
        confirmButton_ = createLeaveButton(Tip::Confirm, 5, Closing::Cancelled);
        panel.add(confirmButton_.get(), {0.5f, 0.12f});
        confirmButton_->setVisible(turnsLeft_ <= 0);
    }

    void onTouchEnded(engine::Touch& touch) override {
        const auto card = std::ranges::find_if(
            cards_, [&](const Ref<RZTurnCardSprite>& each) { return each->containsPoint(touch.getLocation()); });
        if (card != cards_.end() && turnsLeft_ > 0 && !isLeaving_ && !(*card)->getIsOpen()) {
            turn(static_cast<int>(card - cards_.begin()));
        }
        RZBaseLayer::onTouchEnded(touch);
    }

private:
    void layOutCards(const Layout& panel) {
        const RZ::Records<RZWareUserData>& rewards = RZ::awards().continueLoginAwardItems;
        turnsLeft_ = std::min(RZ::awards().canTurnCardNumber, static_cast<int>(rewards.size()));
        const float rows = std::ceil(static_cast<float>(rewards.size()) / kInRow);
        const float rowHeight = std::min((kCardsTop - kCardsBottom) / rows, 0.22f);
        for (int i = 0; i < std::ssize(rewards); ++i) {
            auto* card = RZTurnCardSprite::createWithSpriteFileName("unknow_item_bg.png", *rewards[i]);
            const float room = background_->getContentSize().height * rowHeight * 0.95f;
            const float scale = std::min(1.0f, room / card->getContentSize().height);
            const auto column = static_cast<float>(i % kInRow - 1), row = static_cast<float>(i / kInRow);
            panel.add(card, {0.5f + 0.255f * column, kCardsTop - rowHeight * (row + 0.5f)});
            card->setScale(0);
            card->runAction(engine::Sequence::create(engine::DelayTime::create(0.05f * static_cast<float>(i)),
                                                     engine::EaseOut::create(engine::ScaleTo::create(0.2f, scale), 2)));
            cards_.emplace_back(card);
        }
    }

    static void addDays(const Layout& panel) {
        for (int day = 1; day <= 3; ++day) {
            const float place = 0.5f + 0.255f * static_cast<float>(day - 2);
            const bool isReached = RZ::awards().continueLoginAwardDay >= day;
            panel.picture(isReached ? "day_star_light.png" : "day_star_unlight.png", {place, 0.29f});
            panel.text(fillFormat(getLanguageText(Day), day), {place, 0.35f}, {.size = 25});
        }
    }

    void turn(int index) {
        playEffect("audio/card_open.mp3");
        cards_[index]->setZOrder(1);  // so that its light lies over the others
        cards_[index]->openCard(true);
        ask(RZ::ContinueLoginAwardRecRequest{formatString("%d#", index)},
            {.answers = {[this](const RZ::ContinueLoginAwardRecResponse& answer) {
                 if (answer.isSuccess || isLeaving_) return;
                 doLeave(Closing::Cancelled);
                 RZTipHelper::confirm(answer.errorUnit);
             }}});
        if (--turnsLeft_ > 0) return;
        scheduleOnce(
            "reveal", [this](float) { openAllCard(); }, 0.5f);
    }

    void openAllCard() {
        confirmButton_->setVisible(true);
        for (const auto& card : cards_) card->openCard(false);
    }

    std::vector<Ref<RZTurnCardSprite>> cards_;
    Ref<RZControlButton> confirmButton_;
    int turnsLeft_ = 0;
};

}  // namespace

LoadingData* LoadingContinueAwardData::create() {
    return LoadingData::create({.name = "LoadingContinueAwardData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-main")},
                                .view = makeScreen<RZContinueAwardLayer>()});
}
