#include "Component/Layout.h"
#include "Component/effects/RZElementCache.h"
#include "Data/Tips.h"
#include "Utils/Sounds.h"
#include "Views/awards/AwardPopup.h"
#include "Views/awards/Openers.h"
#include "engine/actions/Actions.h"

namespace {

enum Words { Opened = 501529, Inside = 501530, Bought = 501531, Extra = 501532 };

constexpr engine::Color kRed{190, 20, 10};

/// Shows what the player has received, until he confirms it.
class ReceivedLayer : public AwardPopup {
protected:
    using AwardPopup::AwardPopup;

    void build() override {
        closeButton_->setVisible(false);
        const Layout panel(background_.get());
        panel.add(createLeaveButton(Tip::Confirm, 4, Closing::Cancelled), {0.5f, 0.15f});
        playEffect("audio/loot.mp3");
    }
};

/// What was in a box.
class RZOpenBoxLayer : public ReceivedLayer {
public:
    explicit RZOpenBoxLayer(RZ::Records<RZWareUserData> rewards)
        : ReceivedLayer(Opened), rewards_(std::move(rewards)) {}

    void build() override {
        ReceivedLayer::build();
        const Layout panel(background_.get());
        std::string inside = getLanguageText(Inside);
        for (const auto& reward : rewards_) {
            if (reward != rewards_.front()) inside += "、";
            inside += reward->name + " X " + std::to_string(reward->count);
        }
        panel.text(inside, {0.5f, 0.77f}, {.size = 25, .color = kRed, .box = {0.78f, 0.135f}, .anchor = {0.5f, 1}});

        const float room = background_->getContentSize().width * 0.8f;
        auto* cells = panel.add(createRewards(rewards_, room, CellBorder::Fine), {0.5f, 0.425f});
        float wait = 0.15f;
        for (const auto& cell : cells->getChildren()) {
            jumpOut(cell.get(), wait);
            wait += 0.12f;
        }
    }

private:
    static void jumpOut(engine::Node* cell, float wait) {
        cell->setScale(0);
        cell->runAction(engine::Sequence::create(
            engine::DelayTime::create(wait),
            engine::CallFunc::create([cell] { RZElementCache::sharedInstance()->playSkill("effect5016", cell, -1); }),
            engine::EaseOut::create(engine::ScaleTo::create(0.18f, 1.2f), 2), engine::ScaleTo::create(0.12f, 1)));
    }

    RZ::Records<RZWareUserData> rewards_;
};

/// What the player has paid for.
class RechargedLayer : public ReceivedLayer {
public:
    explicit RechargedLayer(engine::Ref<RZPayInfoUserData> offer) : ReceivedLayer(0), offer_(std::move(offer)) {}

    void build() override {
        ReceivedLayer::build();
        titleLabel_->setString("充值成功");
        const Layout frame(Layout(background_.get()).plate("prop_border.png", {0.8f, 0.34f}, {0.5f, 0.5f}));
        const Layout panel(frame.plate("pay_bas9.png", {0.97f, 0.94f}, {0.5f, 0.5f}));
        const int extra = offer_->offer.unionDoller;
        addLine(panel, Bought, offer_->getCfgdata()->getPoint(), extra > 0 ? 0.7f : 0.5f);
        if (extra > 0) addLine(panel, Extra, extra, 0.3f);
    }

private:
    static void addLine(const Layout& panel, int caption, int points, float height) {
        panel.text(getLanguageText(caption), {0.08f, height}, {.anchor = {0, 0.5f}});
        const auto* icon = panel.picture("ico_lmb.png", {0.58f, height});
        panel.text(std::to_string(points), panel.on(icon, {1.15f, 0.5f}),
                   {.font = kBoldFont, .size = 36, .anchor = {0, 0.5f}});
    }

    engine::Ref<RZPayInfoUserData> offer_;
};

LoadingData* openerOf(std::function<engine::Node*()> view) {
    return LoadingData::create(
        {.name = "LoadingOpenBoxData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay")},
         .view = std::move(view)});
}

}  // namespace

LoadingData* LoadingOpenBoxData::create(RZ::Records<RZWareUserData> rewards) {
    return openerOf(makeScreen<RZOpenBoxLayer>(std::move(rewards)));
}

LoadingData* LoadingOpenBoxData::create(engine::Ref<RZPayInfoUserData> offer) {
    return openerOf(makeScreen<RechargedLayer>(std::move(offer)));
}
