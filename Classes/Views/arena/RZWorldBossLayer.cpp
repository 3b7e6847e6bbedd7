#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/RZLabelTTF.h"
#include "Component/RowList.h"
#include "Data/AwardTables.h"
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
#include "Utils/RZAction.h"
#include "Utils/Random.h"
#include "Utils/Scales.h"
#include "Utils/Text.h"
#include "Utils/Time.h"
#include "Views/arena/BossPicture.h"
#include "Views/arena/OtherPlayers.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "engine/actions/Actions.h"

#include <algorithm>
#include <deque>
#include <utility>

using engine::Node;
using engine::Point;

namespace {

enum Words {
    Fight = 500004,
    Leave = 501107,
    Join = 501520,
    LastVisit,
    TimeLeft,
    ReviveStronger,
    Revive,
    BestThree = 501770,
    Killer,
    TimeUntilRevival = 501774,
    Rank,
    Damage
};
/// What a fight begins with, as the server counts it.
enum Start { Rested, Revived, RevivedStronger };

constexpr int kActivity = 1;  ///< its first visit of a day
constexpr auto kBoss = "world boss";
constexpr auto kHasGone = [](const RZ::WorldBossViewResponse& view) { return !view.isBossIng; };
constexpr float kTick = 0.5f;
constexpr auto kMiddle = engine::VerticalAlignment::Center;
constexpr engine::Color kRed{255, 70, 60}, kOrange{255, 150, 50}, kYellow{255, 255, 0}, kViolet{245, 83, 237};
enum Order { Boss = 1, Panel = 20, Blows = 100 };

const RZWorldBossUserData& boss() {
    return *RZ::worldBoss().worldBossData;
}

/// All players fight the boss together. They join, wait for it, fight, fall and come back; meanwhile everybody's blows
/// show. The panel below is what the player can do now.
class RZWorldBossLayer : public RZBaseScene {
public:
    bool init() override {
        if (!RZBaseScene::init("worldboss_bg.png", "", "main_topbar.png", "")) return false;
        topBar_->setVisible(false);
        return true;
    }
    void build() override;
    /// What the others did while the player was away has long been done.
    void onEnter() override {
        blows_.clear();
        RZBaseScene::onEnter();
    }

private:
    enum class Phase { Joining, Waiting, Fighting, Fallen };

    void listen();
    void join();
    void fight(Start start);
    /// He has risen, and needn't pay for it once more.
    void rise();
    void offerFight();
    void tick(float seconds);
    void showReward();

    // --- The panel of each phase.
    void show(Phase phase);
    void showJoining(const Layout& panel);
    void showWaiting(const Layout& panel);
    void showFighting(const Layout& panel);
    void showFallen(const Layout& panel);
    void addLastVisit(const Layout& panel, float height);
    void addRanking(const Layout& panel, float top);
    template <class Pressed>
    RZControlButton* addButton(const Layout& panel, int title, Point at, Pressed pressed, float stretch = 4) {
        return panel.add(createButton({.title = getLanguageText(title), .fontSize = 30, .stretch = stretch}, pressed),
                         at);
    }
    void addLastVisitButton(const Layout& panel, Point at, float stretch);

    // --- What others do to it.
    void showBlows();
    void showBlow(const RZ::WorldBossHurtUnit& blow);

