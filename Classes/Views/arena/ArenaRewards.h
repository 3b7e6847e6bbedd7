#pragma once

#include "Component/Layout.h"
#include "Component/RZControlButton.h"
#include "Data/AwardTables.h"
#include "Socket/RZClientRequest.h"
#include "UserData/RZArenaAwardsOnceUserData.h"
#include "Utils/Backoff.h"
#include "Views/arena/ArenaTab.h"
#include "Views/framework/Questions.h"
#include "engine/controls/ScrollView.h"

#include <functional>
#include <vector>

/// What the player can buy with his arena points, and the rewards for reaching a number of points.
class ArenaRewards : public ArenaTab {
public:
    using ArenaTab::ArenaTab;
    void listen() override;
    void show() override;
    /// Asks the server for the points and rewards again.
    void lookAgain();

private:
    struct Thing {
        int type, id, count;
    };
    void ask(const char* key, std::function<void()> onNoAnswer = {});
    void tick();
    void showRows();
    engine::Node* createGood(const RZArenaAwardsData& good);
    engine::Node* createAward(const RZArenaAwardsOnceUserData& award);
    static engine::Node* addThing(const Layout& row, const Thing& thing, float nameHeight);
    RZControlButton* addButton(const Layout& row, int title, std::function<void()> onPressed,
                               std::function<bool()> isOpen);
    void exchange(const RZArenaAwardsData& good);
    void spend(const RZ::RZClientRequest& request);

    engine::WeakRef<engine::ScrollView> list_;
    std::vector<int> awards_;  ///< ids of the rewards in the list
    /// The server refused the last request for the points and rewards; false again after the next answer.
    bool isRefused_ = false;
    Backoff untilSeason_{5, 60};  ///< the waits between the requests that `tick` sends
};
