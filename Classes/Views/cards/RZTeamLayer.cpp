#include "Component/Follow.h"
#include "Component/RZTableView.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/AutoSortCardsRequest.h"
#include "Protocol/ChangeCardPositionRequest.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/SwitchFormationRequest.h"
#include "Protocol/SwitchFormationResponse.h"
#include "Protocol/UpdateCardsResponse.h"
#include "Protocol/UpdateMissionDataResponse.h"
#include "Protocol/UpdateQueueDataResponse.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "UserData/RZFormationUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Views/cards/CardActivity.h"
#include "Views/cards/Openers.h"
#include "Views/cards/TeamBoard.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/map/Openers.h"

#include <utility>

using engine::Ref;
using engine::Sprite;
using engine::TableViewCell;

namespace {

constexpr int kTeam = 500029, kPickTeam = 500007, kArrange = 501509;
constexpr int kEditFunction = 70012006;
/// Missions that teach about teams. The team can't be changed during the second one, nor during the mission about
/// reserves.
constexpr int kFirstLesson = 60010005, kSecondLesson = 60010009;
constexpr int kLootingTeam = 2;
constexpr int kFewestColumns = 3;
constexpr float kPictureScale = 2, kArrowScale = 0.75f;

/// `Question::key` of the requests that move a card of a team. Only one can be open at a time, since each change starts
/// from the team that the previous change has left.
constexpr auto kTeamChange = "team";
/// `Question::key` of the request that rearranges a whole team.
constexpr auto kArrangement = "arrangement";

/// Creates the handler for the answer to a request that changes the team's cards.
RZ::MessageHandler endsChange(const RZQueueUserData& team) {
    return [guid = team.guid](const RZ::UpdateQueueDataResponse& change) {
        return !change.isSuccess || change.queueUnit.guid == guid;
    };
}

/// The page for a team's formation and its cards. Sends each change to the server at once, and shows the team again
/// whenever the server changes it.
class RZTeamLayer : public RZBaseScene, engine::TableViewDataSource {
public:
    /// `prepared`: the only team that can be changed here, or null for all teams.
    explicit RZTeamLayer(Ref<RZQueueUserData> prepared) : isPrepared_(prepared), team_(std::move(prepared)) {}
    bool init() override;
    void build() override;
    void onEnter() override;

private:
    // --- Formations.
    void addFormations(const Layout& page);
    void turnTo(int page);
    /// Shows the formation that the server has accepted.
    void showFormation();
    int numberOfCells(engine::TableView*) override;
    engine::Size cellSizeForIndex(engine::TableView* table, int) override { return table->getViewSize(); }
    engine::TableViewCell* cellAtIndex(engine::TableView* table, int index) override;

    // --- The team.
    void addButtons(const Layout& page);
    void showTeam();
    /// Whether the team is on the adventure map with the player.
    bool isTeamAtWar() const;
    bool isEditable() const;
    void openPlace(TeamBoard::Place place, RZCardUserData* card);
    void pickCardFor(TeamBoard::Place place);
    void moveCard(const RZCardUserData* card, TeamBoard::Place from, TeamBoard::Place to);
    void pickTeam();

    const bool isPrepared_;
    Ref<RZQueueUserData> team_;
    Ref<TeamBoard> board_;
    Ref<RZTableView> formations_;
    int shownPage_ = 0;          ///< index of the visible formation, to notice when the player turns to another
    std::string lastFormation_;  ///< `Question::key` of the last request for a formation
};

LoadingData* createOpener(const Ref<RZQueueUserData>& prepared) {
    return LoadingData::create(
        {.name = "LoadingTeamData",
         .units = {spriteSheet("ui-cardform"), spriteSheet("ui-common"), spriteSheet("ui-formation")},
         .view = makeScreen<RZTeamLayer>(prepared),
         .sceneTag = 617});
}

bool isLesson(int mission) {
    return RZ::missions().getCtrlMissionContainOfID(mission) != nullptr;
}

/// Asks the server for another formation, and returns the request's key. Each request has its own key, so that the
/// player can choose the next formation without waiting. The answer doesn't name the team, so the handler remembers it.
/// The team is changed even if the answer is late and the page has been closed.
std::string askForFormation(const Ref<RZQueueUserData>& team, int formation) {
    static int asked = 0;
    const std::string key = "formation " + std::to_string(++asked);
    askServer(RZ::SwitchFormationRequest{.queueUID = team->guid, .formationID = formation},
              {.key = key,
               .answers = {[team, formation](const RZ::SwitchFormationResponse& change) {
                   if (!change.isSuccess) {
                       RZTipHelper::confirm(change.errorUnit);
                       return true;
                   }
                   // The late answer to an earlier request doesn't end this one.
                   if (change.formationID != formation) return false;
                   team->formationID = formation;
                   return true;
               }},
               .patience = kLongPatience});
    return key;
}

}  // namespace