    Phase phase_ = Phase::Joining;
    engine::Ref<Node> panel_;
    BossPicture* picture_ = nullptr;
    std::vector<RZ::WorldBossUnit> ranking_;
    SecondsLeft untilStart_, untilRevival_;
    bool isRewardNew_ = false;
    float sinceBlows_ = 0;
    std::deque<RZ::WorldBossHurtUnit> blows_;
};

void RZWorldBossLayer::build() {
    const Layout page(background_.get());
    picture_ = BossPicture::create();
    page.add(picture_, {0, 0.12f}, {0, 0})->setZOrder(Boss);
    auto* level = page.add(RZLabelTTF::createCaption("", 42, kViolet), {0.04f, 0.3f}, {0, 0});
    level->setZOrder(Boss);
    follow(level, [] { return "LV" + intToString(boss().bossLevel); });

    untilStart_ = boss().remainTime;
    show(boss().remainTime == 0 ? Phase::Joining : Phase::Waiting);
    listen();
    schedule(
        "tick", [this](float seconds) { tick(seconds); }, kTick);
}

void RZWorldBossLayer::listen() {
    for (auto& handler : listenToFights(this, FightKindsEnum::OnlyFirst, [this] { showReward(); })) {
        hear(std::move(handler));
    }
    // It may come during a fight, after it, or when the boss has gone.
    hear([this](const RZ::WorldBossEndAwardResponse&) { isRewardNew_ = true; });
    hear([this](const RZ::ReadyToFightResponse&) { rise(); });
    hear([this](const RZ::WorldBossFailViewResponse& view) {
        ranking_ = view.worldBossUnitLoops;
        untilRevival_ = view.remainTime;
        show(view.remainTime > 0 ? Phase::Fallen : Phase::Fighting);
    });
    hear([this](const RZ::WorldBossViewResponse& view) {
        if (view.isBossIng) return;
        ranking_.clear();
        untilStart_ = view.remainTime;
        show(Phase::Waiting);
    });
    hear([this](const RZ::WorldBossHurtResponse& hurt) {
        blows_.insert(blows_.end(), hurt.worldBossHurtLoops.begin(), hurt.worldBossHurtLoops.end());
    });
}

void RZWorldBossLayer::join() {
    const auto takePart = [this](const RZ::WorldBossJoinViewResponse& view) {
        ranking_ = view.worldBossUnitLoops;
        show(Phase::Fighting);
    };
    ask(RZ::WorldBossJoinViewRequest{},
        {.key = kBoss, .answers = {takePart, kHasGone, kRefusedByNotice}, .lookAgain = {RZ::WorldBossViewRequest{}}});
}

void RZWorldBossLayer::fight(Start start) {
    const auto isRefused = [this](const RZ::WorldBossFightStartResponse& answer) {
        if (answer.isSuccess) return false;  // the battle is still to come
        expectNoFight();
        if (phase_ == Phase::Fighting && untilRevival_ > 0) show(Phase::Fallen);
        offerRecharge(answer.errorUnit);
        return true;
    };
    // He may close them without a fight.
    const auto meetRivals = [this](const RZ::ReadyToPVPResponse&) { rise(); };
    // He may have risen, and paid for it. Nobody tells, but the next fight is refused if he hasn't.
    const auto tellOfSilence = [this] {
        offerFight();
        showFloatingText(kNoAnswerText, LoadingLayer::getTopScene());
    };
    expectFight(this);
    ask(RZ::WorldBossFightStartRequest{static_cast<std::uint8_t>(start)},
        {.key = kBoss,
         .answers = {isRefused, [](const RZ::ReadyToFightResponse&) {}, meetRivals},
         .lookAgain = {RZ::WorldBossViewRequest{}},
         .silent = tellOfSilence,
         .isWelcomeLate = true});
}

void RZWorldBossLayer::rise() {
    untilRevival_ = 0;
    offerFight();
}

void RZWorldBossLayer::offerFight() {
    if (phase_ == Phase::Fallen) show(Phase::Fighting);
}

void RZWorldBossLayer::showReward() {
    if (!std::exchange(isRewardNew_, false) || RZ::worldBoss().fightBossAward.empty()) return;
    LoadingLayer::showLayer(LoadingWorldBossFightResultData::create(kWorldBossAward), this);
}

void RZWorldBossLayer::tick(float seconds) {
    showReward();
    const bool isRevived = phase_ == Phase::Fallen && untilRevival_ == 0;
    const bool hasCome = phase_ == Phase::Waiting && untilStart_ == 0;
    if (isRevived || hasCome) show(Phase::Fighting);

    constexpr float kBetweenBlows = 1;
    sinceBlows_ += seconds;
    if (sinceBlows_ <= kBetweenBlows) return;
    sinceBlows_ = 0;
    showBlows();
}

// --- The panel

void RZWorldBossLayer::show(Phase phase) {
    phase_ = phase;
    if (panel_) panel_->removeFromParent();
    const Layout page(background_.get());
    panel_ = page.plate("boss_panel.png", {1, 0.27f}, {0.5f, 0}, {0.5f, 0});
    panel_->setZOrder(Panel);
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
    addButton(
        panel, LastVisit, at,
        [this] { LoadingLayer::showLayer(LoadingWorldBossFightResultData::create(kWorldBossRanking), this); }, stretch);
}

/// Who was best, and who ended it.
void RZWorldBossLayer::addLastVisit(const Layout& panel, float height) {
    if (!boss().topThreeNames.empty()) {
        panel.text(fillFormat(getLanguageText(BestThree), boss().topThreeNames), {0.5f, height},
                   {.size = 24, .color = engine::kWhite, .box = {0.9f, 0.22f}, .vertical = kMiddle});
    }
    if (!boss().isKilled) return;
    panel.text(fillFormat(getLanguageText(Killer), boss().killedTime, boss().killName), {0.5f, height - 0.21f},
               {.size = 24, .color = engine::kWhite, .box = {0.9f, 0.2f}, .vertical = kMiddle});
}

void RZWorldBossLayer::showJoining(const Layout& panel) {
    closeWhileAsked(addButton(panel, Join, {0.28f, 0.74f}, [this] { join(); }), kBoss);
    addLastVisitButton(panel, {0.72f, 0.74f}, 4);
    addLastVisit(panel, 0.4f);
}

void RZWorldBossLayer::showWaiting(const Layout& panel) {
    const Layout::TextLook look{.size = 27, .color = engine::kWhite, .anchor = {0, 0.5f}};
    const auto& activities = RZ::activities().activityDatas;
    const bool isKnown = std::ranges::count(activities, kActivity, [](const auto& each) { return each->resIDC; }) > 0;
    if (!isKnown) untilStart_ = 0;

    const Node* label = panel.picture("open_des_label.png", {0.06f, 0.84f}, {0, 0.5f});
    float x = panel.on(label, {1.06f, 0}).x;
    for (const int visit : {kActivity, kActivity + 1}) {
        const auto activity = RZActivityUserData::create();
        activity->initWithIDC(visit);
        const Node* time = panel.text(activity->getBeginTime(), {x, 0.84f},
                                      {.font = kBoldFont, .size = 30, .color = kOrange, .anchor = {0, 0.5f}});
        x = panel.on(time, {1.25f, 0}).x;
    }
    const Node* caption = panel.text(getLanguageText(TimeLeft), {0.06f, 0.6f}, look);
    follow(panel.text("", panel.on(caption, {1, 0.5f}), look), [this] { return formatDuration(untilStart_); });
    addLastVisitButton(panel, {0.845f, 0.72f}, 2.9f);
    addLastVisit(panel, 0.36f);
}

void RZWorldBossLayer::showFighting(const Layout& panel) {
    addButton(panel, Leave, {0.28f, 0.8f}, [this] { close(); });
    closeWhileAsked(addButton(panel, Fight, {0.72f, 0.8f}, [this] { fight(Rested); }), kBoss);
    addRanking(panel, 0.64f);
}

void RZWorldBossLayer::showFallen(const Layout& panel) {
    const auto addRevival = [&](int title, const char* price, float x, Start start) {
        auto* button = addButton(panel, title, {x, 0.8f}, [this, start] { fight(start); });
        closeWhileAsked(button, kBoss);
        panel.picture(price, panel.under(button), {0.5f, 0.75f});
    };
    addRevival(ReviveStronger, "20doller.png", 0.22f, RevivedStronger);
    addRevival(Revive, "10doller.png", 0.78f, Revived);
    panel.text(getLanguageText(TimeUntilRevival), {0.5f, 0.87f}, {.size = 22, .color = kRed});
    follow(panel.text("", {0.5f, 0.74f}, {.font = kBoldFont, .size = 30, .color = kRed}),
           [this] { return formatDuration(untilRevival_); });
    addRanking(panel, 0.52f);
}

void RZWorldBossLayer::addRanking(const Layout& panel, float top) {
    const Node* head = panel.picture("hurtHp_rank.png", {0.5f, top}, {0.5f, 1});
    const float height = panel.under(head).y - 0.05f;
    const auto [width, all] = panel_->getContentSize();
    auto* list = RowList::create({width * 0.84f, all * height}, all * 0.13f, [this](const Layout& row, int index) {
        const RZ::WorldBossUnit& fighter = ranking_[index];
        row.text(fillFormat(getLanguageText(Rank), fighter.rank), {0.1f, 0.5f}, {.size = 24, .color = kOrange});
        row.text(fighter.name, {0.45f, 0.5f}, {.size = 24, .color = engine::kWhite, .width = 0.42f});
        row.text(fillFormat(getLanguageText(Damage), fighter.hp), {0.83f, 0.5f}, {.size = 24, .color = kRed});
    });
    panel.add(list, {0.5f, 0.05f}, {0.5f, 0});
    list->setEmptyText(getLanguageText(Tip::Nothing));
    list->show(ranking_.size());
}

// --- Blows

/// The more there are, the more show at once.
void RZWorldBossLayer::showBlows() {
    if (blows_.empty()) return;
    constexpr std::size_t kPerWave = 6;
    for (std::size_t left = blows_.size() / kPerWave + 1; left > 0 && !blows_.empty(); --left) {
        showBlow(blows_.front());
        blows_.pop_front();
    }
    picture_->takeHit();
}

void RZWorldBossLayer::showBlow(const RZ::WorldBossHurtUnit& blow) {
    using namespace engine;
    const auto size = static_cast<float>(scaledFontSize(25) * randomBetween(1, 1.5));
    const Point at{static_cast<float>(randomBetween(0.2, 0.7)), static_cast<float>(randomBetween(0.45, 0.8))};
    const auto write = [&](const std::string& text, Color color) {
        return RZLabelTTF::createWithDefaultStroke(text, kBoldFont, size, color, kBlack);
    };
    const Layout page(background_.get());
    Label* name = write(blow.name, kYellow);
    keepReadable(name, {background_->getContentSize().width * 0.5f, 0});
    constexpr float kMargin = 0.02f;
    Label* damage = write(" -" + intToString(blow.hp), kRed);
    const float nameWidth = page.widthOf(name), width = nameWidth + page.widthOf(damage);
    page.add(name,
             {std::clamp(at.x - width / 2, kMargin, std::max(kMargin, 1 - kMargin - width)) + nameWidth / 2, at.y})
        ->setZOrder(Blows);
    Layout(name).add(damage, {1, 0.5f}, {0, 0.5f});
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
