#pragma once

#include "UserData/RZQueueUserData.h"
#include "Views/cards/Openers.h"
#include "Views/framework/RZBaseScene.h"

/// The page with the player's cards, the strongest first: to look at them, or to pick one.
class RZFriendLayer : public RZBaseScene {
public:
    /// What the player picks a card for: a place in `team`, or a servant for `served`. Both are null when he only looks
    /// at his collection.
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
