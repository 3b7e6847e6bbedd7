#pragma once

#include "Component/RZControlButton.h"
#include "Data/AwardTables.h"
#include "Socket/RZClientRequest.h"
#include "Views/arena/ArenaTab.h"
#include "engine/controls/ScrollView.h"

#include <string>

/// What the player's points buy, and what he gets for them.
class ArenaRewards : public ArenaTab {
public:
    using ArenaTab::ArenaTab;
    void listen() override;
    void show() override;
    /// Asks for the points and the rewards that wait.
    void lookAgain();

private:
    struct Reward {
        int type, id, count;
        std::string description;
    };
    void tick();
    engine::Node* createReward(const Reward& reward, RZControlButton* button, int price = 0);
    void exchange(const RZArenaAwardsData& good);
    void spend(const RZ::RZClientRequest& request);

    engine::Ref<engine::ScrollView> list_;
};
