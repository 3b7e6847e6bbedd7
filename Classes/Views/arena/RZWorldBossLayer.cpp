#include "Component/Follow.h"
#include "Component/RZLabelTTF.h"
#include "Component/RowList.h"
#include "Data/Tips.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Protocol/WorldBossEndAwardResponse.h"
#include "Protocol/WorldBossFailViewResponse.h"
#include "Protocol/WorldBossFightStartRequest.h"
#include "Protocol/WorldBossFightStartResponse.h"
#include "Protocol/WorldBossHurtResponse.h"
#include "Protocol/WorldBossJoinViewRequest.h"
#include "Protocol/WorldBossJoinViewResponse.h"
#include "Protocol/WorldBossViewRequest.h"
#include "Protocol/WorldBossViewResponse.h"
#include "UserData/Activities.h"
#include "UserData/WorldBoss.h"
#include "Utils/Colors.h"
#include "Utils/RZAction.h"
#include "Utils/Random.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "Utils/Text.h"
#include "Views/arena/FightHosts.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Node;
using engine::Point;

namespace {

enum Words {
    Fight = 500004,
    Leave = 501107,
    Join = 501520,
    LastVisit = 501521,
    TimeLeft = 501522,
    ReviveStronger = 501523,
    Revive = 501524,
    BestThree = 501770,
    Killer = 501771,
    TimeUntilRevival = 501774,
    Rank = 501775,
    Damage = 501776
};
/// How the player's team has recovered before the fight: by waiting, or by a paid revival, which can also make it
/// stronger. The request contains these numbers.
enum Start { Rested, Revived, RevivedStronger };

/// id of the event for the boss's first visit of the day; the second visit has the next id
constexpr int kActivity = 1;
constexpr auto kHasGone = [](const RZ::WorldBossViewResponse& view) { return !view.isBossIng; };
constexpr float kTick = 0.5f;
constexpr int kBlows = 100;  ///< z-order of the damage texts, in front of the boss
constexpr engine::Color kOrange{255, 127, 0}, kYellow{255, 255, 0}, kViolet{245, 83, 237};
constexpr Layout::TextLook kSmallRed{.size = 25, .color = kWarningRed};

const RZWorldBossUserData& boss() {
    return *RZ::worldBoss().worldBossData;
}

/// All players fight the boss together: they join, wait for it, fight, fall and revive, while the page shows
/// everybody's damage. The panel at the bottom changes with the player's phase.
class RZWorldBossLayer : public RZBaseScene {
public:
    bool init() override {
        if (!RZBaseScene::init("worldboss_bg.png", "", "main_topbar.png", "")) return false;
        topBar_->setVisible(false);
        return true;
    }
    void build() override;

private:
    enum class Phase { Joining, Waiting, Fighting, Fallen };

    void addBoss();
    void listen();
    void join();
    void fight(Start start);
    void tick(float seconds);
    void showReward();

    /// To be called while the boss is here. Shows the panel for fighting, or, if the player's team has fallen, the
    /// panel for reviving it.
    void meetBoss();
    void meetBossInTime();

    // --- The panel of each phase.
    void addPanel(Phase phase);
    /// Replaces the visible panel. The new buttons are disabled until the player has had time to see them.
    void show(Phase phase);
    void showJoining(const Layout& panel);
    void showWaiting(const Layout& panel);
    void showFighting(const Layout& panel);
    void showFallen(const Layout& panel);
    void addRanking(const Layout& panel, float top, float height);
    template <class OnPressed>
    RZControlButton* addButton(const Layout& panel, int title, Point at, float stretch, OnPressed onPressed) {
        return panel.add(createButton({.title = getLanguageText(title), .fontSize = 25, .stretch = stretch}, onPressed),
                         at);
    }
    void addLastVisitButton(const Layout& panel, Point at, float stretch);

    // --- The damage that players do to the boss.
    void showBlows();
    void showBlow(const RZ::WorldBossHurtUnit& blow);
    bool coversBlow(const Node& blow) const;

