#pragma once

#include "Component/Layout.h"
#include "Data/AwardTables.h"
#include "Socket/RZClientRequest.h"
#include "UserData/RZArenaAwardsOnceUserData.h"
#include "Views/arena/ArenaTab.h"

#include <functional>

/// What the player's points buy, and what he gets for them.
class ArenaRewards : public ArenaTab {
public:
    using ArenaTab::ArenaTab;
    void listen() override;
    void show() override;
    /// Asks for the points and the rewards that wait.
    void lookAgain();

private:
    struct Thing {
        int type, id, count;
    };
    void tick();
    engine::Node* createGood(const RZArenaAwardsData& good);
    engine::Node* createAward(const RZArenaAwardsOnceUserData& award);
    static engine::Node* addThing(const Layout& row, const Thing& thing, float nameHeight);
    void addButton(const Layout& row, int title, std::function<void()> pressed, bool isOpen = true);
    void exchange(const RZArenaAwardsData& good);
    void spend(const RZ::RZClientRequest& request);
};
