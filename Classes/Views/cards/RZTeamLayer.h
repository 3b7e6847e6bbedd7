#pragma once

#include "Component/RZTableView.h"
#include "UserData/RZFormationUserData.h"
#include "Views/cards/TeamBoard.h"
#include "Views/framework/RZBaseScene.h"

/// The page for a team's formation and its cards. Sends each change to the server at once, and shows the team again
/// whenever the server changes it.
class RZTeamLayer : public RZBaseScene, engine::TableViewDataSource {
public:
    /// `prepared`: the only team that can be changed here, or null for all teams.
    explicit RZTeamLayer(engine::Ref<RZQueueUserData> prepared) : isPrepared_(prepared), team_(std::move(prepared)) {}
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
    engine::Ref<RZQueueUserData> team_;
    engine::Ref<TeamBoard> board_;
    engine::Ref<RZTableView> formations_;
    int shownPage_ = 0;          ///< index of the visible formation, to notice when the player turns to another
    std::string lastFormation_;  ///< `Question::key` of the last request for a formation
};
