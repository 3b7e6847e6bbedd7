#pragma once

#include "UserData/RZDrawoffUserData.h"
#include "UserData/RZQueueUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>

namespace RZ {
struct DrawCardRequest;
}

// Cards, teams and new recruits: the openers of this folder's screens.

/// What the popup about a card offers besides the card's values.
enum CardViewTypeEnum {
    kCardViewInfo = 0,      ///< nothing more, for any card
    kCardViewOwn = 1,       ///< training and servants, for the player's own cards
    kCardViewUpgraded = 2,  ///< each value with its last increase; closes by itself after some seconds
    kCardViewCompact = 5,   ///< a question with two buttons: closes with 21 for yes, with 1 for no
};

/// A popup about one or several cards.
struct LoadingCardData {
    /// `team`: the popup shows which unions of the card (bonuses for certain cards in one team) are complete in this
    /// team.
    static LoadingData* create(engine::Ref<RZCardUserData> card, CardViewTypeEnum type = kCardViewInfo,
                               engine::Ref<RZQueueUserData> team = {});

    /// The actions of the popup's two buttons, for a card in a team or for a servant. The hero can't be replaced.
    struct PlaceActions {
        std::function<void(RZCardUserData* card)> remove;
        std::function<void(RZCardUserData* card)> replace;
    };
    static LoadingData* create(engine::Ref<RZCardUserData> card, PlaceActions actions,
                               engine::Ref<RZQueueUserData> team = {});

    /// Several cards, one on each page, such as those that the player has just got. `onConfirmed` gets the card at
    /// which the player presses the confirm button. No screen passes it yet.
    static LoadingData* create(RZ::Records<RZCardUserData> cards,
                               std::function<void(RZCardUserData* card)> onConfirmed = {});
    /// A kind of card that the player may not own: shows only its picture and skill.
    static LoadingData* create(const RZCardPropInfoData* kind);
};

/// The page for a team's formation and its cards. Open with `pushScene`.
struct LoadingTeamData {
    /// Starts with the default team, and lets the player switch to the others.
    static LoadingData* create();
    /// Only for this team, which the player is preparing.
    static LoadingData* create(engine::Ref<RZQueueUserData> team);
};

/// The page with the player's cards.
struct LoadingFriendData {
    using OnChosen = std::function<void(RZCardUserData* card)>;

    /// To look at the cards. Open with `replaceScene`.
    static LoadingData* create();
    /// To pick a card for a place (1 to 5) of the team. Open with `pushScene`.
    static LoadingData* create(engine::Ref<RZQueueUserData> team, int place, OnChosen onChosen);
    /// To pick a servant for the card. Open with `pushScene`.
    static LoadingData* create(engine::Ref<RZCardUserData> served, OnChosen onChosen);
};

/// The popup for the servants of one of the player's cards.
struct LoadingRetinueLayerData {
    static LoadingData* create(engine::Ref<RZCardUserData> card);
};

/// The page with the kinds of cards that belong to an evolution line, except those of rank 2 and 3. Only the kinds that
/// the player has ever had show their picture.
struct LoadingImageData {
    static LoadingData* create();
};

/// The page with the pools from which the player recruits new cards.
struct LoadingRecruitData {
    static LoadingData* create();
};

/// A popup with cards side by side.
struct LoadingRecruitCardData {
    /// The cards that a pool can give, with buttons to recruit cards from it.
    static LoadingData* create(engine::Ref<RZDrawoffUserData> pool,
                               std::function<void(const RZ::DrawCardRequest& request)> onDraw);
    /// The team of another player.
    static LoadingData* create(RZ::Records<RZCardUserData> cards);
};

/// Shows newly recruited cards: they come out of a portal one after the other. Open with `pushLayer`.
struct LoadingPortalData {
    static LoadingData* create(RZ::Records<RZCardUserData> cards);
};
