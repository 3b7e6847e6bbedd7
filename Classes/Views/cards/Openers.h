#pragma once

#include "UserData/RZDrawoffUserData.h"
#include "UserData/RZQueueUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>

namespace RZ {
struct DrawCardRequest;
}

// Cards, teams and new recruits: the openers of this folder's screens.

/// What the detail of a card offers beside its values.
enum CardViewTypeEnum {
    kCardViewInfo = 0,      ///< nothing: any card
    kCardViewOwn = 1,       ///< training and servants: a card of the player's
    kCardViewUpgraded = 2,  ///< each value with its last increase; closes by itself after a while
    kCardViewCompact = 5,   ///< to agree to or to refuse: closes with 21 or 1
};

/// Cards in detail: a popup.
struct LoadingCardData {
    /// With a team, unions show whether they are complete in it.
    static LoadingData* create(engine::Ref<RZCardUserData> card, CardViewTypeEnum type = kCardViewInfo,
                               engine::Ref<RZQueueUserData> team = {});

    /// For the card at a place, which the player can empty or fill with another card. The hero can't be replaced.
    struct PlaceActions {
        std::function<void(RZCardUserData* card)> remove;
        std::function<void(RZCardUserData* card)> replace;
    };
    static LoadingData* create(engine::Ref<RZCardUserData> card, PlaceActions actions,
                               engine::Ref<RZQueueUserData> team = {});

    /// Several cards to leaf through, such as those that the player has just got.
    static LoadingData* create(RZ::Records<RZCardUserData> cards);
    /// A kind of card, which the player may not have: only its picture and its skill.
    static LoadingData* create(const RZCardPropInfoData* kind);
};

/// The formation of a team, and who stands where in it: a page, to be pushed.
struct LoadingTeamData {
    /// Begins with the first team, and lets the player change to the others.
    static LoadingData* create();
    /// Only for this team, which is being prepared.
    static LoadingData* create(engine::Ref<RZQueueUserData> team);
};

/// The player's cards: a page.
struct LoadingFriendData {
    using Chosen = std::function<void(RZCardUserData* card)>;

    /// To look at; replaces the others.
    static LoadingData* create();
    /// To pick one for the place that is selected in the team (`selIndex`); to be pushed.
    static LoadingData* create(engine::Ref<RZQueueUserData> team, Chosen chosen);
    /// To pick a servant of the card; to be pushed.
    static LoadingData* create(engine::Ref<RZCardUserData> served, Chosen chosen);
};

/// The servants of a card of the player's: a popup.
struct LoadingRetinueLayerData {
    static LoadingData* create(engine::Ref<RZCardUserData> card);
};

/// All kinds of cards, and which of them the player has ever had: a page.
struct LoadingImageData {
    static LoadingData* create();
};

/// The pools from which new cards are drawn: a page.
struct LoadingRecruitData {
    static LoadingData* create();
};

/// Cards side by side: a popup.
struct LoadingRecruitCardData {
    /// Those that a pool may give, with its buttons to draw.
    static LoadingData* create(engine::Ref<RZDrawoffUserData> pool,
                               std::function<void(const RZ::DrawCardRequest& request)> draw);
    /// Those of another player.
    static LoadingData* create(RZ::Records<RZCardUserData> cards);
};

/// Cards that were just drawn come through the portal, one after the other: a popup for the queue.
struct LoadingPortalData {
    static LoadingData* create(RZ::Records<RZCardUserData> cards);
};
