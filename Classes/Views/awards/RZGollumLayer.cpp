/*
 * Runs a page where the player strikes a creature, for free or for a price, and gets what it
 * drops. A button calls `playGollum`, whose answer goes to `onPlayGollum` if the page is still
 * open, or to a popup elsewhere if it isn't. The page plays the blow at once, and a second later
 * drops the pictures and queues the names, which `tick` shows one by one. `untold_` holds the
 * rewards from the answer until their names appear, so that `doLeave` can still report them. The
 * two queues must therefore keep the same order.
 */
#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/MoneyPanel.h"
#include "Component/RZLabelTTF.h"
#include "Component/effects/RZElementCache.h"
#include "Data/Tips.h"
#include "Protocol/GollumAwardRecRequest.h"
#include "Protocol/GollumAwardRecResponse.h"
#include "Protocol/GollumAwardViewRequest.h"
#include "Protocol/GollumAwardViewResponse.h"
#include "UserData/Activities.h"
#include "UserData/Reward.h"
#include "Utils/RZAction.h"
#include "Utils/Random.h"
#include "Utils/Scales.h"
#include "Utils/Sounds.h"
#include "Utils/Text.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/Puppet.h"

#include <deque>

using engine::DelayTime;
using engine::JumpBy;
using engine::Sequence;

namespace {

enum Words {
    Title = 500123,
    Free = 500124,
    Knock = 500125,
    KnockHard = 500126,
    Mumble = 500127,
    Grumble = 500128,
    Story = 150029,
    Got = 130022,
    PriceInGold = 501602,
    PriceInUnionDollers = 501704
};
/// What a strike costs; the server uses these numbers.
enum Strike { ForNothing, ForGold, ForUnionDollers };

constexpr engine::Color kGreen{0, 255, 0}, kYellow{255, 255, 0};
// Seconds between two calls of `tick`, and so between two names.
constexpr float kTick = 0.5f;
// Both buttons and the request use this key, so a strike under way disables both buttons.
constexpr auto kStrike = "strike";
// Drawing order on the page. The reward pictures take `Prey`, `Prey + 1` and so on, so up to 50 of
// them stay below `Shower`.
enum Order { Creature = 50, Blow = 100, Speech = 102, Prey = 150, Shower = 200 };

std::string priceOf(Strike strike) {
    // These amounts are only for display: the request carries the kind of strike, not its price.
    constexpr int kGold = 1000, kUnionDollers = 10;
    if (strike == ForNothing) return "(" + getLanguageText(Free) + ")";
    return "(" +
           (strike == ForGold ? fillFormat(getLanguageText(PriceInGold), kGold)
                              : fillFormat(getLanguageText(PriceInUnionDollers), kUnionDollers)) +
           "/次)";
}

/// A creature that hoards things. Whoever strikes it gets some of them.
class RZGollumLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("cave.png", getLanguageText(Title), "main_topbar.png", ""); }

    void build() override {
        const Layout page(background_.get());
        page.text(getLanguageText(Story), {0.5f, 0.8f},
                  {.font = kBoldFont,
                   .size = 25,
                   .color = engine::kWhite,
                   .box = {0.86f, 0.2f},
                   .horizontal = engine::HorizontalAlignment::Left});
        addCheapButton(page);
        addDearButton(page);
        addMoneyPanel(page, Money::Gold, {0.1f, 0.05f}, {0, 0.5f});
        addMoneyPanel(page, Money::UnionDollers, {0.9f, 0.05f}, {1, 0.5f});
        addCreature(page);

        schedule(
            "tick", [this](float seconds) { tick(seconds); }, kTick);
    }

    void doLeave(int result) override {
        // The base class goes first; then the rewards whose names haven't appeared yet are shown
        // in a popup. The exchange empties the list, so a second call doesn't report them again.
        RZBaseScene::doLeave(result);
        tellElsewhere(std::exchange(untold_, {}));
    }

