#pragma once

#include "UserData/RZQueueUserData.h"
#include "Views/cards/Openers.h"
#include "Views/framework/RZBaseScene.h"

/// The player's cards, the best first: to look at, or to pick one of them.
class RZFriendLayer : public RZBaseScene {
public:
    /// Whom the player picks a card for: the selected place of a team, or another card that needs a servant. Neither
    /// when he looks at his collection.
    struct Purpose {
        engine::Ref<RZQueueUserData> team;
        engine::Ref<RZCardUserData> served;
        LoadingFriendData::Chosen chosen;

        bool isCollection() const { return !team && !served; }
    };

    explicit RZFriendLayer(Purpose purpose) : purpose_(std::move(purpose)) {}
    bool init() override;
    void build() override;

private:
    RZ::Records<RZCardUserData> findCards() const;
    void fillCell(const Layout& cell, RZCardUserData* card) const;
    void choose(RZCardUserData* card);

    Purpose purpose_;
    RZ::Records<RZCardUserData> cards_;
};