LoadingData* LoadingTeamData::create() {
    return createOpener({});
}

LoadingData* LoadingTeamData::create(Ref<RZQueueUserData> team) {
    return createOpener(team);
}

bool RZTeamLayer::init() {
    return initNoneBottom(getLanguageText(kTeam));
}

void RZTeamLayer::build() {
    if (!team_) team_ = RZ::teams().getDefaultQueue();
    if (!team_) team_ = RZ::teams().getQueue(1);
    if (isPrepared_) titleLabel_->setString(team_->getName());
    const Layout page(background_.get());
    addFormations(page);

    const engine::Size size{background_->getContentSize().width, background_->getContentSize().height * 0.62f};
    page.add(TeamBoard::createRows(size), {0.5f, 0.75f}, {0.5f, 1});
    addButtons(page);
    const auto isWaiting = [this] { return isAsked(kTeamChange) || isAsked(kArrangement) || isAsked(lastFormation_); };
    board_ = TeamBoard::create(
        size, {.onTapped = [this](TeamBoard::Place place, RZCardUserData* card) { openPlace(place, card); },
               .onMoved = [this](RZCardUserData* card, TeamBoard::Place from,
                                 TeamBoard::Place to) { moveCard(card, from, to); },
               .busyText =
                   [this](const RZCardUserData* card) {
                       return card->isMainCard ? "" : getCardActivity(card, isPrepared_ ? team_->index : 0);
                   },
               .isWaiting = isWaiting});
    page.add(board_.get(), {0.5f, 0.75f}, {0.5f, 1});
    showFormation();
    follow(
        formations_.get(),
        [this] {
            const RZFormationUserData* agreed = RZ::teams().getFormation(team_.get());
            return !agreed || isAsked(lastFormation_) || formations_->getCurPage() == agreed->index;
        },
        [this](RZTableView*, bool isTrue) {
            if (!isTrue) showFormation();
        });
    // Shows the team when the page opens, and again after each change of the formation or of `isEditable`.
    follow(
        board_.get(), [this] { return std::pair(isEditable(), RZ::teams().getFormation(team_.get())); },
        [this](TeamBoard*, const auto&) { showTeam(); });

    hear([this](const RZ::UpdateQueueDataResponse& change) {
        if (!change.isSuccess) RZTipHelper::confirm(change.errorUnit);
        showTeam();
    });
    hear([this](const RZ::UpdateCardsResponse& change) {
        // If the player is dragging a card that he has just lost, `showTeam` ends the drag.
        if (!change.deleteCardUIDs.empty()) showTeam();
    });
    hear([this](const RZ::LoadGameQueueDataResponse&) {
        // The server's new list may not contain this team. The page then keeps the old record, since open popups still
        // need a team.
        RZQueueUserData* sent = team_ ? RZ::teams().getQueue(team_->index) : nullptr;
        if (sent) team_ = sent;
        showTeam();
    });
    const bool isTaught = isLesson(kFirstLesson) || isLesson(kSecondLesson);
    hear([this, isTaught](const RZ::UpdateMissionDataResponse&) {
        // A mission may have unlocked formations.
        showFormation();
        showTeam();
        if (isTaught) closeButton_->createUIArraw();
    });
}

// --- Formations.

void RZTeamLayer::addFormations(const Layout& page) {
    formations_ =
        RZTableView::create(this, Sprite::createWithSpriteFrameName("formation1.png")->getContentSize() * kPictureScale,
                            [this](RZTableView*, int turnedTo) { turnTo(turnedTo); });
    page.add(formations_.get(), {0.2f, 0.75f}, {0, 0});
    const float arrow = page.sizeOf("arrow_l.png").width * kArrowScale;
    addPageArrows(page, formations_.get(), {0.06f + arrow / 2, page.on(formations_.get(), {0, 0.5f}).y}, "",
                  kArrowScale);
    follow(page.text("", {0.5f, 0.88f}, {.size = 36}), [this] {
        const auto& all = RZ::teams().getFormationDatas();
        const auto shown = static_cast<std::size_t>(formations_->getCurPage());
        return shown < all.size() ? all[shown]->getName() : "";
    });
}

int RZTeamLayer::numberOfCells(engine::TableView*) {
    return static_cast<int>(RZ::teams().getFormationDatas().size());
}

TableViewCell* RZTeamLayer::cellAtIndex(engine::TableView* table, int index) {
    TableViewCell* cell = table->dequeueCell();
    if (!cell) cell = TableViewCell::create();
    cell->removeAllChildren();
    cell->setContentSize(table->getViewSize());
    const auto& formation = RZ::teams().getFormationDatas()[index];
    Layout(cell).picture(formation->getCfgdata()->getResName(), {0.5f, 0.5f})->setScale(kPictureScale);
    return cell;
}

