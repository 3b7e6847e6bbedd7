#pragma once

#include "UserData/RZMysteryShopUserData.h"
#include "UserData/RZShopUserData.h"
#include "Utils/SecondsLeft.h"

#include <optional>

namespace RZ {

/// What the shop and the mystery shop offer. The hub owns it.
struct Shop {
    Records<RZShopUserData> shopItems;
    /// Never null: makes the entry.
    RZShopUserData* getShopUserDataById(int id);

    Records<RZMysteryShopUserData> mesteryShopItems;
    SecondsLeft mysteryShopRemainTime;  // until it offers other things
    std::optional<int> mysteryFreeRefaushTime;  // nothing until the server has told
    bool isShowMysteryFreeLimit = false;
    /// Null for none.
    RZMysteryShopUserData* getMysteryShopItemByUId(int uid) const;
};

Shop& shop();

}  // namespace RZ
