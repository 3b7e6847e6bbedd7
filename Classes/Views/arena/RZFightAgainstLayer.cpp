/*
 * Presents an offer of rivals as a popup and passes the player's choice to chooseRival(). The
 * offer's type decides what build() adds: a Challenge gets a clock, a team button and a title that
 * counts the rivals, and the other types get a fixed title. The table's current page and team_
 * hold the choice, and fight() reads them when a button is pressed. It closes the popup only after
 * its checks for a team and for energy.
 */
#include "Component/Follow.h"
#include "Component/Pictures.h"
#include "Component/RZConfirmSprite.h"
#include "Component/RZCountdownSprite.h"
#include "Component/RZListSelSprite.h"
#include "Component/RZPropNumber.h"
#include "Component/RZTableView.h"
#include "Component/cards/RZRivalSprite.h"
#include "Data/Tips.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Text.h"
#include "Views/arena/FightHosts.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/Openers.h"

namespace {

enum Words {
    Title = 500003,
    Team = 501505,
    Revenge = 501759,
    Fight = 501760,
    FightHard = 501761,
    Stopped = 502035,
    Robbery = 502082,
    NoWay = 503001
};

constexpr int kEnergyOfHardFight = 5;  ///< A hard fight needs at least this much energy.
constexpr float kRivalHeight = 0.52f;  ///< y of the rival's middle

// Series and Revenge share a title, and every type without a case of its own gets Stopped. A
// Challenge would get it too, but build() doesn't ask for its title.
int titleOf(int type) {
    return type == PVPType::Series || type == PVPType::Revenge ? Revenge : type == PVPType::Robbery ? Robbery : Stopped;
}

/// Lets the player choose his rival, his team, and how hard the fight is.
class RZFightAgainstLayer : public RZBaseLayer, engine::TableViewDataSource {
public:
    RZFightAgainstLayer(engine::Ref<RZPVPRivalUserData> rivals, FightKindsEnum kinds)
        : offer_(std::move(rivals)), kinds_(kinds) {}
    // This title is only the first one. build() replaces it, or onChanged() does for a Challenge.
    bool init() override { return RZBaseLayer::init(getLanguageText(Title)); }
    void build() override;
    void onEnter() override;

private:
    // --- The rivals. Each one fills the view, and the player turns from one to the next.
    void addRivals(const Layout& panel);
    int numberOfCells(engine::TableView*) override { return static_cast<int>(offer_->rivalDatas.size()); }
    // A cell is as large as the view, so one page is one rival, and fight() can use the page
    // number as an index into rivalDatas.
    engine::Size cellSizeForIndex(engine::TableView* table, int) override { return table->getViewSize(); }
    engine::TableViewCell* cellAtIndex(engine::TableView* table, int index) override;
    void onChanged(int page);

    void addClockAndTeams(const Layout& panel);
    void toggleTeams();
    void addFightButtons(const Layout& panel);
    bool hasTeam() const;
    void fight(FightStrength strength);
    /// Hides the rivals at once, since their table doesn't look right while the popup shrinks.
    void onBeforeLeave() override { table_->setVisible(false); }

    // Besides the clock, this decides about the team button and the counting title.
    bool hasClock() const { return offer_->PVPType == PVPType::Challenge; }

