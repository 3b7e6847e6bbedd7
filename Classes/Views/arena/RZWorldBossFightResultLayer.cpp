/*
 * Contains two popups about the world boss, which both read their data from RZ::worldBoss().
 * RankingPopup lists the fighters of the last visit and gives each row a button or a mark,
 * depending on the fighter's status. Its receive() asks the server for the reward, and the answer
 * opens BossAwardPopup, which shows the awards in a grid. LoadingWorldBossFightResultData chooses
 * between the popups by type, and requests the data of the last visit for either of them.
 */
#include "Component/ItemCells.h"
#include "Component/RowList.h"
#include "Data/Tips.h"
#include "Protocol/WorldBossAwardRecRequest.h"
#include "Protocol/WorldBossAwardRecResponse.h"
#include "Protocol/WorldBossLastFightViewRequest.h"
#include "Protocol/WorldBossLastFightViewResponse.h"
#include "UserData/WorldBoss.h"
#include "Utils/Colors.h"
#include "Utils/Text.h"
#include "Views/arena/Openers.h"
#include "Views/arena/OtherPlayers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/SmallPopup.h"

using engine::Node;
using engine::Point;

namespace {

// The names without a number continue from RankingTitle, so LastVisit is 501778 and ReceivedFor is
// 501781. A name inserted between them would shift the texts after it.
enum Words { Damage = 501776, RankingTitle = 501777, LastVisit, AwardTitle, AwardFor, ReceivedFor, Watch = 502045 };

// The same key marks the request in receive() and the button that is disabled while the request
// runs.
constexpr auto kReward = "boss's reward";
constexpr auto kLeft = engine::HorizontalAlignment::Left;

/// The ranking of the boss's last visit.
class RankingPopup : public RZBaseLayer {
public:
    bool init() override { return RZBaseLayer::init(getLanguageText(RankingTitle)); }
    void build() override;

private:
    using Status = RZJoinBossUserData::Status;

    // Looks the object up at each call rather than keeping a reference, since a new message may
    // bring another one.
    static RZJoinBossUserData& visit() { return *RZ::worldBoss().joinBossDatas; }
    static std::string story();
    void fillRow(const Layout& row, int index);
    void receive();

    engine::Ref<RowList> list_;
};

void RankingPopup::build() {
    titleLabel_->setColor(engine::kBlack);
    constexpr float kListTop = 0.73f, kListFoot = 0.08f;
    const Layout panel(background_.get());
    auto* heading = panel.text("", {0.5f, 0.8f},
                               {.size = 25, .box = {0.8f, 0.8f - kListTop}, .horizontal = kLeft, .anchor = {0.5f, 1}});
    const auto [width, height] = background_->getContentSize();
    // A row takes 0.8 / 7, or about 0.114, of the panel's height, and the list 0.73 - 0.08 = 0.65.
    // So five rows and a part of the sixth are visible.
    list_ = RowList::create({width * 0.8f, height * (kListTop - kListFoot)}, height * 0.8f / 7,
                            [this](const Layout& row, int index) { fillRow(row, index); });
    panel.add(list_.get(), {0.1f, kListFoot}, {});

    // Fills the heading and the rows together, so that both describe the same visit. The handler
    // below keeps a copy of this lambda, which is why it captures the heading by value.
    const auto show = [this, heading] {
        heading->setString(story());
        list_->show(visit().joinBossDatas.size());
    };
    show();
    // If the boss has visited again since the popup opened, this message contains a new ranking.
    hear([show](const RZ::WorldBossLastFightViewResponse&) { show(); });
}

std::string RankingPopup::story() {
    // A boss that got away has no killer to name.
    if (!visit().isKilled) return "LV" + intToString(visit().bossLevel);
    return fillFormat(getLanguageText(LastVisit), visit().bossLevel, formatDuration(visit().killTime),
                      visit().killerName);
}

void RankingPopup::fillRow(const Layout& row, int index) {
    // The index is valid because the list is always shown with the current size of joinBossDatas.
    const RZ::WorldBossUnit& fighter = visit().joinBossDatas[index];
    row.plate("prop_border.png", {1, 0.9f}, {0.5f, 0.5f});
    // Rank 0 isn't a place in the ranking and gets a picture, while rank 3 is written as a number.
    if (fighter.rank == 0) {
        row.picture("finelKiller.png", {0.1f, 0.5f});
    } else {
        row.text(intToString(fighter.rank), {0.1f, 0.5f}, {.font = kTitleFont, .color = kWarningRed});
    }
    row.text(fighter.name, {0.4f, 0.72f}, {.size = 25, .width = 0.45f});
    // The fighter's hp is the damage that he did, not what he has left.
    row.text(fillFormat(getLanguageText(Damage), fighter.hp), {0.4f, 0.35f}, {.size = 25, .color = kWarningRed});

    const auto addButton = [&](int title, const char* key, const std::function<void()>& onPressed) {
        auto* button = createStrokeButton({.title = getLanguageText(title), .stretch = 2.5f}, {this, onPressed});
        row.add(disableWhileAsked(button, key), {0.95f, 0.5f}, {1, 0.5f});
    };
    switch (fighter.status) {
        case Status::Watched:
            // Copies the id, since the reference to the fighter may no longer be valid when the
            // button is pressed.
            return addButton(Watch, kWatching, [this, id = fighter.roleId] { watchTeam(this, id); });
        case Status::Waits:
            return addButton(Tip::Receive, kReward, [this] { receive(); });
        case Status::Received:
            // There is nothing left to press here, so a picture takes the button's place.
            row.picture("received_sp.png", {0.95f, 0.5f}, {1, 0.5f});
    }
}

void RankingPopup::receive() {
    // Changes the local data and redraws the rows at once, without waiting for the server's
    // answer.
    visit().takeReward();
    list_->show(visit().joinBossDatas.size());
    // The popup with the rewards opens even if the player has closed the ranking.
    const auto showAwards = [](const RZ::WorldBossAwardRecResponse&) {
        LoadingLayer::showLayer(LoadingWorldBossFightResultData::create(kWorldBossReceived));
    };
    // The answer to the request in `lookAgain` is the message that build() listens for, so the
    // rows are then filled again with the server's data.
    askServer(RZ::WorldBossAwardRecRequest{}, {.key = kReward,
                                               .answers = {showAwards, kRefusedByNotice},
                                               .lookAgain = {RZ::WorldBossLastFightViewRequest{}}});
}

/// What the player got for the damage that he did, or for his place in the ranking.
class BossAwardPopup : public SmallPopup {
public:
    // The flag only selects the text. The awards come from the same list in both cases.
    explicit BossAwardPopup(bool isForRank) : SmallPopup(AwardTitle, {60, 37, 14}), isForRank_(isForRank) {}
    void build() override;

private:
    static Node* createGrid();

