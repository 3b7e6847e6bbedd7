#pragma once

#include "Protocol/PurchaseItemRequest.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZShopUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>

/// The openers of screens that any page or dialog may open. The framework can't include the areas' headers, so the game
/// sets these functions when it starts.
struct CommonScreens {
    std::function<LoadingData*()> home;
    std::function<LoadingData*()> shop;
    std::function<LoadingData*()> recharge;
    /// Asks the player how many pieces of an offer to buy, and then calls the function with the request that buys them.
    std::function<LoadingData*(engine::Ref<RZShopUserData>, std::function<void(const RZ::PurchaseItemRequest&)>)> offer;
    /// Asks the player whether to repeat a request that got no answer. If he agrees, `again` is called.
    std::function<LoadingData*(std::function<void()> again)> silence;
    /// Asks the player whether to connect again, when the answer to something that he may have paid for is missing.
    std::function<LoadingData*()> deadLine;
    /// The description of a card or an item.
    std::function<LoadingData*(engine::Ref<RZCardUserData>)> card;
    std::function<LoadingData*(engine::Ref<RZItemUserData>)> item;
};

inline CommonScreens& commonScreens() {
    static CommonScreens screens;
    return screens;
}
