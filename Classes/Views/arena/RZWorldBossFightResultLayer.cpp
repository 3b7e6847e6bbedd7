#include "Component/ItemCells.h"
#include "Component/RowList.h"
#include "Data/Tips.h"
#include "Protocol/WorldBossAwardRecRequest.h"
#include "Protocol/WorldBossAwardRecResponse.h"
#include "Protocol/WorldBossLastFightViewRequest.h"
#include "Protocol/WorldBossLastFightViewResponse.h"
#include "UserData/WorldBoss.h"
#include "Utils/Text.h"
#include "Utils/Time.h"
#include "Views/arena/OtherPlayers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/SmallPopup.h"

namespace {

enum Words { Damage = 501776, RankingTitle = 501777, LastVisit, AwardTitle, AwardFor, ReceivedFor, Watch = 502045 };

constexpr engine::Color kBrown{41, 14, 0}, kRed{190, 20, 12};
constexpr auto kReward = "boss's reward";
constexpr auto kLeft = engine::HorizontalAlignment::Left;

/// How the last visit of the boss ended, for each who was there.
class RankingPopup : public RZBaseLayer {
public:
    bool init() override { return RZBaseLayer::init(getLanguageText(RankingTitle)); }
    void build() override;

private:
    using Status = RZJoinBossUserData::Status;

    static RZJoinBossUserData& visit() { return *RZ::worldBoss().joinBossDatas; }
    void fillRow(const Layout& row, int index);
    void receive();

    engine::Ref<RowList> list_;
};

void RankingPopup::build() {
    const Layout panel(background_.get());
    const std::string story =
        fillFormat(getLanguageText(LastVisit), visit().bossLevel, formatDuration(visit().killTime), visit().killerName);
    // When it got away, only the first line holds.
    panel.text(visit().isKilled ? story : story.substr(0, story.find('\n')), {0.5f, 0.8f},
               {.size = 27, .box = {0.8f, 0.13f}, .horizontal = kLeft, .anchor = {0.5f, 1}});
    const auto [width, height] = background_->getContentSize();
    list_ = RowList::create({width * 0.82f, height * 0.6f}, height * 0.11f,
                            [this](const Layout& row, int index) { fillRow(row, index); });
    panel.add(list_.get(), {0.5f, 0.06f}, {0.5f, 0});
    list_->setEmptyText(nothingText(Tip::Nothing), engine::kBlack);
    list_->show(visit().joinBossDatas.size());

    hear([this](const RZ::WorldBossLastFightViewResponse&) { list_->show(visit().joinBossDatas.size()); });
}

void RankingPopup::fillRow(const Layout& row, int index) {
    const RZ::WorldBossUnit& fighter = visit().joinBossDatas[index];
    row.plate("prop_border.png", {1, 0.92f}, {0.5f, 0.5f});
    if (fighter.rank == 0) {
        row.picture("finelKiller.png", {0.1f, 0.5f});
    } else {
        row.text(intToString(fighter.rank), {0.1f, 0.5f}, {.font = kTitleFont, .size = 36, .color = kRed});
    }
    row.text(fighter.name, {0.22f, 0.7f}, {.size = 28, .width = 0.48f, .anchor = {0, 0.5f}});
    row.text(fillFormat(getLanguageText(Damage), fighter.hp), {0.22f, 0.3f},
             {.size = 25, .color = kRed, .anchor = {0, 0.5f}});

    const auto addButton = [&](int title, const char* key, auto pressed) {
        auto* button = createButton({.title = getLanguageText(title), .fontSize = 34, .stretch = 2.5f}, pressed);
        row.add(closeWhileAsked(button, key), {0.97f, 0.5f}, {1, 0.5f});
    };
    switch (fighter.status) {
        case Status::Watched:
            return addButton(Watch, kWatching, [this, id = fighter.roleId] { watchTeam(this, id); });
        case Status::Waits:
            return addButton(Tip::Receive, kReward, [this] { receive(); });
        case Status::Received:
            row.picture("received_sp.png", {0.95f, 0.5f}, {1, 0.5f});
    }
}

void RankingPopup::receive() {
    const auto show = [this](const RZ::WorldBossAwardRecResponse&) {
        list_->show(visit().joinBossDatas.size());
        LoadingLayer::showLayer(LoadingWorldBossFightResultData::create(kWorldBossReceived), this);
    };
    ask(RZ::WorldBossAwardRecRequest{},
        {.key = kReward, .answers = {show, kRefusedByNotice}, .lookAgain = {RZ::WorldBossLastFightViewRequest{}}});
}

/// What the player got for his blows, or for his place among all.
class BossAwardPopup : public SmallPopup {
public:
    explicit BossAwardPopup(bool isForRank) : SmallPopup(AwardTitle), isForRank_(isForRank) {}
    void build() override;

private:
    const bool isForRank_;
};

void BossAwardPopup::build() {
    const Layout panel(background_.get());
    const RZ::WorldBoss& boss = RZ::worldBoss();
    panel.text(isForRank_ ? fillFormat(getLanguageText(ReceivedFor), boss.killBossHp, boss.fightBossRank)
                          : fillFormat(getLanguageText(AwardFor), boss.killBossHp),
               {0.5f, 0.73f},
               {.size = 25, .color = kBrown, .box = {0.78f, 0.13f}, .horizontal = kLeft, .anchor = {0.5f, 1}});

    const auto& awards = boss.fightBossAward;
    constexpr int kInRow = 4;
    const int count = static_cast<int>(awards.size()), rows = (count + kInRow - 1) / kInRow;
    const float scale = rows > 1 ? 0.78f : 1;
    for (int i = 0; i < count; ++i) {
        const int row = i / kInRow, inRow = std::min(kInRow, count - row * kInRow);
        const float x = 0.5f + (static_cast<float>(i % kInRow) - static_cast<float>(inRow - 1) / 2) * 0.2f;
        const float y = 0.42f + (static_cast<float>(rows - 1) / 2 - static_cast<float>(row)) * 0.19f;
        const auto* cell = panel.add(createItemCellByType(*awards[i], {.scale = scale}), {x, y});
        panel.text("x" + intToString(awards[i]->count), panel.on(cell, {0.5f, 0.08f}),
                   {.font = kBoldFont, .size = 22, .color = kBrown, .anchor = {0.5f, 1}});
    }
    panel.add(createLeaveButton(Tip::Confirm, 3, Closing::Confirmed), {0.5f, 0.16f});
}

}  // namespace

LoadingData* LoadingWorldBossFightResultData::create(WorldBossResultTypeEnum type) {
    LoadingData::Plan plan{.name = "LoadingWorldBossFightResultData",
                           .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay")},
                           .view = makeScreen<BossAwardPopup>(type == kWorldBossReceived)};
    if (type == kWorldBossRanking) {
        plan.units.push_back(serverRequest<RZ::WorldBossLastFightViewResponse>(RZ::WorldBossLastFightViewRequest{}));
        plan.view = makeScreen<RankingPopup>();
    }
    return LoadingData::create(std::move(plan));
}
