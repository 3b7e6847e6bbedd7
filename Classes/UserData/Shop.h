#pragma once

#include "UserData/RZMysteryShopUserData.h"
#include "UserData/RZShopUserData.h"
#include "Utils/SecondsLeft.h"

#include <optional>

namespace RZ {

/// The offers of the shop and of the black market. Owned by RZUserData.
struct Shop {
    Records<RZShopUserData> shopItems;
    bool isListOutdated = false;  // a new offer has come, and the server hasn't said how often the player can buy it
    /// Never null: adds an offer if the list doesn't contain one with this id.
    RZShopUserData* getShopUserDataById(int id);

    Records<RZMysteryShopUserData> mesteryShopItems;
    SecondsLeft mysteryShopRemainTime;  // until the goods of the black market change
    // how often he can still change the goods for free; empty until the server has sent it
    std::optional<int> mysteryFreeRefaushTime;
    bool isShowMysteryFreeLimit = false;
    /// Null if the black market has no ware with this id.
    RZMysteryShopUserData* getMysteryShopItemByUId(int uid) const;
};

Shop& shop();

}  // namespace RZ