void RZTeamLayer::turnTo(int page) {
    // A swipe beyond the first or last page doesn't change the page.
    if (std::exchange(shownPage_, page) == page) return;
    const auto& formations = RZ::teams().getFormationDatas();
    if (team_ && page < std::ssize(formations)) lastFormation_ = askForFormation(team_, formations[page]->getResIDC());
}

void RZTeamLayer::showFormation() {
    const RZFormationUserData* formation = RZ::teams().getFormation(team_.get());
    formations_->reloadData();
    formations_->adjustScrollView(formation ? formation->index : 0, true);
    shownPage_ = formations_->getCurPage();
}

// --- The team.

void RZTeamLayer::addButtons(const Layout& page) {
    // This button lies behind the popup that removes a card. `costs` is set so that a double tap on the popup doesn't
    // rearrange the whole team.
    auto* arrange = createButton(
        {.title = getLanguageText(kArrange), .stretch = 6, .functionId = Function::ArrangeTeam, .costs = true}, [this] {
            if (!team_) return;
            // The server may send no answer if nothing has to change. So the wait is short, and ends without a message.
            askServer(RZ::AutoSortCardsRequest{.queueUID = team_->guid},
                      {.key = kArrangement, .answers = {endsChange(*team_)}, .patience = 2, .onNoAnswer = [] {}});
        });
    page.add(disableWhileAsked(arrange, kArrangement), {0.28f, 0.07f});
    auto* pick = createButton({.title = getLanguageText(kPickTeam), .stretch = 6, .functionId = Function::PickTeam},
                              [this] { pickTeam(); });
    pick->setEnabled(!isPrepared_);
    page.add(pick, {0.72f, 0.07f});
}

void RZTeamLayer::showTeam() {
    const RZFormationUserData* formation = RZ::teams().getFormation(team_.get());
    board_->show(team_.get(), formation ? formation->getCfgdata()->getMaxUnitCount() : kFewestColumns, isEditable());
}

bool RZTeamLayer::isTeamAtWar() const {
    return team_ && RZ::player().getIsAtWar() && team_->index == RZ::teams().getDefaultQueueIndex();
}

bool RZTeamLayer::isEditable() const {
    if (!team_ || isTeamAtWar()) return false;
    if (RZ::player().PVPLootingTime > 0 && team_->index == kLootingTeam) return false;
    return RZ::functions().getFunctionStatus(kEditFunction) && !isLesson(kSecondLesson) &&
           !isLesson(MissionId::Reserves);
}

void RZTeamLayer::openPlace(TeamBoard::Place place, RZCardUserData* card) {
    if (isLeaving_) return;
    if (!card) return pickCardFor(place);
    const LoadingCardData::PlaceActions actions{
        .remove = whileAlive(this, [this, place](RZCardUserData* removed) { moveCard(removed, place, {}); }),
        .replace = whileAlive(this, [this, place](RZCardUserData*) { pickCardFor(place); })};
    LoadingLayer::showSingleLayer(LoadingCardData::create(card, actions, team_), this);
}

void RZTeamLayer::pickCardFor(TeamBoard::Place place) {
    LoadingLayer::pushScene(LoadingFriendData::create(
        team_, place.index, whileAlive(this, [this, place](RZCardUserData* card) { moveCard(card, {}, place); })));
}

void RZTeamLayer::moveCard(const RZCardUserData* card, TeamBoard::Place from, TeamBoard::Place to) {
    const auto numberOf = [](TeamBoard::Place place) {
        return place.index > 0 ? static_cast<std::uint8_t>(place.index) : RZ::ChangeCardPositionRequest::outside;
    };
    ask(RZ::ChangeCardPositionRequest{.queueUID = team_->guid,
                                      .fromPositionIndex = numberOf(from),
                                      .fromPositionIsReplace = from.isReplacer,
                                      .cardGuid = card->guid,
                                      .toPositionIndex = numberOf(to),
                                      .toPositionIsReplace = to.isReplacer},
        {.key = kTeamChange, .answers = {endsChange(*team_)}, .patience = kShortPatience});
}

void RZTeamLayer::pickTeam() {
    LoadingData* opener = LoadingQueueSelData::create(team_, whileAlive(this, [this](RZQueueUserData* team) {
                                                          team_ = team;
                                                          showFormation();
                                                          showTeam();
                                                      }));
    // If the player still looks at a team that is on the adventure map, the page closes, since he can't change that
    // team.
    opener->closeFunc = whileAlive(this, [this](int) {
        if (isTeamAtWar()) doLeave();
    });
    LoadingLayer::showLayer(opener, this);
}

void RZTeamLayer::onEnter() {
    RZBaseScene::onEnter();
    if (!isPrepared_ && isTeamAtWar()) pickTeam();
}
