#pragma once

#include "UserData/RZQueueUserData.h"
#include "Views/cards/Openers.h"
#include "Views/framework/RZBaseScene.h"

/// The page with the player's cards, the strongest first: to look at them, or to pick one.
class RZFriendLayer : public RZBaseScene {
public:
    /// For whom the player picks a card: for a place (1 to 5) of a team, or for another card that needs a servant.
    /// `team` and `served` are both null when he only looks at his cards.
    struct Purpose {
        engine::Ref<RZQueueUserData> team;
        int place = 0;
        engine::Ref<RZCardUserData> served;
        LoadingFriendData::OnChosen onChosen;

        bool isCollection() const { return !team && !served; }
    };

    explicit RZFriendLayer(Purpose purpose) : purpose_(std::move(purpose)) {}
    bool init() override;
    void build() override;

private:
    RZ::Records<RZCardUserData> findCards() const;
    bool canServe(const RZCardUserData& card) const;
    void fillCell(const Layout& cell, RZCardUserData* card) const;
    void choose(RZCardUserData* card);

    Purpose purpose_;
    RZ::Records<RZCardUserData> cards_;
};
