/*
 * Makes two popups that confirm a gain: one lists wares with their counts, the other shows the
 * points of a payment. Either `create` overload passes its argument on to its layer, and
 * `openerOf` wraps the result in a `LoadingData` with the same name and sprite sheets for both.
 * The layers just store the argument when constructed; `build` reads it later and starts with the
 * frame that both share.
 */
#include "Data/Tips.h"
#include "Utils/Colors.h"
#include "Views/awards/AwardPopup.h"
#include "Views/awards/Openers.h"

namespace {

enum Words { Opened = 501529, Inside = 501530, Bought = 501531, Extra = 501532 };

/// Base of the popups that show what the player has received.
class ReceivedLayer : public AwardPopup {
protected:
    using AwardPopup::AwardPopup;

    /// Puts the title between two ornaments, and adds the button that closes the popup.
    void addFrame(const Layout& panel, float titleAt) {
        closeButton_->setVisible(false);
        panel.move(titleLabel_.get(), {0.5f, titleAt});
        panel.picture("yellow_title_bg.png", {0.25f, titleAt});
        panel.picture("yellow_title_bg.png", {0.75f, titleAt})->setFlipX(true);
        panel.add(createLeaveButton(Tip::Confirm, 4, Closing::Cancelled), {0.5f, 0.2f});
    }
};

/// What was in a box.
class RZOpenBoxLayer : public ReceivedLayer {
public:
    explicit RZOpenBoxLayer(RZ::Records<RZWareUserData> rewards)
        : ReceivedLayer(Opened), rewards_(std::move(rewards)) {}

    void build() override {
        const Layout panel(background_.get());
        addFrame(panel, 0.85f);
        std::string inside = getLanguageText(Inside);
        for (const auto& reward : rewards_) {
            // The separator goes in front of a reward, so none trails at the end: wares A and B
            // with counts 2 and 1 add "A X 2、B X 1".
            if (reward != rewards_.front()) inside += "、";
            inside += reward->name + " X " + std::to_string(reward->count);
        }
        constexpr float kRewards = 0.5f;
        const bool inTwoRows = std::ssize(rewards_) > kInRow;
        // With two rows of rewards, the text has less height and begins right below the title.
        const float top = inTwoRows ? 0.8f : 0.75f;
        // Upper edge of the topmost row, as a fraction of the panel: the row's centre plus half a
        // border. With a border height of 0.2 and one row, that is 0.5 + 0.1 = 0.6, which leaves
        // the text a box of 0.75 - 0.6 = 0.15.
        const float rewardsTop =
            kRewards + (inTwoRows ? kSecondRow : 0) + panel.sizeOf("ico_sborder2_bg.png").height / 2;
        panel.text(inside, {0.5f, top},
                   {.size = 25, .color = kWarningRed, .box = {0.7f, top - rewardsTop}, .anchor = {0.5f, 1}});
        // The starting point moves left by 0.1 for each reward: one reward gives 0.4, three give
        // 0.2.
        addRewards(panel, rewards_, {0.5f - 0.1f * static_cast<float>(rewards_.size()), kRewards});
    }

private:
    RZ::Records<RZWareUserData> rewards_;
};

/// What the player has bought with real money.
class RechargedLayer : public ReceivedLayer {
public:
    // The title id is 0 because `build` sets the title's text itself.
    explicit RechargedLayer(engine::Ref<RZPayInfoUserData> offer)
        : ReceivedLayer(0, engine::kBlack), offer_(std::move(offer)) {}

    void build() override {
        const Layout panel(background_.get());
        addFrame(panel, 0.8f);
        titleLabel_->setString("充值成功");
        panel.plate("prop_border.png", {0.8f, 0.2f}, {0.5f, 0.5f});
        const Layout paper(panel.plate("pay_bas9.png", {0.78f, 0.19f}, {0.5f, 0.5f}));
        const int extra = offer_->offer.unionDoller;
        // A single line stands in the middle of the paper. With a bonus, the two lines move to 0.7
        // and 0.3.
        addLine(paper, Bought, offer_->getCfgdata()->getPoint(), extra > 0 ? 0.7f : 0.5f);
        if (extra > 0) addLine(paper, Extra, extra, 0.3f);
    }

private:
    // The number starts at the icon's right edge, so the icons of both lines stay aligned however
    // many digits follow.
    static void addLine(const Layout& paper, int caption, int points, float height) {
        paper.text(getLanguageText(caption), {0.02f, height}, {.size = 25, .anchor = {0, 0.5f}});
        const auto* icon = paper.picture("ico_lmb.png", {0.7f, height});
        paper.text(std::to_string(points), paper.on(icon, {1, 0.5f}), {.size = 25, .anchor = {0, 0.5f}});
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