private:
    struct Named {
        std::string text;
        engine::Color color;
    };

    void addCreature(const Layout& page) {
        creature_ = engine::Puppet::create("GuLu.json", getResourceScale());
        // The page works without the creature; `onPlayGollum` checks the pointer too.
        if (!creature_) return;
        page.add(creature_.get(), {0.5f, 0.2f})->setZOrder(Creature);
        for (const char* strike : {"Click1", "Click2"}) {
            creature_->setMix("Idle", strike, 1);
            creature_->setMix(strike, "Idle", 0.4f);
        }
        creature_->play("Idle", true);
    }

    // --- The buttons.
    static Strike cheapest() { return RZ::activities().gollumFreeTimes > 0 ? ForNothing : ForGold; }

    /// Adds the button that uses up the free strikes first, and then costs gold.
    void addCheapButton(const Layout& page) {
        // The kind of strike is worked out at the press, not when the button is made, so it fits
        // the number of free strikes at that moment.
        auto* button = createButton({.title = getLanguageText(Free), .stretch = 6}, [this] { playGollum(cheapest()); });
        page.add(button, {0.28f, 0.15f});
        auto* price = addPrice(page, 0.28f);
        follow(button, cheapest, [price](RZControlButton* shown, Strike strike) {
            shown->setTitle(getLanguageText(strike == ForNothing ? Free : Knock));
            price->setString(priceOf(strike));
            shown->disableUntilSeen();
        });
        followTimes(button, [] {
            // With 2 free strikes and 5 for gold, the button shows 2. When the free ones are used
            // up, it shows 5 and the price changes to gold.
            return cheapest() == ForNothing ? RZ::activities().gollumFreeTimes : RZ::activities().gollumGoldTimes;
        });
    }

    void addDearButton(const Layout& page) {
        auto* button =
            createButton({.title = getLanguageText(KnockHard), .stretch = 6}, [this] { playGollum(ForUnionDollers); });
        page.add(button, {0.74f, 0.15f});
        addPrice(page, 0.74f)->setString(priceOf(ForUnionDollers));
        followTimes(button, [] { return RZ::activities().gollumUnionTimes; });
    }

    static engine::Label* addPrice(const Layout& page, float place) {
        // The text starts out empty; the callers fill in the price.
        return page.text("", {place, 0.1f}, {.font = kBoldFont, .size = 25, .color = kGreen});
    }

    template <class Read>
    static void followTimes(RZControlButton* button, Read read) {
        // The number shown and the state of the button come from the same `read`, so a button that
        // shows zero can't be pressed.
        follow(button, read, &RZControlButton::setNewCount);
        disableWhileAsked(button, kStrike, [read] { return read() > 0; });
    }

    // --- A strike.
    void playGollum(Strike strike) {
        playEffect("audio/hit1.mp3");
        // If the player has left this page, the rewards appear in a popup on his current page.
        const auto show = [page = engine::WeakRef(this)](const RZ::GollumAwardRecResponse& answer) {
            // A refusal goes to the top scene, because the page may be gone by now.
            if (!answer.isSuccess) {
                return RZTipHelper::warning(RZTipHelper::getErrorMessageWithErrorUnit(answer.errorUnit),
                                            LoadingLayer::getTopScene());
            }
            // The strong reference keeps the page alive until the answer has been handled.
            const engine::Ref<RZGollumLayer> cave = page.get();
            // A page that is leaving has already handed over its `untold_`. Rewards added to it
            // now would never be shown, so they get a popup of their own.
            if (cave && !cave->isLeaving_) {
                cave->onPlayGollum(answer);
            } else {
                tellElsewhere(makeWares(answer.itemUnits));
            }
        };
        // After a refusal, the view request loads the remaining strikes again, since the numbers
        // on the buttons may be out of date.
        askServer(RZ::GollumAwardRecRequest{strike},
                  {.key = kStrike, .answers = {show}, .lookAgain = {RZ::GollumAwardViewRequest{}}});
    }

    static void tellElsewhere(const RZ::Records<RZWareUserData>& rewards) {
        // `doLeave` relies on this check: it calls this method even when all names have been
        // shown.
        if (rewards.empty()) return;
        LoadingLayer::showLayer(LoadingRewardItemsShowData::create(getLanguageText(Title), rewards));
    }

    void onPlayGollum(const RZ::GollumAwardRecResponse& answer) {
        RZElementCache::sharedInstance()->playSkill(answer.isCrit ? "effect5017" : "effect5018", background_.get(),
                                                    Blow);
        if (creature_) {
            creature_->play(answer.isCrit ? "Click2" : "Click1");
            // A strike's animation plays once; then the creature goes back to its endless idling.
            creature_->playNext("Idle", true);
        }
        // The function keeps its own list of rewards: the next strike may be answered before these rewards are shown.
        const auto rewards = makeWares(answer.itemUnits);
        // Done at once and not in `drop`: if the player leaves during the one-second delay,
        // `doLeave` must already know these rewards.
        untold_.insert(untold_.end(), rewards.begin(), rewards.end());
        const auto drop = [this, rewards, color = answer.isCrit ? kYellow : kGreen] {
            dropRewards(rewards);
            for (const auto& reward : rewards) {
                names_.push_back({reward->name + "x" + std::to_string(reward->count), color});
            }
        };
        runAction(Sequence::create(DelayTime::create(1), engine::CallFunc::create(drop)));
    }

    /// The rewards fly out of the creature and land side by side.
    void dropRewards(const RZ::Records<RZWareUserData>& rewards) {
        RZElementCache::sharedInstance()->playSkill("effect5019", background_.get(), Shower);
        const auto [width, height] = background_->getContentSize();
        // The distance between two pictures that have landed.
        const float step = 35 * scaledSize2();
        for (int i = 0; i < std::ssize(rewards); ++i) {
            engine::Sprite* picture = createPicture({.resName = rewards[i]->resName, .icoType = rewards[i]->icoType});
            picture->setScale(rewards[i]->icoType == 1 ? 0.6f : 1);
            picture->setPosition(width / 2, height / 2);
            background_->addChild(picture, Prey + i);
            // The first jump takes picture `i` to 0.21 of the width plus `i` steps left of the
            // centre, and the second one step further. Picture 2 thus ends 3 steps beyond the 0.21
            // mark, so the pictures don't land on top of each other.
            const float way = -0.21f * width - step * static_cast<float>(i);
            // The whole sequence takes 0.125 + 0.75 + 0.375 + 1.5 = 2.75 seconds, after which the
            // picture is removed.
            picture->runAction(Sequence::create(
                DelayTime::create(0.125f), JumpBy::create(0.75f, {way, -0.1f * height}, 0.2f * height, 1),
                JumpBy::create(0.375f, {-step, 0}, 0.05f * height, 1), DelayTime::create(1.5f), RZRemove::create()));
        }
    }

    // --- Texts over the creature.
    void tick(float seconds) {
        // The popup of `doLeave` shows the other names.
        if (isLeaving_) return;
        // The creature talks only when no name is waiting, so the two kinds of text don't start in
        // the same tick.
        if (names_.empty()) return maybeTalk(seconds);
        showLabelMessage(names_.front());
        names_.pop_front();
        // The first entry of `untold_` is the reward just named: `onPlayGollum` fills both lists
        // in the same order, and `untold_` first. A change to the order of one list must be made
        // to the other as well.
        untold_.erase(untold_.begin());
    }

    /// The creature says something at random times, at most twice a minute.
    void maybeTalk(float seconds) {
        constexpr float kSilence = 30;
        // Ticks that show a name don't get here, so their time isn't counted.
        silence_ += seconds;
        const double dice = randomInt(0, 500);
        // The numbers from 101 to 109 let the creature speak, which is about 9 chances in 500 at
        // each tick. With two ticks a second, it speaks on average about half a minute after the
        // silence is over.
        if (silence_ <= kSilence || dice <= 100 || dice > 109) return;
        silence_ = 0;
        const auto [width, height] = background_->getContentSize();
        auto* words = Layout(background_.get())
                          .text(getLanguageText(randomInt(0, 100) <= 50 ? Mumble : Grumble), {0.65f, 0.65f},
                                {.font = kBoldFont,
                                 .color = kGreen,
                                 .box = {0.5f, 4 * scaledFontSize(30) / height},
                                 .horizontal = engine::HorizontalAlignment::Left});
        words->setZOrder(Speech);
        runFloatAway(words, engine::Point{width / 7, height / 6} * getContentScale(), 0.35f);
    }

    /// `dy`: how much higher the name appears. So far, all names appear at the same height.
    void showLabelMessage(const Named& reward, float dy = 0) {
        const auto [width, height] = background_->getContentSize();
        auto* label = RZLabelTTF::createWithStrokeSize(fillFormat(getLanguageText(Got), reward.text), kBoldFont,
                                                       scaledFontSize(30), reward.color, engine::kWhite, 1);
        label->setPosition(width / 2, height * 0.65f + dy);
        // One above the effect of the blow and one below the creature's speech.
        background_->addChild(label, Blow + 1);
        runFloatAway(label, {0, height / 6 * getContentScale()}, 0.4f);
    }

    // Null if the puppet couldn't be created.
    engine::Ref<engine::Puppet> creature_;
    std::deque<Named> names_;             ///< rewards whose names are still to be shown, one after the other
    RZ::Records<RZWareUserData> untold_;  ///< the rewards of all strikes whose names haven't been shown yet
    // Seconds counted by `maybeTalk` since the creature last spoke.
    float silence_ = 0;
};

}  // namespace

LoadingData* LoadingGollumData::create() {
    // The view request is among the loading units because the buttons need the numbers of strikes
    // left.
    return LoadingData::create({.name = "LoadingGollumData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"),
                                          spriteSheet("ui-strongskill"), spriteSheet("ui-cardmake"),
                                          serverRequest<RZ::GollumAwardViewResponse>(RZ::GollumAwardViewRequest{})},
                                .view = makeScreen<RZGollumLayer>()});
}
