#pragma once

#include "Component/RZControlButton.h"
#include "UserData/RZAllianceRankUserData.h"
#include "Views/arena/ArenaTab.h"
#include "engine/controls/ScrollView.h"

#include <string>
#include <vector>

/// The ranking, with the rivals whom the player can challenge.
class ArenaRanking : public ArenaTab {
public:
    using ArenaTab::ArenaTab;
    void listen() override;
    void show() override;

private:
    void askForPlaces();
    void addPlaces(std::vector<engine::Node*>& rows, const std::string& title, bool areBest);
    void showOwnRow(engine::ScrollView& list) const;
    engine::Node* createPlace(const RZAllianceRankUserData& place);
    RZControlButton* createPlaceButton(const RZAllianceRankUserData& place);
    void challenge(const std::string& roleId);
    void offerOrder();

    engine::WeakRef<engine::Node> ownRow_;
};
