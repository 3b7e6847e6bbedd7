#pragma once

#include "UserData/RZItemUserData.h"
#include "UserData/RZShopUserData.h"
#include "Views/framework/LoadingData.h"

#include <functional>

namespace RZ {
struct PurchaseItemRequest;
struct UseItemRequest;
}  // namespace RZ

// Buying, keeping and using items: the openers of this folder's screens.

// --- Pages.
/// The usable items of the bag.
struct LoadingItemData {
    static LoadingData* create();
};
/// The bag and the warehouse.
struct LoadingStorageData {
    static LoadingData* create();
};
struct LoadingShopData {
    static LoadingData* create();
};
/// The advantages of each VIP level.
struct LoadingVipShowData {
    static LoadingData* create();
};

// --- Popups.
/// The offers that the player can buy with real money.
struct LoadingPayInfoData {
    static LoadingData* create();
};
/// Uses an item of the bag. `use` sends the request instead of `useItem` (Outcomes.h); it isn't called for boxes. If
/// the player has none of the item, the button leads to the shop instead.
struct LoadingUseItemData {
    static LoadingData* create(engine::Ref<RZItemUserData> item,
                               std::function<void(const RZ::UseItemRequest&)> use = {});
};
/// Asks how many pieces of an offer to buy. `buy` sends the request instead of `buyOffer` (Outcomes.h).
struct LoadingBuyItemData {
    static LoadingData* create(engine::Ref<RZShopUserData> offer,
                               std::function<void(const RZ::PurchaseItemRequest&)> buy = {});
};
/// Opens when the player wants to sweep a stage that costs more stamina than he has: offers an item that restores it.
struct LoadingLackPhysicalPowerData {
    static LoadingData* create(int stageId);
};
/// Opens when a fight costs more energy than the player has: offers the tickets that restore it.
struct LoadingTwoItemData {
    static LoadingData* create();
};

enum ItemInfoTypeEnum {
    kItemInfoItem,  ///< an item or money that the player got: the count before and after (`firstCount`, `changedCount`)
    kItemInfoStatic,  ///< the item's description
};
struct LoadingItemInfoData {
    static LoadingData* create(engine::Ref<RZItemUserData> item, ItemInfoTypeEnum type = kItemInfoStatic);
    /// The boxes of wood and gold that a cleared stage has given; `changedCount` is how many. `place`: the name of the
    /// stage's world.
    static LoadingData* create(RZ::Records<RZItemUserData> sceneItems, std::string place);
};
