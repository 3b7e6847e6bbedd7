#pragma once

#include "UserData/RZMysteryShopUserData.h"
#include "UserData/RZShopUserData.h"
#include "Utils/SecondsLeft.h"

#include <optional>

namespace RZ {

/// The offers of the shop and of the black market. Owned by RZUserData.
struct Shop {
    Records<RZShopUserData> shopItems;
    /// Never null: adds the entry if there is none.
    RZShopUserData* getShopUserDataById(int id);

    Records<RZMysteryShopUserData> mesteryShopItems;
    SecondsLeft mysteryShopRemainTime;  // until the goods of the black market change
    // how often he can still change the goods for free; empty until the server has sent it
    std::optional<int> mysteryFreeRefaushTime;
    bool isShowMysteryFreeLimit = false;
    /// Null if there is none.
    RZMysteryShopUserData* getMysteryShopItemByUId(int uid) const;
};

Shop& shop();

}  // namespace RZ