    Phase phase_ = Phase::Joining;
    engine::Ref<Node> panel_;
    std::vector<RZ::WorldBossUnit> ranking_;
    engine::Ref<RowList> rankingList_;  ///< the latest panel's ranking; null before the first panel that has one
    SecondsLeft untilStart_;
    bool isRewardNew_ = false;
    float sinceBlows_ = 0;
};

void RZWorldBossLayer::build() {
    addBoss();
    untilStart_ = boss().remainTime;
    addPanel(boss().remainTime == 0 ? Phase::Joining : Phase::Waiting);
    listen();
    schedule("time", [this](float) { meetBossInTime(); });
    schedule(
        "tick", [this](float seconds) { tick(seconds); }, kTick);
}

/// The boss jumps above its fire every few seconds.
void RZWorldBossLayer::addBoss() {
    using namespace engine;
    const Layout page(background_.get());
    page.add(ParticleSystem::create("particle/dragonfire.plist"), {0.5f, 0.5f})->setScale(getResourceScale() * 1.4f);
    Sprite* picture = page.add(Sprite::create(getResourcePath("card/w001i.png")), {0.5f, 0.6f});
    picture->setZOrder(1);
    picture->setScale(0.8f);
    picture->runAction(RepeatForever::create(
        Sequence::create(JumpBy::create(0.5f, {}, picture->getContentSize().height * 0.1f, 2), DelayTime::create(5))));

    // With this negative anchor, the text begins half of its width away from the page's left edge.
    follow(page.text("", {0, 0.26f}, {.color = kViolet, .anchor = {-0.5f, 0}}),
           [] { return "LV" + intToString(boss().bossLevel); });
}

void RZWorldBossLayer::listen() {
    hear([](const RZ::WorldBossHurtResponse& response) {
        auto& blows = RZ::worldBoss().worldBossHurtData;
        blows.insert(blows.end(), response.worldBossHurtLoops.begin(), response.worldBossHurtLoops.end());
    });
    hostFights(this, FightKindsEnum::OnlyFirst, [this] { showReward(); });
    // The server may send this reward during a fight, after the fight, or when the boss has left. `showReward` opens it
    // when this page is visible.
    hear([this](const RZ::WorldBossEndAwardResponse&) { isRewardNew_ = true; });
    hear([this](const RZ::WorldBossFailViewResponse& view) {
        ranking_ = view.worldBossUnitLoops;
        meetBoss();
    });
    hear([this](const RZ::WorldBossViewResponse& view) {
        if (view.isBossIng) return;
        ranking_.clear();
        untilStart_ = view.remainTime;
        show(Phase::Waiting);
    });
    // The server also sends this message without a request: with a new ranking, or when the boss has left.
    hear([this](const RZ::WorldBossJoinViewResponse& view) {
        if (phase_ == Phase::Waiting) return;
        ranking_ = view.worldBossUnitLoops;
        meetBoss();
    });
}

void RZWorldBossLayer::join() {
    // If the player still has to rest, the server tells him so again.
    RZ::worldBoss().rise();
    ask(RZ::WorldBossJoinViewRequest{},
        {.key = kMeeting,
         .answers = {[](const RZ::WorldBossJoinViewResponse&) {}, [](const RZ::WorldBossFailViewResponse&) {}, kHasGone,
                     kRefusedByNotice},
         .lookAgain = {RZ::WorldBossViewRequest{}},
         .patience = kShortPatience});
}

void RZWorldBossLayer::fight(Start start) {
    const auto isRefused = [](const RZ::WorldBossFightStartResponse& answer) {
        if (answer.isSuccess) return false;  // the battle is still to come
        offerRecharge(answer.errorUnit);
        return true;
    };
    // If the server offers rivals, it has revived the player's team. The team stays alive even if he closes the offer
    // without a fight.
    const auto meetRivals = [](const RZ::ReadyToPVPResponse&) { RZ::worldBoss().rise(); };
    const auto meetHim = [](const RZ::ReadyToFightResponse&) { RZ::worldBoss().rise(); };
    askForFight(
        this, RZ::WorldBossFightStartRequest{static_cast<std::uint8_t>(start)},
        {.answers = {isRefused, meetRivals, meetHim}, .lookAgain = {RZ::WorldBossViewRequest{}}, .holdsPage = true});
}

void RZWorldBossLayer::showReward() {
    if (!std::exchange(isRewardNew_, false) || RZ::worldBoss().fightBossAward.empty()) return;
    LoadingLayer::showLayer(LoadingWorldBossFightResultData::create(kWorldBossAward), this);
}

void RZWorldBossLayer::tick(float seconds) {
    showReward();
    constexpr float kBetweenBlows = 1;
    sinceBlows_ += seconds;
    if (sinceBlows_ <= kBetweenBlows) return;
    sinceBlows_ = 0;
    showBlows();
}

void RZWorldBossLayer::meetBoss() {
    const Phase phase = RZ::worldBoss().rest > 0 ? Phase::Fallen : Phase::Fighting;
    if (phase == phase_) {
        rankingList_->show(ranking_.size());
    } else {
        show(phase);
    }
}

void RZWorldBossLayer::meetBossInTime() {
    const bool hasRested = phase_ == Phase::Fallen && RZ::worldBoss().rest == 0;
    const bool hasCome = phase_ == Phase::Waiting && untilStart_ == 0;
    if (hasRested || hasCome) meetBoss();
}

// --- The panel

void RZWorldBossLayer::show(Phase phase) {
    addPanel(phase);
    for (const auto& child : panel_->getChildren()) {
        if (auto* button = dynamic_cast<RZControlButton*>(child.get())) button->disableUntilSeen();
    }
}

void RZWorldBossLayer::addPanel(Phase phase) {
    phase_ = phase;
    if (panel_) panel_->removeFromParent();
    const auto [width, height] = background_->getContentSize();
    panel_ = Node::create();
    panel_->setContentSize({width, height / 4});
    background_->addChild(panel_.get());
    const Layout panel(panel_.get());
    switch (phase) {
        case Phase::Joining:
            return showJoining(panel);
        case Phase::Waiting:
            return showWaiting(panel);
        case Phase::Fighting:
            return showFighting(panel);
        case Phase::Fallen:
            return showFallen(panel);
    }
}

void RZWorldBossLayer::addLastVisitButton(const Layout& panel, Point at, float stretch) {
    addButton(panel, LastVisit, at, stretch,
              [this] { LoadingLayer::showLayer(LoadingWorldBossFightResultData::create(kWorldBossRanking), this); });
}

void RZWorldBossLayer::showJoining(const Layout& panel) {
    disableWhileAsked(addButton(panel, Join, {0.3f, 0.8f}, 4, [this] { join(); }), kMeeting);
    panel.text(fillFormat(getLanguageText(BestThree), boss().topThreeNames), {0.5f, 0.4f},
               {.size = 25, .color = engine::kWhite, .box = {0.9f, 0.25f}});
    if (boss().isKilled) {
        panel.text(fillFormat(getLanguageText(Killer), boss().killedTime, boss().killName), {0.5f, 0.25f},
                   {.color = engine::kWhite, .width = 0.9f});
    }
    addLastVisitButton(panel, {0.7f, 0.8f}, 4);
}

void RZWorldBossLayer::showWaiting(const Layout& panel) {
    panel.picture("open_des_label.png", {0.5f, 1}, {0.5f, 1});
    const Node* caption = panel.text(getLanguageText(TimeLeft), {0.5f, 0.75f},
                                     {.size = 25, .color = engine::kWhite, .anchor = {1, 0.5f}});
    const auto& activities = RZ::activities().activityDatas;
    const bool isKnown = std::ranges::count(activities, kActivity, [](const auto& each) { return each->resIDC; }) > 0;
    if (!isKnown) {
        untilStart_ = 0;
        return;
    }
    const auto addBegin = [&](int visit, float x) {
        const auto activity = RZActivityUserData::createWithIDC(visit);
        panel.text(activity->getBeginTime(), {x, 0.9f}, kSmallRed);
    };
    addBegin(kActivity, 0.35f);
    addBegin(kActivity + 1, 0.55f);
    follow(panel.text("", panel.on(caption, {1, 0.5f}), {.size = 25, .color = engine::kWhite, .anchor = {0, 0.5f}}),
           [this] { return formatDuration(untilStart_); });
    // The line is wide enough for three names. The line with the killer stands below it.
    panel.text(fillFormat(getLanguageText(BestThree), boss().topThreeNames), {0.5f, 0.29f},
               {.size = 25, .color = engine::kWhite, .width = 0.94f});
    if (boss().isKilled) {
        panel.text(fillFormat(getLanguageText(Killer), boss().killedTime, boss().killName), {0.5f, 0.15f},
                   {.size = 25, .color = engine::kWhite, .width = 0.94f});
    }
    addLastVisitButton(panel, {0.5f, 0.5f}, 3);
}

void RZWorldBossLayer::showFighting(const Layout& panel) {
    const ButtonStyle leave{.title = getLanguageText(Leave), .fontSize = 25, .stretch = 3, .costs = true};
    // If the player has paid for the next fight, he can't leave before it opens.
    panel.add(createCloseButton(leave), {0.3f, 0.82f})->enableWhile([] { return !isPageHeld(); });
    disableWhileAsked(addButton(panel, Fight, {0.7f, 0.82f}, 3, [this] { fight(Rested); }), kMeeting);
    addRanking(panel, 0.64f, 0.5f);
}

void RZWorldBossLayer::showFallen(const Layout& panel) {
    const auto addRevival = [&](int title, const char* price, float x, Start start) {
        auto* button = addButton(panel, title, {x, 0.8f}, 4, [this, start] { fight(start); });
        // At the end of his rest, the player can fight without paying.
        disableWhileAsked(button, kMeeting, [] { return !RZ::worldBoss().rest.isEnding(); });
        panel.picture(price, panel.under(button), {0.5f, 1});
    };
    addRevival(ReviveStronger, "20doller.png", 0.3f, RevivedStronger);
    addRevival(Revive, "10doller.png", 0.7f, Revived);
    const Node* caption = panel.text(getLanguageText(TimeUntilRevival), {0.4f, 1}, kSmallRed);
    follow(panel.text("", panel.on(caption, {1, 0.5f}), {.size = 25, .color = kWarningRed, .anchor = {0, 0.5f}}),
           [] { return formatDuration(RZ::worldBoss().rest); });
    addRanking(panel, 0.5f, 0.4f);
}

void RZWorldBossLayer::addRanking(const Layout& panel, float top, float height) {
    panel.picture("hurtHp_rank.png", {0.5f, top});
    const auto [width, all] = panel_->getContentSize();
    rankingList_ = RowList::create({width * 0.8f, all * height}, all * 0.125f, [this](const Layout& row, int index) {
        const RZ::WorldBossUnit& fighter = ranking_[index];
        row.text(fillFormat(getLanguageText(Rank), fighter.rank), {0.1f, 0.5f}, {.size = 25, .color = kOrange});
        row.text(fighter.name, {0.43f, 0.5f}, {.size = 25, .color = engine::kWhite, .width = 0.42f});
        row.text(fillFormat(getLanguageText(Damage), fighter.hp), {0.8f, 0.5f}, kSmallRed);
    });
    panel.add(rankingList_.get(), {0.1f, 0.01f}, {});
    rankingList_->show(ranking_.size());
}

// --- Blows

/// Shows the next damage texts. The more texts are waiting, the more appear at once.
void RZWorldBossLayer::showBlows() {
    auto& blows = RZ::worldBoss().worldBossHurtData;
    constexpr std::size_t kPerWave = 6;
    for (std::size_t left = blows.size() / kPerWave + 1; left > 0 && !blows.empty(); --left) {
        showBlow(blows.front());
        blows.pop_front();
    }
}

/// Whether an earlier damage text is at the same height, so that the two could overlap.
bool RZWorldBossLayer::coversBlow(const Node& blow) const {
    return std::ranges::any_of(background_->getChildren(), [&blow](const auto& other) {
        const float apart = std::abs(other->getPositionY() - blow.getPositionY());
        return other.get() != &blow && other->getZOrder() == kBlows && apart < blow.getContentSize().height;
    });
}

void RZWorldBossLayer::showBlow(const RZ::WorldBossHurtUnit& blow) {
    using namespace engine;
    const int size = scaledFontSize(static_cast<int>(25 * randomBetween(1, 1.5)));
    const auto write = [size](const std::string& text, Color color, Color rim) {
        return RZLabelTTF::createWithStrokeSize(text, kTextFont, size, color, rim, 1.5f);
    };
    const Layout page(background_.get());
    Label* name = page.add(write(blow.name, kYellow, kBlack), {});
    name->setZOrder(kBlows);
    // The boss is as red and dark as the text, so the text gets a white outline.
    Label* damage = write(" " + intToString(blow.hp), kWarningRed, kWhite);
    Layout(name).add(damage, {1, 0.5f}, {0, 0.5f});
    // Name and damage shrink if they are too wide for the page. If there is room, they appear where they don't overlap
    // an earlier text.
    const float scale = std::min(0.96f / (page.widthOf(name) + page.widthOf(damage)), 1.0f);
    name->setScale(scale);
    const float half = page.widthOf(name) / 2, end = 0.98f - half - page.widthOf(damage) * scale;
    for (int tries = 0; tries < 12; ++tries) {
        const auto x = static_cast<float>(randomBetween(0.2, 0.8)), y = static_cast<float>(randomBetween(0.45, 0.8));
        page.move(name, {std::max(half + 0.02f, std::min(x, end)), y});
        if (!coversBlow(*name)) break;
    }
    constexpr float kStays = 1.5f, kGoes = 0.45f;
    damage->runAction(Sequence::create(DelayTime::create(kStays), FadeOut::create(kGoes)));
    name->runAction(Sequence::create(
        DelayTime::create(kStays),
        Spawn::create(FadeOut::create(kGoes), MoveBy::create(kGoes, Point{10, 50} * getResourceScale())),
        RZRemove::create()));
}

}  // namespace

LoadingData* LoadingWorldBossData::create() {
    return LoadingData::create({.name = "LoadingWorldBossData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-rankpay"), spriteSheet("ui-main"),
                                          serverRequest<RZ::WorldBossViewResponse>(RZ::WorldBossViewRequest{})},
                                .view = makeScreen<RZWorldBossLayer>()});
}
