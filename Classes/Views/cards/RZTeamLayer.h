#pragma once

#include "Component/RZTableView.h"
#include "UserData/RZFormationUserData.h"
#include "Views/cards/TeamBoard.h"
#include "Views/framework/RZBaseScene.h"

/// The formation of a team, and who stands where in it. Each change goes to the server at once; what it answers, and
/// whatever else changes the team, shows anew.
class RZTeamLayer : public RZBaseScene, engine::TableViewDataSource {
public:
    /// With a team, only that one can be changed: the player prepares it for something.
    explicit RZTeamLayer(engine::Ref<RZQueueUserData> prepared) : isPrepared_(prepared), team_(std::move(prepared)) {}
    bool init() override;
    void build() override;
    void onEnter() override;

private:
    // --- Formations.
    void addFormations(const Layout& page);
    void turnTo(int page);
    /// The one that the server has agreed to.
    void showFormation();
    int numberOfCells(engine::TableView*) override;
    engine::Size cellSizeForIndex(engine::TableView* table, int) override { return table->getViewSize(); }
    engine::TableViewCell* cellAtIndex(engine::TableView* table, int index) override;

    // --- The team.
    void addButtons(const Layout& page);
    void showTeam();
    /// The team is out with the player on the adventure map.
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
    int shownPage_ = 0;          ///< of the formations
    std::string lastFormation_;  ///< the key of the last question for one
};