    const bool isForRank_;
};

void BossAwardPopup::build() {
    const Layout panel(background_.get());
    const RZ::WorldBoss& boss = RZ::worldBoss();
    constexpr engine::Size kBox{0.7f, 0.12f};
    constexpr float kTextHeight = 0.7f;
    // The text for a place in the ranking needs the rank as well as the damage.
    panel.text(isForRank_ ? fillFormat(getLanguageText(ReceivedFor), boss.killBossHp, boss.fightBossRank)
                          : fillFormat(getLanguageText(AwardFor), boss.killBossHp),
               {0.5f, kTextHeight}, {.size = 25, .color = {41, 14, 0}, .box = kBox, .horizontal = kLeft});
    auto* confirm = createStrokeButton({.title = getLanguageText(Tip::Confirm), .stretch = 3},
                                       {this, [this] { doLeave(Closing::Confirmed); }});
    panel.add(confirm, {0.5f, 0.18f});

    // Shrinks the awards if they don't fit between the text and the button.
    Node* grid = createGrid();
    // The text box is centred at 0.7 and 0.12 high, so the grid starts at 0.64. If the point just
    // above the button is at 0.25, the room is 0.39, and a grid with a height of 0.5 is scaled by
    // 0.39 / 0.5 = 0.78.
    const float top = kTextHeight - kBox.height / 2, room = top - panel.on(confirm, {0, 1.2f}).y;
    const float height = grid->getContentSize().height / background_->getContentSize().height;
    if (height > room) grid->setScale(room / height);
    // Anchored at its top, so that a shrunken grid stays right below the text.
    panel.add(grid, {0.5f, top}, {0.5f, 1});
}

/// Two awards in a row, each with its count on the right.
Node* BossAwardPopup::createGrid() {
    const auto& awards = RZ::worldBoss().fightBossAward;
    // The size of an item's picture plus a tenth, which keeps neighbouring rows apart.
    const engine::Size step = engine::Sprite::createWithSpriteFrameName("item4401.png")->getContentSize() * 1.1f;
    // Rounds up, so five awards need three rows. Without awards this is 0, but then the loop
    // below, which divides by it, doesn't run.
    const std::size_t rows = (awards.size() + 1) / 2;
    auto* grid = engine::NineSliceSprite::createWithSpriteFrameName("prop_border.png");
    grid->setPreferredSize({3.5f * step.width, static_cast<float>(rows) * step.height});
    const Layout plate(grid);
    // Goes from left to right and then down. Of five awards, the one with i = 3 is in the right
    // column of the second row, and its lower edge is at 1 - 2 / 3, about 0.33.
    for (std::size_t i = 0; i < awards.size(); ++i) {
        // Each award has half of the plate, so that a count of five digits fits.
        const Point at{i % 2 == 0 ? 0.02f : 0.52f, 1 - static_cast<float>(i / 2 + 1) / static_cast<float>(rows)};
        const Node* cell = plate.add(createItemCellByType(*awards[i]), at, {});
        // The cell and its count share 0.46 of the plate. So the left column ends at 0.02 + 0.46 =
        // 0.48, before the right one starts at 0.52.
        plate.text(intToString(awards[i]->count), plate.on(cell, {1, 0.5f}),
                   {.size = 25, .width = 0.46f - plate.widthOf(cell), .anchor = {0, 0.5f}});
    }
    return grid;
}

}  // namespace

LoadingData* LoadingWorldBossFightResultData::create(WorldBossResultTypeEnum type) {
    // Every type other than kWorldBossRanking opens the awards, and only kWorldBossReceived
    // selects the text with the rank.
    return LoadingData::create(
        {.name = "LoadingWorldBossFightResultData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"),
                   serverRequest<RZ::WorldBossLastFightViewResponse>(RZ::WorldBossLastFightViewRequest{})},
         .view = type == kWorldBossRanking ? makeScreen<RankingPopup>()
                                           : makeScreen<BossAwardPopup>(type == kWorldBossReceived)});
}