    const engine::Ref<RZPVPRivalUserData> offer_;
    const FightKindsEnum kinds_;
    engine::Ref<RZTableView> table_;
    // The number under which getQueue() finds the team. Only the list in toggleTeams() changes it,
    // so offers without a clock use the default team.
    int team_ = RZ::teams().getDefaultQueueIndex();
};

void RZFightAgainstLayer::build() {
    const Layout panel(background_.get());
    titleLabel_->setColor(engine::kWhite);
    if (!hasClock()) titleLabel_->setString(getLanguageText(titleOf(offer_->PVPType)));
    if (offer_->PVPType == PVPType::Looter) panel.text(getLanguageText(NoWay), {0.5f, 0.76f}, {});
    addRivals(panel);
    if (hasClock()) addClockAndTeams(panel);

    // The team button of a Challenge stands at 0.3, so the energy moves down from 0.27 to 0.22 to
    // make room.
    const float energyHeight = hasClock() ? 0.22f : 0.27f;
    panel.picture("fico_jinli.png", {0.23f, energyHeight})->setScale(1.44f);
    // The maximum is read once here, while the current energy is followed below.
    auto* energy =
        RZPropNumber::create("propinfo_bg.png", "propinfo_rbar.png", "", kPropNumberBar, RZ::player().energyMax);
    energy->setLabelType(kPropNumberValueOfMax);
    panel.add(energy, {0.51f, energyHeight})->setScale(1.8f);
    follow(
        energy, [] { return RZ::player().energy; }, [](RZPropNumber* bar, int value) { bar->setValue(value); });
    addFightButtons(panel);
}

/// Closes older popups with rivals, since the server's new offer replaces the last one.
void RZFightAgainstLayer::onEnter() {
    RZBaseLayer::onEnter();
    // Iterates over a copy, since closing a popup may change the list of children.
    for (const auto& other : std::vector(getParent()->getChildren())) {
        // The cast gives null for children of other classes, and this popup is itself among its
        // parent's children, so both checks are needed.
        auto* earlier = dynamic_cast<RZFightAgainstLayer*>(other.get());
        if (earlier && earlier != this) earlier->doLeave(Closing::Cancelled);
    }
}

void RZFightAgainstLayer::addRivals(const Layout& panel) {
    auto* strip = addStrip(panel, 1, {0.5f, kRivalHeight});
    strip->setScaleX(0.85f);
    strip->setScaleY(1.45f);
    // The bounding box includes the scale, so the strip must be scaled before this line for the
    // table to get the size that the player sees.
    table_ =
        RZTableView::create(this, strip->getBoundingBox().size, [this](RZTableView*, int page) { onChanged(page); });
    panel.add(table_.get(), {0.08f, kRivalHeight}, {0, 0.5f});
    table_->reloadData();

    addPageArrows(panel, table_.get(), {0.05f + panel.sizeOf("arrow_l.png").width / 2, 0.5f});
    table_->adjustScrollView(0, true);
    // Writes the first title directly, without waiting for the table to report a page.
    onChanged(0);
}

engine::TableViewCell* RZFightAgainstLayer::cellAtIndex(engine::TableView* table, int index) {
    engine::TableViewCell* cell = table->dequeueCell();
    if (!cell) cell = engine::createObject<engine::TableViewCell>();
    // A reused cell still contains the sprite of the rival that it showed before.
    cell->removeAllChildren();
    cell->setContentSize(table->getViewSize());
    Layout(cell).add(RZRivalSprite::create(*offer_->rivalDatas[index], numberOfCells(table)), {0.5f, 0.5f});
    return cell;
}

void RZFightAgainstLayer::onChanged(int page) {
    if (!hasClock()) return;
    const int count = numberOfCells(nullptr);
    // Pages count from 0, so the first of three rivals gives 1/3. Without rivals, the minimum
    // turns 1 into 0 and the title says 0/0.
    titleLabel_->setString(formatString("对战 %d/%d", std::min(page + 1, count), count));
}

void RZFightAgainstLayer::addClockAndTeams(const Layout& panel) {
    auto* clock = RZTimeSprite::create(engine::Sprite::createWithSpriteFrameName("countdown_bg.png")->getContentSize());
    panel.add(clock, {0.5f, 0.8f});
    clock->start(offer_->deadline);

    // The title ends in the middle of the button, left of the arrow.
    auto* teams = createButton({.title = " ", .stretch = 6}, [this] { toggleTeams(); });
    teams->getTitleLabel()->setAnchorPoint({1, 0.5f});
    // The text extends to the left from the middle, so 0.48 of the width leaves 0.02 free at the
    // button's edge.
    shrinkToFit(teams->getTitleLabel(), {teams->getContentSize().width * 0.48f, 0});
    panel.add(teams, {0.5f, 0.3f});
    Layout(teams).picture("ico_dowmarrow.png", {0.8f, 0.5f});
    follow(
        teams, [this] { return team_; },
        [](RZControlButton* button, int number) {
            // There may be no team with this number, and then the title stays empty.
            const RZQueueUserData* team = RZ::teams().getQueue(number);
            button->setTitle(team ? team->getName() : "");
        });
}

void RZFightAgainstLayer::toggleTeams() {
    std::vector<RZSelData> entries;
    // Numbers start at 1, and the first one without a team ends the loop. With teams 1 to 3,
    // getQueue(4) returns null and the list has three entries.
    for (int number = 1; const RZQueueUserData* team = RZ::teams().getQueue(number); ++number) {
        entries.push_back({number, team->getName()});
    }
    RZListSelSprite::toggle(background_.get(), 0.34f, std::move(entries),
                            [this](const RZSelData& entry) { team_ = entry.value; });
}

void RZFightAgainstLayer::addFightButtons(const Layout& panel) {
    const auto hasRival = [this] { return !offer_->rivalDatas.empty(); };
    // The lambda may capture by reference since it is only called within this method. The button's
    // handler runs later, so it has its own copy of the strength.
    const auto add = [&](int title, FightStrength strength, float x) {
        auto* button =
            createButton({.title = getLanguageText(title), .stretch = 5}, [this, strength] { fight(strength); });
        // The condition matters to fight(), which takes a rival from rivalDatas without checking
        // that there is one.
        disableWhileAsked(button, kMeeting, hasRival);
        panel.add(button, {x, 0.15f});
    };
    const bool isOnlyOne = kinds_ == FightKindsEnum::OnlyFirst;
    add(titleOf(offer_->PVPType) == Revenge ? Revenge : Fight, FightStrength::Fair, isOnlyOne ? 0.5f : 0.28f);
    if (!isOnlyOne) add(FightHard, FightStrength::Hard, 0.72f);
    // The player can't close the popup while he has to fight. But without a rival or a team he can't fight, so the
    // close button is enabled.
    closeButton_->setEnabled(offer_->PVPType != PVPType::Looter || !hasRival() || !hasTeam());
}

// A team that doesn't exist counts the same as one without cards.
bool RZFightAgainstLayer::hasTeam() const {
    const RZQueueUserData* team = RZ::teams().getQueue(team_);
    return team && team->countOfCards() > 0;
}

void RZFightAgainstLayer::fight(FightStrength strength) {
    // This check comes first because the team is dereferenced further down. Here and in the next
    // check the popup stays open, so that the player can try again.
    if (!hasTeam()) return RZConfirmSprite::show("这支队伍里还没有人。");
    // With 4 energy a hard fight leads to the other popup, with 5 it goes ahead. A fair fight
    // isn't checked here.
    if (strength == FightStrength::Hard && RZ::player().energy < kEnergyOfHardFight) {
        return LoadingLayer::showLayer(LoadingTwoItemData::create(), this);
    }
    const RZRivalUserData& rival = *offer_->rivalDatas[table_->getCurPage()];
    chooseRival(offer_->PVPType, rival.guid, *RZ::teams().getQueue(team_), strength, rival.avengeId);
    doLeave(Closing::Confirmed);
}

}  // namespace

LoadingData* LoadingFightAgainstData::create(engine::Ref<RZPVPRivalUserData> rivals, FightKindsEnum kinds) {
    // The rivals are handed over by the caller, so only sprite sheets have to be loaded and
    // nothing is requested from the server.
    return LoadingData::create({.name = "LoadingFightAgainstData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"),
                                          spriteSheet("ui-rankpay"), spriteSheet("ui-main")},
                                .view = makeScreen<RZFightAgainstLayer>(std::move(rivals), kinds)});
}
