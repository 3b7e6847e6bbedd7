#pragma once

#include "Protocol/PurchaseItemRequest.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZShopUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>

/// Openers of the areas' screens that every page and dialog can lead to. What lies below the areas doesn't know them,
/// so the game hands them over when it starts.
struct CommonScreens {
    std::function<LoadingData*()> home;
    std::function<LoadingData*()> shop;
    std::function<LoadingData*()> recharge;
    /// How many to buy of one thing, and what buys them.
    std::function<LoadingData*(engine::Ref<RZShopUserData>, std::function<void(const RZ::PurchaseItemRequest&)>)> offer;
    /// The server is silent: the player goes on, or lets `again` run.
    std::function<LoadingData*(std::function<void()> again)> silence;
    /// Nothing comes from the server any more: the player connects again, or waits.
    std::function<LoadingData*()> deadLine;
    /// What a card or an item is.
    std::function<LoadingData*(engine::Ref<RZCardUserData>)> card;
    std::function<LoadingData*(engine::Ref<RZItemUserData>)> item;
};

inline CommonScreens& commonScreens() {
    static CommonScreens screens;
    return screens;
}
